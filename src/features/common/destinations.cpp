/*
 * Turns the place links of a text into entries for a list, or opens what lies behind them. Both
 * ways look the place up in the table `doors`: `destinationsOf` takes title, words, gate and
 * condition from it, `follow` only the function to call. The three map places have no texts in the
 * table; `describe` takes theirs from the stage that `stageOn` finds. For links to stages, a part
 * of 0 means that no particular one is named.
 */
#include "features/common/destinations.h"

#include "base/text.h"
#include "features/activities/open_activities.h"
#include "features/arena/open_arena.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/chat/open_chat.h"
#include "features/city/open_city.h"
#include "features/guild/data/sociaty_data.h"
#include "features/guild/open_guild.h"
#include "features/heroes/open_heroes.h"
#include "features/items/open_items.h"
#include "features/shop/open_shop.h"
#include "shell/gettext.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

using Store = OccultStoreDto;

void openInstance(int id) { id ? openStage(id) : openSpecialStages(); }

Ref<InstanceDto> stageOn(MapType map, int id) {
    return id ? InstanceData::getInstanceByTypeAndId(map, id) : InstanceData::furthestStage(map);
}

/// One of the stages before it is enough to be shown the way; the map tells what else it takes.
bool isWayPassed(const InstanceDto& stage) {
    // With "12,15" it is enough that either stage is passed. An empty list lets everybody through,
    // and an id that the campaign doesn't know counts as not passed.
    const auto before = wholeNumbers(stage.preInstanceId, ',');
    return before.empty() || std::ranges::any_of(before, [](int id) {
               const auto passed = InstanceData::getInstanceById(id);
               return passed && passed->pass;
           });
}

// There are three outcomes: a stage within reach opens highlighted; one out of reach, or a map
// without any furthest stage, gives the red notice; a named stage that the campaign doesn't have
// does nothing at all.
template<MapType map> void openStageOn(int id) {
    const auto stage = stageOn(map, id);
    if (stage && isWayPassed(*stage)) return openStage(stage->id, Highlight::yes);
    if (stage || !id) red("副本还没开启");
}

// These three fix their argument at compile time, so that each door can hold a plain function
// pointer of the one shape `void(int)`. They ignore the part of the link.
template<int group> void openStore(int) { openLimitedStores(group); }
template<DrawPool pool> void openPool(int) { openDraws(pool); }
template<auto door> void openPlain(int) { door(); }

struct Door {
    Place place;
    const char *title, *words;
    void (*open)(int part) = nullptr; ///< None: the place only informs.
    const Gate* gate = nullptr;
    bool (*admits)() = nullptr; ///< None: everybody.
};

// The order of the rows doesn't matter, as `doorTo` searches by place. A row holds only the
// address of its gate, and the level is read when a list is made. A row without a function, such
// as `anyStage`, is listed but leads nowhere.
constexpr Door doors[] = {
    {Place::mainMap, "", "", openStageOn<COMMON_MAP>},
    {Place::eliteMap, "", "", openStageOn<BOSS_MAP>},
    {Place::equipmentMap, "", "", openStageOn<EQUIP_MAP>},
    {Place::anyStage, "任意副本掉落", "任意副本战斗，都有几率掉落"},
    {Place::runeDraws, "符文召唤", "符文召唤中概率获得", openPool<DrawPool::runes>, &drawsGate},
    {Place::heroDraws, "英雄召唤", "英雄召唤中概率获得", openPool<DrawPool::heroes>, &drawsGate},
    {Place::activityDraws, "活动召唤", "活动召唤中概率获得", openPool<DrawPool::activity>, &drawsGate},
    {Place::ladderStore, "竞技场商店", "竞技场商店购买所得", openStore<Store::StoreGroup_Rival>, &limitedStoresGate},
    {Place::arenaStore, "角斗场商店", "角斗场商店购买所得", openStore<Store::StoreGroup_Medal>, &limitedStoresGate},
    {Place::expeditionStore, "远征商店", "远征商店购买所得", openStore<Store::StoreGroup_Expedition>,
     &limitedStoresGate},
    {Place::occultStore, "神秘商店", "神秘商店购买所得", openStore<Store::StoreGroup_Occult>, &limitedStoresGate},
    {Place::discountStore, "折扣商店", "折扣商店购买所得", openStore<Store::StoreGroup_Discount>, &limitedStoresGate},
    {Place::guildStore, "英灵殿商店", "英灵殿商店购买所得", openStore<Store::StoreGroup_Sociaty>, &limitedStoresGate,
     SociatyData::hasSociaty},
    {Place::shop, "充值", "前往充值界面", openPlain<openShop>},
    {Place::vip, "VIP", "购买VIP礼包所得", openPlain<openVip>},
    {Place::firstTopUp, "首充界面", "前往首充界面", [](int) { openFirstTopUp(); }},
    {Place::alchemy, "炼金术", "前往炼金术界面", openPlain<openAlchemy>},
    {Place::heroes, "英雄", "前往英雄界面", openPlain<openHeroes>, &heroesGate},
    {Place::equipment, "符文", "前往符文界面", openPlain<openEquipment>, &equipmentGate},
    {Place::enchanting, "附魔", "前往附魔界面", openPlain<openEnchanting>, &enchantingGate},
    {Place::ladder, "竞技场", "前往竞技场界面", openPlain<openRivalLadder>, &ladderGate},
    {Place::arena, "角斗场", "于角斗场战斗中获得", [](int mode) { openPk(PkMode(mode)); }, &pkGate},
    {Place::expedition, "远征", "前往远征界面", [](int) { openExpedition(); }, &expeditionGate},
    {Place::greatSage, "大圣归来", "前往活动副本-大圣归来", openInstance, &specialStagesGate},
    {Place::ancientTreasure, "炎黄遗宝", "前往活动副本-炎黄遗宝", openInstance, &specialStagesGate},
    {Place::warGod, "武神传承", "前往活动副本-武神传承", openInstance, &specialStagesGate},
    {Place::warGodAgain, "武神传承", "前往活动副本-武神传承", openInstance, &specialStagesGate},
    {Place::olympus, "奥林巴斯之魂", "前往活动副本-奥林巴斯之魂", openInstance, &specialStagesGate},
    {Place::signIn, "签到", "签到天数奖励", openSignIn},
    {Place::friends, "好友", "前往好友界面", [](int) { Scenes::showCityThen(openFriends); }},
    {Place::bonfire, "篝火晚宴", "前往篝火晚宴界面", openPlain<openBonfire>},
    {Place::guild, "英灵殿", "前往英灵殿界面", openPlain<openGuild>, &guildGate},
};

const Door* doorTo(Place place) {
    const auto door = std::ranges::find(doors, place, &Door::place);
    return door == std::end(doors) ? nullptr : door;
}

/// None for a stage that the campaign doesn't have.
std::optional<Destination> describe(const PlaceLink& link, const Door* door) {
    // A place without a row still yields an entry, with its link alone: no texts, not open,
    // leading nowhere.
    if (!door) return Destination{.link = link};
    Destination found{.link = link,
                      .title = gettext(door->title),
                      .words = gettext(door->words),
                      .isOpen = !door->admits || door->admits(),
                      .leadsOn = door->open != nullptr};
    // From here on the place is one of the maps. The comparison and the cast below hold only while
    // the map places come first in `Place` and have the same values as their `MapType`.
    if (link.place > Place::equipmentMap) return found;
    const auto stage = stageOn(MapType(link.place), link.part);
    if (!stage) return {};
    found.title = gettext(stage->areaName);
    found.words = gettext(stage->name);
    // For a stage this replaces the answer taken from the door: what counts is whether the stages
    // before it are passed.
    found.isOpen = InstanceData::isPreInstancePass(stage->preInstanceId);
    return found;
}

} // namespace

std::vector<Destination> destinationsOf(const std::string& text) {
    std::vector<Destination> all;
    for (const PlaceLink& link : readLinks(text)) {
        const Door* door = doorTo(link.place);
        auto found = describe(link, door);
        if (!found) continue;
        // Whatever the text says, nobody gets through a door before its gate opens.
        const int level = std::max(link.level, door && door->gate ? door->gate->level() : 0);
        // The stricter level wins: with 20 in the link, 30 at the gate and a player of level 25,
        // the entry is closed, `opensAt` is 30 and the words name level 30. An entry closed for
        // another reason, such as a missing guild, keeps `opensAt` at 0 and its own words.
        if (PlayerInfo::level() < level) {
            found->isOpen = false;
            found->opensAt = level;
            found->words = gettext("召唤师{0}级解锁", level);
        }
        all.push_back(std::move(*found));
    }
    return all;
}

// Neither gate nor `admits` is asked here; refusing is left to the function that the door calls. A
// place that only informs, or has no row, is passed over.
void follow(const PlaceLink& link) {
    const auto door = doorTo(link.place);
    if (door && door->open) door->open(link.part);
}

void followLinks(const std::string& text) { std::ranges::for_each(readLinks(text), follow); }

} // namespace zizod
