#include "features/arena/contest/contest_call.h"

#include "platform/loop.h"
#include "shell/session.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

struct CallDuringBattle {
    Ref<ContestRoomDto> room;
};

/// The call has no window yet, and the player hasn't asked for one.
void call(int /*seconds*/) {}

} // namespace

void ContestCall::roomChanged(const Ref<ContestRoomDto>& room) {
    if (room->countDown <= 0) return;
    if (Scenes::inBattle())
        Session::get<CallDuringBattle>().room = room;
    else
        call(room->countDown);
}

void ContestCall::repeat() {
    const auto room = Session::get<CallDuringBattle>().room;
    if (!room) return;
    const auto left = std::chrono::seconds(room->countDown) - (Loop::get().now() - room->received);
    if (left >= Ms(1000)) call(int(left.count() / 1000));
}

} // namespace zizod
