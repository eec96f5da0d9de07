/*
 * Opens the guild building once its data has been asked for, and turns between the player's guild
 * page and the guildless view. Whether that view is visible doubles as the record of which page
 * was up.
 */
#include "features/guild/hall/sociaty_win.h"

#include "ui/scenes.h"

namespace zizod {

void SociatyWin::openSociaty(std::function<void()> shown) {
    const Callback<> open(Scenes::stay(), [shown] { openWindow<SociatyWin>()->whenShown(shown); });
    SociatyData::hasSociaty() ? SociatyData::requestSociatyById(open) : SociatyData::requestSociaty(true, open);
}

void SociatyWin::build() {
    name("guild");
    guildPage(*this, [this] { back(); });
    on(scope(), SociatyData::CHANGE_SOCIATY, [this] { showPage(); });
    // Hidden first, so that showPage sees a change and calls showAll instead of fill.
    view->visible(false);
    showPage();
}

void SociatyWin::showPage() {
    const bool wasGuildless = view->visible();
    view->visible(!SociatyData::hasSociaty());
    if (view->visible()) {
        if (guildPage_) std::exchange(guildPage_, nullptr)->dispose();
        // He may be choosing a name while the list comes.
        return wasGuildless ? view->showAll() : view->fill();
    }
    if (!guildPage_) addAt(guildPage_ = make<GuildPage>(), 0);
    guildPage_->fill();
}

} // namespace zizod
