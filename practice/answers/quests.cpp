/*
 * Runs the quests, which stand in lines, one line to a category, with one open quest per line.
 * `openQuests` finds it from what was handed in, `progressOf` measures its goal and remembers once
 * it is met, and `submit` pays and so opens the next. Daily quests use the day's `QuestLog`, the
 * others the lasting one. After each change `pushProgress` tells the client what differs from the
 * last numbers in `Told`, which `takeStock` fills at login.
 */
#include "connector/actions/quest_action.h"
#include "practice/answers.h"
#include "practice/answers/progress.h"
#include "practice/find_or_refuse.h"

namespace zizod::practice {
namespace {

constexpr int LAST_DAILY = 100, LAST_MAIN = 900; // The categories up to these; activities follow.

/// By quest id. A goal that was met stays so, also when he loses a place.
struct QuestLog : Record {
    Many<int32_t> met, handedIn;
    RECORD(QuestLog, Record, "practice.QuestLog", met, handedIn)
};
SAVED_RECORDS(QuestLog)

struct Quest {
    int id, line, number; // A line is a category; the number is what a hand-in names.
    Goal goal;
    // Points into the world's own data, from which rows and rewards are made, so that data must
    // stay in place.
    const Value* written;

    bool isDaily() const { return line <= LAST_DAILY; }
};

std::vector<Quest> readQuests() {
    std::vector<Quest> all;
    // The order counts: within a line the quests open as they are read, those of the ready reply
    // before the later ones.
    for (const Value* rows : {&World::get().ready("/quest/refresh"), &World::get()["quests"]["later"]})
        for (const Value& row : rows->items()) {
            // Only the first goal of a quest is measured.
            const Value &quest = row["quest"], &goal = quest["goals"][0];
            all.push_back({quest["id"].whole(), quest["categoryId"].whole(), row["mainQuestId"].whole(),
                           Goal(goal["actionGuide"].text(), goal["needCount"].whole()), &row});
        }
    return all;
}

const std::vector<Quest>& quests() {
    // Read once and never changed afterwards, which keeps the `Quest` pointers from `openQuests`
    // valid.
    static const auto all = readQuests();
    return all;
}

QuestLog& logOf(Visit& visit, const Quest& quest) {
    return quest.isDaily() ? visit.today<QuestLog>() : visit.state<QuestLog>();
}

bool wasHandedIn(Visit& visit, const Quest& quest) {
    return std::ranges::count(logOf(visit, quest).handedIn, quest.id);
}

/// The first of each line that he hasn't handed in.
std::vector<const Quest*> openQuests(Visit& visit) {
    // Sorted by line, which also orders the list sent to the client. If a line holds quests 7, 8
    // and 9 and 7 is handed in, 8 is the open one.
    std::map<int, const Quest*> byLine;
    for (const Quest& quest : quests())
        if (!byLine.contains(quest.line) && !wasHandedIn(visit, quest)) byLine[quest.line] = &quest;
    std::vector<const Quest*> open;
    for (const auto& [line, quest] : byLine) open.push_back(quest);
    return open;
}

// Asking can change the log: a goal seen as met is noted, and from then on counts as full even if
// the state falls back. The result is capped, so 12 of 10 gives 10.
int progressOf(Visit& visit, const Quest& quest) {
    auto& met = logOf(visit, quest).met;
    if (std::ranges::count(met, quest.id)) return quest.goal.need;
    const int progress = quest.goal.progress(visit, quest.isDaily() ? Since::today : Since::ever);
    if (progress >= quest.goal.need) met.push_back(quest.id);
    return std::min(progress, quest.goal.need);
}

// Equality is enough, as `progressOf` never returns more than `need`.
bool isDone(Visit& visit, const Quest& quest) { return progressOf(visit, quest) == quest.goal.need; }

bool anyIsDone(Visit& visit) {
    return std::ranges::any_of(openQuests(visit), [&](const Quest* quest) { return isDone(visit, *quest); });
}

Ref<PlayerQuestDto> rowOf(Visit& visit, const Quest& quest) {
    const auto row = visit.world.record<PlayerQuestDto>(*quest.written);
    row->status = isDone(visit, quest) ? PlayerQuestDto::QuestStatus_Done : PlayerQuestDto::QuestStatus_Doing;
    row->quest->goals[0]->currentCount = progressOf(visit, quest);
    row->quest->proceedTo = quest.goal.way();
    return row;
}

Ref<ListDto> listQuests(Visit& visit, int lowestLine, int highestLine) {
    std::vector<Ref<PlayerQuestDto>> rows;
    for (const Quest* quest : openQuests(visit))
        if (quest->line >= lowestLine && quest->line <= highestLine) rows.push_back(rowOf(visit, *quest));
    return listOf(rows);
}

Ref<ListDto> submit(Visit& visit, int number) {
    // The search covers open quests only, so one already handed in, or further down its line, is
    // refused like an unknown number.
    const Quest& quest = *findOrRefuse(openQuests(visit), number, &Quest::number,
                                       {Errors::PARAM_IS_NULL_OR_ERROR, "任务不存在或奖励已领取"});
    if (!isDone(visit, quest)) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "任务尚未完成");
    // Entered before the event and the gifts, so whatever they set off already sees this quest as
    // handed in.
    logOf(visit, quest).handedIn.push_back(quest.id);
    if (quest.isDaily()) visit.happened(Event::daily);
    const auto rewards = visit.world.list<ZizodQuestRewardDto>((*quest.written)["quest"]["rewards"]);
    // What `give` returns replaces the written reward, so the reply shows the outcome.
    for (const auto& reward : rewards) reward->petOrItemDto = visit.give(reward->petOrItemDto->addPackUnit);
    return listOf(rewards);
}

/// How far each quest has come, as the client knows it.
struct Told : std::map<int, int> {};

void pushProgress(Visit& visit) {
    for (const Quest* quest : openQuests(visit)) {
        const int progress = progressOf(visit, *quest);
        // The new number is stored before the comparison, so the same progress isn't sent twice. A
        // quest that has just opened starts from 0 here and is told once it has more.
        if (std::exchange(visit.live<Told>()[quest->id], progress) == progress) continue;
        const auto row = rowOf(visit, *quest);
        const auto news = make<QuestProgressNotify>();
        news->id = quest->id;
        news->goals = row->quest->goals;
        visit.push(news);
        // A finished quest gets a second message. Its progress is capped and stays the same
        // afterwards, so the check above keeps this from being repeated.
        if (row->status != PlayerQuestDto::QuestStatus_Done) continue;
        const auto done = make<QuestStatusNotify>();
        done->questId = quest->id;
        done->questName = row->quest->name;
        done->status = row->status;
        visit.push(done);
    }
}

/// Nobody is told at his login of what he had reached before.
void takeStock(Visit& visit) {
    for (const Quest* quest : openQuests(visit)) visit.live<Told>()[quest->id] = progressOf(visit, *quest);
}

/// Who begins with a high level isn't asked to reach the lower ones. The last goal that he meets still pays.
void passOverOldGoals(Visit& visit) {
    auto& handedIn = visit.state<QuestLog>().handedIn;
    std::map<int, int> lastMet;
    for (const Quest& quest : quests()) {
        if (quest.isDaily() || !quest.goal.isMet(visit)) continue;
        // A met goal is handed in unpaid only when a later one of its line is met too. With goals
        // of grade 10, 20 and 30, a player of grade 25 has 10 passed over, can still hand in 20,
        // and has 30 ahead.
        if (lastMet.contains(quest.line)) handedIn.push_back(lastMet[quest.line]);
        lastMet[quest.line] = quest.id;
    }
}

/// Also those that he was never asked for.
int mainQuestsDone(Visit& visit) {
    return std::ranges::count_if(quests(), [&](const Quest& quest) {
        return !quest.isDaily() && quest.line <= LAST_MAIN && wasHandedIn(visit, quest);
    });
}

// Lets goals with the key "mainQuests" read this count; without it they would see 0.
const Measure mainQuests("mainQuests", mainQuestsDone);

const Feature questAnswers("quests", [](Answers& answers) {
    answers.on(QuestAction::refresh, listQuests);
    answers.on(QuestAction::submit, submit);
    answers.label(LabelDto::LabelEnum_Quest, anyIsDone);
    answers.when(Visit::created, passOverOldGoals);
    answers.when(Visit::logsIn, takeStock);
    answers.when(Visit::changed, pushProgress);
});

} // namespace
} // namespace zizod::practice
