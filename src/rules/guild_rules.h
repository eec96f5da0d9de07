#pragma once

#include "messages/guild.h"
#include "rules/typed_text.h"

namespace zizod {

/// What a member may do by his post. The screens offer no more than this, and the gateway allows no more.
struct GuildRights {
    explicit GuildRights(int post)
        : leads(post == SociatyDto::PostType_CHAIRMAN), changesPosts(leads || post == SociatyDto::PostType_HUFA),
          admits(changesPosts || post == SociatyDto::PostType_PATRIARCH) {}

    bool leads; ///< Writes the notice, opens bosses, allots spoils, expels, hands over and disbands.
    bool changesPosts;
    bool admits;
};

/// Not yet translated; empty for a number that is no post.
inline const char* postTitle(int post) {
    constexpr const char* TITLES[] = {"英灵长", "护法", "元老", "新兵"};
    return post >= 0 && post < std::ssize(TITLES) ? TITLES[post] : "";
}

/// Why a boss in this state can't be fought, not yet translated; empty while it can.
inline const char* whyNoFight(int state) {
    constexpr const char* REASONS[] = {"开启条件不足", "请先开启boss", "准备结束后才能挑战boss", "",
                                       "挑战时间结束", "boss已被击杀"};
    return REASONS[state >= 0 && state < std::ssize(REASONS) ? state : 0];
}

inline constexpr TypedText GUILD_NAME{14, "公会名字不能为空！", "公会名不能超过7个字符或14个字母！",
                                      "公会名中包含敏感字！"};
inline constexpr TypedText GUILD_NOTICE{.longest = 32,
                                        .empty = "请填写公告！",
                                        .tooLong = "公告不能超过16个字符或32个字母！",
                                        .forbidden = "公告中包含敏感字！",
                                        .keepsBlanks = true};

/// They count from 1.
inline constexpr int GUILD_EMBLEMS = 4;

} // namespace zizod
