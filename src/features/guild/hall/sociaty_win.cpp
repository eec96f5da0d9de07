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
    showPage();
}

void SociatyWin::showPage() {
    view->visible(!SociatyData::hasSociaty());
    if (view->visible()) {
        if (guildPage_) std::exchange(guildPage_, nullptr)->dispose();
        return view->fill();
    }
    if (!guildPage_) addAt(guildPage_ = make<GuildPage>(), 0);
    guildPage_->fill();
}

} // namespace zizod
