#pragma once

#include "game/data/fetched.h"
#include "messages/dovrel.h"

namespace zizod {

/// The gifts of the web platform's paid membership. Each list is fetched when it is first asked for.
struct ZeltData {
    static constexpr auto GOT_GIFT = "ZeltPrivilegeWin.GOT_GIFT";

    /// The player has come through that platform.
    static bool isPlatform();
    /// A gift can be claimed, or the player has seen the one that he would get as a member.
    static bool hasTips();

    static Ref<ActiveRewardDto> newComeGift();
    /// Those that could be claimed when they were fetched come first.
    static std::vector<Ref<DaliyRewardDto>> everydayGift();
    static std::vector<Ref<GradeRewardDto>> accompanyingGift();

    static void getNewComeGift(Callback<> done = {});
    static void getEverydayGift(Callback<> done = {});
    static void getAccompanyingGift(Callback<> done = {});
    /// Drops the lists, for when a new day or a lost link has made them stale.
    static void forget();

    /// Each marks the record as collected, and then posts `GOT_GIFT`.
    static void claim(Ref<ActiveRewardDto> gift);
    static void claim(Ref<DaliyRewardDto> gift);
    static void claim(Ref<GradeRewardDto> gift);
};

} // namespace zizod
