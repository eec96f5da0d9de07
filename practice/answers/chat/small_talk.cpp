/*
 * Makes the world's people talk without being spoken to. Timers that start with a lively realm
 * feed the world and guild channels, while single visits get private messages and running notices.
 * The lines come in order from the world's lists, and people say them through the same requests
 * that players use.
 */
#include "connector/actions/player_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

/// How far the people have come in each of the world's lists of lines, whose order makes conversations.
struct Script {
    std::map<std::string, size_t> said;
};

// The place is kept with the keeper: one for the whole realm in the channels, one for each visit
// in private messages. The remainder starts a list over at its end, so a count of 7 in a list of 5
// gives the line at index 2.
template<class Line> Ref<Line> nextLine(auto& keeper, const std::string& list) {
    const Value& lines = keeper.world["chat"][list];
    return as<Line>(keeper.world.records(lines[keeper.template live<Script>().said[list]++ % lines.size()]));
}

void speak(Realm& realm, const std::string& channel) {
    // With nobody online the place doesn't move, so a conversation goes on where it stopped.
    if (realm.online().empty()) return;
    const auto talk = nextLine<ChannelTalk>(realm, channel);
    realm.player(talk->sayerId).act(PlayerAction::talkToChannel(talk->type, talk->message));
}

void somebodyWrites(Visit& visit) {
    const auto talk = nextLine<ChannelTalk>(visit, "private");
    visit.realm.player(talk->sayerId).act(PlayerAction::privateChat(visit.id(), "", talk->message));
}

void announce(Visit& visit) {
    visit.push(
        visit.world.record<GeneralBroadcastNotify>(visit.realm.chance.pick(visit.world["notices"]["running"].items())));
}

const Feature smallTalkAnswers("small talk", [](Answers& answers) {
    answers.when(Realm::starts, [](Realm& realm) {
        if (!realm.lively) return;
        realm.every(40s, [&realm] { speak(realm, "world"); });
        realm.every(2min, [&realm] { speak(realm, "guild"); });
    });
    answers.unasked(15min, somebodyWrites);
    answers.unasked(3min, announce);
});

} // namespace
} // namespace zizod::practice
