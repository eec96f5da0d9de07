/*
 * Lets a player without a guild apply to one, found one or look for one by name. `all_` shows the
 * list held in `SociatyData` and `matches_` the result of the last search, both with rows filled
 * by `fillRow()`. Applying refreshes the rows in place, while founding only sends the request and
 * leaves the change of page to the listeners of `CHANGE_SOCIATY`. The emblem picker hands its
 * choice back through a callback.
 */
#include "features/guild/hall/guildless_page.h"

#include "controls/tap_at_enter.h"
#include "controls/way_out.h"
#include "game/price.h"
#include "rules/prices.h"
#include "shell/records/game_info.h"
#include "ui/notice.h"

namespace zizod {
namespace {

// The order must be that of the toggles, as `showTab()` compares these with the selected index.
enum Tab { JOIN, FOUND, SEARCH };

constexpr Flow ROWS{.gapY = 8, .top = 8};
constexpr double ROW_EMBLEM = 0.92, FORM_EMBLEM = 0.93, EMBLEM_GAP = 35;

Price foundingPrice() { return diamonds(chargeOf(GameInfo::config().SOCIATY_CREATE_ITEM).count); }

} // namespace

// A template because the two lists use different row classes that have the same fields.
template<class Row> void GuildlessPage::fillRow(Row& row, const SociatyDto& guild) {
    row.name(guild.id);
    showEmblem(*row.iconContainer, guild.icon, ROW_EMBLEM);
    row.lbl_name->text(guild.name);
    row.lbl_level->text(levelText(guild.grade));
    row.lbl_count->text(gettext("({0}/{1}人)", guild.memberCount, guild.memberLimit));
    showPlace(*row.lbl_rank, guild.rank);
    row.btn_add->label(gettext(guild.applyJoin ? "已申请" : "申请加入"));
    row.btn_add->isEnabled(!guild.applyJoin);
    // The id is copied, since the handler outlives the reference to the guild. The same guild can
    // stand in both lists, so both are refreshed.
    tap(row.btn_add, [this, id = guild.id] {
        SociatyData::addSociaty(id, {scope(), [this] { all_.refresh(), matches_.refresh(); }});
    });
}

GuildlessPage::GuildlessPage() {
    const auto fillAny = [this](const auto& row, const auto& guild) { fillRow(*row, *guild); };
    all_ = {addList, ROWS, &SociatyDto::id, fillAny};
    matches_ = {searchSociaty->searchList, ROWS, &SociatyDto::id, fillAny};
    tabGroup->toggleGroup->addEventListener(scope(), "change", [this] { showTab(); });

    guardTyping(*createSociaty->lbl_name, GUILD_NAME);
    createSociaty->lbl_point->text(foundingPrice().amount);
    // Draws the default at once, so the form shows the emblem that `found()` would send.
    chooseEmblem(emblem_);
    tap(createSociaty->btn_changeIcon,
        [this] { openWindow<EmblemPickerWin>(Callback<int>(scope(), [this](int emblem) { chooseEmblem(emblem); })); });
    tap(createSociaty->btn_create, [this] { found(); });
    tapAtEnter(createSociaty->lbl_name, createSociaty->btn_create);
    tap(searchSociaty->btn_search, [this] { search(); });
    tapAtEnter(searchSociaty->lbl_search, searchSociaty->btn_search);
}

void GuildlessPage::fill() {
    tabGroup->toggleGroup->selectedItem(tabGroup->tab_add);
    showAll();
}

// A list that has not been fetched is shown as an empty one.
void GuildlessPage::showAll() { all_.show(SociatyData::sociatyList().value_or(SociatyData::Rows<SociatyDto>())); }

void GuildlessPage::showTab() {
    const int tab = tabGroup->toggleGroup->selectedIndex();
    addList->visible(tab == JOIN);
    createSociaty->visible(tab == FOUND);
    searchSociaty->visible(tab == SEARCH);
    // Each change of tab drops typed text and old matches, so a tab starts blank when he comes
    // back to it.
    createSociaty->lbl_name->text("");
    searchSociaty->lbl_search->text("");
    matches_.show({});
}

void GuildlessPage::chooseEmblem(int emblem) {
    showEmblem(*createSociaty->iconContainer, emblem_ = emblem, FORM_EMBLEM);
}

void GuildlessPage::found() {
    const std::string name = createSociaty->lbl_name->text();
    if (!isAcceptable(name, GUILD_NAME) || !canPay(foundingPrice())) return;
    SociatyData::createSociaty(name, emblem_);
}

void GuildlessPage::search() {
    const std::string query = searchSociaty->lbl_search->text();
    if (query.empty()) return red("查询条件不能为空！");
    // Runs on the held list first, and again on a renewed one if nothing matched. It redraws the
    // full list too, so that both tabs show the same data. The query is a copy: text typed during
    // the fetch does not change what is looked for.
    const auto find = [this, query] {
        showAll();
        matches_.show(SociatyData::searchSociaty(query));
        return !matches_.records().empty();
    };
    tryTwice(scope(), find, SociatyData::renewSociatyList, "不存在此英灵殿");
}

void EmblemPickerWin::build() {
    wayOut(view->btn_close, [this] { close(); });
    const auto list = view->iconList;
    // Starts one gap below zero because each emblem adds a gap and the row has one fewer. Three
    // emblems of 100 give -35 + 3 * 135 = 370.
    double width = -EMBLEM_GAP;
    std::vector<Ref<Container>> emblems;
    for (int emblem = 1; emblem <= GUILD_EMBLEMS; ++emblem) {
        const auto holder = emblems.emplace_back(make<Container>());
        holder->name(std::to_string(emblem));
        showEmblem(*holder, emblem);
        width += holder->width() + EMBLEM_GAP;
        tap(holder, [this, emblem] {
            // Called before closing, as the callback is a member of this window.
            picked_(emblem);
            close();
        });
    }
    // Half of the free width goes to the left: a row of 370 in a list of 600 starts at 115.
    list->flow({.kind = Flow::row, .gapX = EMBLEM_GAP, .left = (list->width() - width) / 2, .across = Side::middle});
    list->rows(GUILD_EMBLEMS, [emblems](int index) { return emblems[index]; });
}

} // namespace zizod
