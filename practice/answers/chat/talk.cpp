/*
 * Carries what players and people say to the world channel, to a guild or to one listener. A
 * message is read and checked by bodyOf, written anew by lineOf and then pushed; lines for the
 * world are also kept in the realm's History, which getChatCache returns. People answer a few
 * seconds later, every third line in a channel and each private message from a player. Their
 * answers skip bodyOf, since answerOf makes the parts itself.
 */
#include "practice/answers/talk.h"
#include "connector/actions/player_action.h"
#include "practice/answers.h"
#include "practice/answers/arena/bets.h"
#include "practice/answers/chat/circle.h"
#include "practice/answers/chat/history.h"
#include "practice/answers/forbidden.h"
#include "practice/answers/guilds.h"

namespace zizod::practice {

SAVED_RECORDS(History)

namespace {

constexpr size_t LINES_KEPT = 30;
constexpr int WORLD = ChannelTalk::ChannelType_WorldChannel, GUILD = ChannelTalk::ChannelType_UnionChannel;
constexpr int LINES_FOR_AN_ANSWER = 3;

/// Whoever follows the link is asked about the stake that it names, and then pays the room's.
void nameTrueStake(const Visit& sayer, MassageData& line) {
    if (line.linkEvent() != ChatLink::BET_PK_FRIEND_INVITE) return;
    // A stake of 0 means that there is no such room to invite to.
    const int stake = stakeOffered(sayer, toWhole(line.data["roomId"].toText()));
    if (!stake) throw Refusal(Errors::BATTLE_ROOM_NOT_EXIST, "房间不存在");
    line.data.set("betValue", stake);
}

// The message is put into a ChannelTalk because that is what MassageData reads. The length is that
// of all parts together, so splitting a text into several parts doesn't get round the limit.
Ref<MassageData> bodyOf(const Visit& sayer, const std::string& message) {
    ChannelTalk talk;
    talk.sayerId = sayer.id();
    talk.message = message;
    const auto body = MassageData::read(talk);
    if (!body) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "请输入信息");
    size_t length = 0;
    for (const auto& part : body->content) length += part.content.size();
    if (length > body->longest()) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "发送信息不能超过70字");
    nameTrueStake(sayer, *body);
    return body;
}

/// The body is written anew, so that all it says of its sender is true.
Ref<ChannelTalk> lineOf(Visit& sayer, int channel, MassageParts content, const Value& data) {
    wasHere(sayer);
    // The parts were passed by value, so masking them leaves the caller's content as it was.
    for (auto& part : content) part.content = forbiddenWords().masked(part.content);
    const auto line = make<ChannelTalk>();
    line->sayerId = sayer.id();
    line->sayerName = sayer.player().nickname;
    line->type = channel;
    line->time = std::to_string(sayer.realm.clock.now());
    line->message = zMsg(sayer.player(), content, data);
    return line;
}

/// Something in the manner of the style of play that his first hero stands for.
MassageParts answerOf(Visit& person) {
    const Value& hero = person.world.card(person.id())["battleMemberDto"]["units"][size_t(0)]["id"];
    const Value& answers = person.world["chat"]["answers"];
    // The fallback for a hero whom no style lists. It follows from the person's id, so he keeps
    // his manner: id 1007 with 4 manners gives index 3. If several styles list the hero, the last
    // one wins.
    std::string manner = answers.members()[toWhole(person.id()) % answers.size()].first;
    for (const auto& [style, heroes] : person.world["arenas"]["styles"].members())
        if (std::ranges::count(heroes.items(), hero) > 0) manner = style;
    return {{person.realm.chance.pick(answers[manner].items()).text()}};
}

struct LinesSaid {
    int count = 0;
};

// The count is one for both channels: after two lines to the world, a third to the guild is
// answered in the guild. It lives with the visit of the sayer.
void letSomebodyAnswer(Visit& sayer, int channel) {
    if (++sayer.live<LinesSaid>().count % LINES_FOR_AN_ANSWER != 0) return;
    auto people = channel == WORLD ? sayer.realm.people() : guildMembers(sayer.realm, sayer.player().sociatyId);
    // Other players are taken out, as only people can be made to speak.
    std::erase_if(people, [](Visit* one) { return !one->isPerson(); });
    if (people.empty()) return;
    Visit& person = *sayer.realm.chance.pick(people);
    person.after(3s,
                 [&person, channel] { (channel == WORLD ? sayToWorld : sayToGuild)(person, answerOf(person), {}); });
}

// Both channels share the checks in bodyOf; membership of a guild is left to sayToGuild.
void talkToChannel(Visit& visit, int channel, const std::string& message) {
    if (channel != WORLD && channel != GUILD) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "没有这个频道");
    const auto body = bodyOf(visit, message);
    (channel == WORLD ? sayToWorld : sayToGuild)(visit, body->content, body->data);
    // Lines that people say by themselves also come through here. They don't count, or people
    // would go on answering one another.
    if (!visit.isPerson()) letSomebodyAnswer(visit, channel);
}

void privateChat(Visit& visit, const std::string& id, const std::string& /*name*/, const std::string& message) {
    const auto body = bodyOf(visit, message);
    whisper(visit, visit.realm.player(id), body->content, body->data);
}

// Only a player gets an answer. Two people who answered each other would never stop.
void answerPrivately(Visit& person, ChannelTalk& line) {
    Visit& sayer = person.realm.player(line.sayerId);
    if (!sayer.isPerson()) person.after(3s, [&person, &sayer] { whisper(person, sayer, answerOf(person)); });
}

/// Takes all that he has said off the world channel.
void silence(Realm& realm, Words& words) {
    const Visit* sayer = realm.withNickname(words.rest());
    if (!sayer) throw std::runtime_error("nobody has this nickname");
    // Item notices are no ChannelTalk, so the cast gives nothing for them and they stay.
    std::erase_if(realm.state<History>().lines, [&](const Value& line) {
        const auto said = as<ChannelTalk>(line);
        return said && said->sayerId == sayer->id();
    });
    // Clears the lines from the screens of those online; the History only serves those who ask for
    // it later.
    const auto push = make<DelPlayerTalkNotify>();
    push->playerIds.push_back(sayer->id());
    for (Visit* listener : realm.online()) listener->push(push);
}

const Feature talkAnswers("talk", [](Answers& answers) {
    answers.on(PlayerAction::getChatCache, [](Visit& visit) { return listOf(visit.realm.state<History>().lines); });
    answers.on(PlayerAction::talkToChannel, talkToChannel);
    answers.on(PlayerAction::privateChat, privateChat);
    answers.whenPersonGets<ChannelTalk>(answerPrivately);
    answers.command("silence NICKNAME        takes what this player has said off the world channel", silence);
});

} // namespace

// The oldest line makes room first: when 30 are kept and one more comes, the first goes and 30
// remain.
void History::add(const Ref<Record>& line) {
    if (lines.size() >= LINES_KEPT) lines.erase(lines.begin());
    lines.push_back(line);
}

// The line is kept before it is sent, so who asks for the cache afterwards finds it there.
void sayToWorld(Visit& sayer, const MassageParts& content, const Value& data) {
    const auto line = lineOf(sayer, WORLD, content, data);
    sayer.realm.state<History>().add(line);
    for (Visit* listener : sayer.realm.online()) listener->push(line);
}

void sayToGuild(Visit& sayer, const MassageParts& content, const Value& data) {
    // Stands first, so that a sayer without a guild is refused before lineOf notes his visit.
    requireGuild(sayer);
    const auto line = lineOf(sayer, GUILD, content, data);
    for (Visit* listener : guildMembers(sayer.realm, sayer.player().sociatyId))
        if (listener->online()) listener->push(line);
}

// Nobody can whisper to himself. A player must be online to be reached, while people can be
// written to at any time.
void whisper(Visit& sayer, Visit& listener, const MassageParts& content, const Value& data) {
    if (&listener == &sayer) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "不能和自己私聊");
    if (!listener.isPerson() && !listener.online()) throw Refusal(Errors::PLAYER_NOT_ONLINE, "对方不在线");
    const auto line = lineOf(sayer, MassageData::PRIVATE_CHANNEL, content, data);
    line->listenerId = listener.id();
    line->listenerName = listener.player().nickname;
    // The sayer's client shows his own line by itself.
    listener.push(line);
}

} // namespace zizod::practice
