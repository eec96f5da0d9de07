#pragma once

namespace zizod {

/// What tests name of the veteran's account: heroes by what makes them useful, and the equipment that they try out.
struct Veteran {
    static constexpr int LEADER = 11021, AT_THE_CAP = 11014, YOUNG = 11004, NOVICE = 11017, CAN_BE_CALLED = 11034;
    static constexpr int WEAPON = 0, JEWELRY = 4, MEDAL = 5;
};

} // namespace zizod
