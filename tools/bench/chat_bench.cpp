/*
 * Checks that the open chat stays as quick and as small after thousands of lines as after a
 * hundred. The chat is slid in and loaded first, then one flood runs on through both measurements.
 */
#include "bench.h"

#include "display/stage.h"
#include "features/chat/chat_win.h"
#include "platform/loop.h"
#include "practice/account.h"
#include "practice/world.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

#include <malloc.h>

namespace zizod::bench {
namespace {

ChannelTalk lineNumber(int number) {
    ChannelTalk talk;
    talk.sayerId = "2001";
    talk.sayerName = "皓月城主";
    talk.type = ChannelTalk::ChannelType_WorldChannel;
    talk.message =
        zMsg(*PlayerInfo::playerDto(), {{"今晚一起打熔岩巨龙吗[270]还差两个人，第" + std::to_string(number) + "遍"}});
    return talk;
}

struct Cost {
    double time, memory;
};

/// Lets lines come, a frame each, and measures the last seventy against the reading of bodies alone.
Cost floodTo(int last, int& said) {
    // The count is shared with the caller, so the numbers in the texts go on from one flood to the
    // next.
    const auto say = [&said](int lines) {
        while (lines--) {
            ChatDataModel::receive(lineNumber(++said));
            Loop::get().step(1.0 / 60);
        }
    };
    const auto readBodies = [] {
        for (int i = 0; i < 100; ++i) MassageData::read(lineNumber(i));
    };
    // Leaves seventy lines for the seven rounds of ten below: 30 come first on the way to 100,
    // then 4,830 on the way to 5,000. A last less than 70 beyond said would make the count
    // negative.
    say(last - said - 70);
    const double time = ratio([&] { say(10); }, readBodies);
    return {time, double(mallinfo2().uordblks)};
}

void flood() {
    Stage::reset();
    Session::renew();
    Layers::init();
    loadLayouts();
    GameInfo::instance().fillAtStart(practice::World::get().tables());
    PlayerInfo::playerDto(practice::veteranAccount("1")->player);
    ChatDataModel::getChatCache({});
    ChatWin::slideIn();
    while (ChatWin::current()->loading()) Loop::get().step(0.001);

    int said = 0;
    // The early flood has to stand first, as the late one goes on from its count.
    const Cost early = floodTo(100, said), late = floodTo(5000, said);
    atMost("time of the 5,000th line in the open chat, against the 100th", late.time / early.time, 1.2);
    atMost("memory after the 5,000th line, against the 100th", late.memory / early.memory, 1.01);
    Session::renew();
}

const Benchmark chat("chat", flood);

} // namespace
} // namespace zizod::bench
