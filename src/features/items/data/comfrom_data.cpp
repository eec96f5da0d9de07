/*
 * Turns a text of sources into records that say what each place is called, whether the player can
 * go there now, and which event leads there. Each entry is split into level, kind and parameter;
 * campaign stages are then looked up in the instance data, other kinds in a fixed table. The
 * entry's level is applied last, so it can close a source that its place would open. Items, runes
 * and followed texts all pass through the same parser.
 */
#include "features/items/data/comfrom_data.h"

#include "base/text.h"
#include "features/campaign/data/instance_data.h"
#include "features/guild/data/sociaty_data.h"
#include "game/data/pack_unit.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"

namespace zizod {

namespace {

using enum ConfigItemComfrom;
using To = TransferEvent;

// Marks a table row whose event takes the parameter from the entry's text instead of a fixed
// number.
constexpr int givenByEntry = -1;

/// Places that only quests lead to.
constexpr ConfigItemComfrom FRIENDS{30}, BONFIRE{31}, GUILD{32};

// This limit is inclusive, the next one exclusive: with both at 20, level 20 passes here but not
// there.
bool hasStoreLevel() { return PlayerInfo::level() >= GameInfo::config().LV_LIMIT_6; }
bool isAbovePkLevel() { return PlayerInfo::level() > GameInfo::config().LV_LIMIT_12; }

struct Place {
    ConfigItemComfrom kind;
    const char *title, *dec;
    const char* target = nullptr;
    int param = 0;
    bool (*isOpen)() = nullptr; ///< None: always.
};

// Searched by kind, first match first. A row without a target, such as `RANDOM`, is described but
// leads nowhere.
constexpr Place places[] = {
    {SEARCH_ORD, "符文召唤", "符文召唤中概率获得", To::GO_TO_SEARCH, 0},
    {SEARCH_ADV, "英雄召唤", "英雄召唤中概率获得", To::GO_TO_SEARCH, 1},
    {SEARCH_ATV, "活动召唤", "活动召唤中概率获得", To::GO_TO_SEARCH, 2},
    {STORT_ARENA_POINT, "竞技场商店", "竞技场商店购买所得", To::GO_TO_STORE_ARENAPOINT},
    {STORT_PVP, "角斗场商店", "角斗场商店购买所得", To::GO_TO_STORE_MEDAL},
    {STORT_DISTENT, "远征商店", "远征商店购买所得", To::GO_TO_STORE_DISTENT},
    {STORT_MYSTERIOUS, "神秘商店", "神秘商店购买所得", To::GO_TO_STORE_MYSTERIOUS, 0, hasStoreLevel},
    {REPORT, "签到", "签到天数奖励", To::GO_TO_LOGING_REWARD_WIN, givenByEntry},
    {HERO, "英雄", "前往英雄界面", To::GO_TO_HERO},
    {CHALLENGE, "竞技场", "前往竞技场界面", To::GO_TO_CHALLENGE},
    {ALCHEMY, "炼金术", "前往炼金术界面", To::GO_TO_ALCHEMY},
    {FUMO, "附魔", "前往附魔界面", To::GO_TO_FUMO},
    {ACTIVITY_3000, "大圣归来", "前往活动副本-大圣归来", To::GO_TO_SPECIAL, givenByEntry},
    {ACTIVITY_2000, "炎黄遗宝", "前往活动副本-炎黄遗宝", To::GO_TO_SPECIAL, givenByEntry},
    {ACTIVITY_4000, "武神传承", "前往活动副本-武神传承", To::GO_TO_SPECIAL, givenByEntry},
    {ACTIVITY_1008, "武神传承", "前往活动副本-武神传承", To::GO_TO_SPECIAL, givenByEntry},
    {FIRST_RECHARGE, "首充界面", "前往首充界面", To::GO_TO_FIRST_RECHARGE},
    {STORE, "充值", "前往充值界面", To::GO_TO_STORE},
    {VIP, "VIP", "购买VIP礼包所得", To::GO_TO_VIP},
    {EXPEDITION, "远征", "前往远征界面", To::GO_TO_EXPEDITION},
    {STORP_DISOUNTABlE, "折扣商店", "折扣商店购买所得", To::GO_TO_STORP_DISOUNTABLE},
    {STORP_UNION, "英灵殿商店", "英灵殿商店购买所得", To::GO_TO_STORP_UNION, 0, SociatyData::hasSociaty},
    {RANDOM, "任意副本掉落", "任意副本战斗，都有几率掉落"},
    {PK, "角斗场", "于角斗场战斗中获得", To::GO_TO_PK, givenByEntry, isAbovePkLevel},
    {FRIENDS, "好友", "前往好友界面", To::GO_TO_FRIENDS},
    {BONFIRE, "篝火晚宴", "前往篝火晚宴界面", To::GO_TO_BONFIRE},
    {GUILD, "英灵殿", "前往英灵殿界面", To::GO_TO_GUILD},
    {ACTIVITY_101_560, "奥林巴斯之魂", "前往活动副本-奥林巴斯之魂", To::GO_TO_SPECIAL, givenByEntry},
};

// Gives nothing for an unknown stage, and the parser then drops the entry. A known one is open
// once the stage before it has been passed.
std::optional<ComfromData> stageSource(int map, int stageId) {
    const auto stage = InstanceData::getInstanceByTypeAndId(map, stageId);
    if (!stage) return {};
    return ComfromData{.comfromid = map,
                       .title = gettext(stage->areaName),
                       .dec = gettext(stage->name),
                       .isOpen = InstanceData::isPreInstancePass(stage->preInstanceId),
                       .event = To(stage)};
}

std::optional<ComfromData> sourceOf(int type, int param) {
    const auto kind = static_cast<ConfigItemComfrom>(type);
    if (kind == TRANSCRIPT || kind == ELITE_TRANSCRIPT || kind == EQUIP_TRANSCRIPT) return stageSource(type, param);
    ComfromData source{.comfromid = type};
    const auto place = std::ranges::find(places, kind, &Place::kind);
    // A kind that the table lacks still gives a source, but one with only its id: untitled, closed
    // and without an event.
    if (place == std::end(places)) return source;
    source.title = gettext(place->title);
    source.dec = gettext(place->dec);
    source.isOpen = !place->isOpen || place->isOpen();
    // `SEARCH_ADV` sends 1 whatever the entry says, while `PK` sends the entry's own parameter.
    if (place->target) source.event.emplace(place->target, place->param == givenByEntry ? param : place->param);
    return source;
}

} // namespace

std::vector<ComfromData> ComfromData::getConfrom(const std::string& text) {
    std::vector<ComfromData> sources;
    for (const std::string& entry : split(text, ',')) {
        const auto halves = split(entry, '|');
        // An entry without a level and a place is skipped.
        if (halves.size() < 2) continue;
        auto place = split(halves[1], ':');
        // In "12|5" the place has no parameter; the resize adds an empty one, so that reading
        // `place[1]` stays in range.
        place.resize(2);
        auto source = sourceOf(toWhole(place[0]), toWhole(place[1]));
        if (!source) continue;
        // For "12|5:0" a player of level 10 gets a closed source with `openLv` 12 and a text that
        // names level 12. Title and event stay, which `follow` relies on.
        if (const int level = toWhole(halves[0]); PlayerInfo::level() < level) {
            source->isOpen = source->isOpenLv = false;
            source->openLv = level;
            source->dec = gettext("召唤师{0}级解锁", level);
        }
        sources.push_back(std::move(*source));
    }
    return sources;
}

// Posts the events in the order of the entries; a source without one is passed over.
void ComfromData::follow(const std::string& text) {
    for (ComfromData& source : getConfrom(text))
        if (source.event) post(*source.event);
}

std::vector<ComfromData> ComfromData::getComfromByPackUintDto(const Ref<PackUnitDto>& unit) {
    if (const auto rune = runeOf(unit)) return getConfrom(rune->bornDesc);
    const auto item = itemOf(unit);
    return getConfrom(item ? item->comeFrom : "");
}

} // namespace zizod
