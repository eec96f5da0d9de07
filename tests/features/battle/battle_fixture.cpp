/*
 * Translates between short card names and card objects, and brings a fixed small battle onto the
 * stage for tests. A battle record from fillBattle goes into begin, which builds the scene with a
 * handle that only notes its calls; deal then plays the opening to its end, so a test starts with
 * the cards lying and an empty list of notes.
 */
#include "features/battle/battle_fixture.h"

#include "shell/on.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

const std::string suits = "dchs";
const std::vector<std::string> ranks = {"2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K", "A"};

Ref<BattleMemberDto> memberOf(const std::string& id, int figure, int firstHero, const std::string& hand) {
    const auto member = make<BattleMemberDto>();
    member->id = member->name = id;
    member->spine = figure;
    member->currentHp = member->maxHp = 1000;
    member->maxPower = 100;
    member->canChangeJoker = true;
    member->pokers = cardsOf(hand);
    for (int index = 0; index < 5; ++index) {
        const auto hero = make<BattleMemberUnitDto>();
        hero->uniqueId = id + std::to_string(index);
        hero->id = hero->icon = hero->spine = firstHero + index;
        hero->quality = 1 + index;
        hero->grade = 30 + index;
        hero->attackType = 1;
        member->units.push_back(hero);
    }
    return member;
}

} // namespace

Cards cardsOf(const std::string& names) {
    Cards cards;
    for (const std::string& name : split(names, ' ')) {
        // The index in ranks is the rank itself, so "10c" gives rank 8 and suit 1. For "-" both
        // searches fail, which does no harm because a null card is pushed instead.
        const int rank = std::ranges::find(ranks, name.substr(0, name.size() - 1)) - ranks.begin();
        const int suit = name == "JK" ? ZizodDto::Suit_RED : int(suits.find(name.back()));
        cards.push_back(name == "-" ? nullptr
                                    : BattleSF::getZizodDto(suit, name == "JK" ? ZizodDto::Rank_JOKER : rank));
    }
    return cards;
}

std::string namesOf(const Cards& cards) {
    std::string names;
    for (const auto& card : cards) {
        if (!names.empty()) names += " ";
        names += !card ? "-" : card->rank == ZizodDto::Rank_JOKER ? "JK" : ranks[card->rank] + suits[card->suit];
    }
    return names;
}

std::string namesOf(const CardRow& row) {
    Cards cards;
    for (const auto& view : row.views()) cards.push_back(view ? view->zizodDto() : nullptr);
    return namesOf(cards);
}

void fillBattle(AbstractBattleDto& battle) {
    battle.id = "small";
    battle.roundIndex = 1;
    battle.myMember = memberOf("m", 50001, 11001, "9c 7h As 2d");
    battle.antiMember = memberOf("a", 0, 11011, "Kh 5c 8s 8d");
    // Read as five rows of five: cells 11 to 13 hold the three nines, and 10 and 14 are the free
    // ends of their row.
    battle.tablePokers = cardsOf("- - - - - - Ah Ks 10c - - 9h 9s 9d - - Qc 4h Jd - - - - - -");
}

void BattleFixture::begin(Ref<AbstractBattleDto> battle) {
    scene = make<BattleScene>(battle, [this](BattleScene&) { return handle = make<NotingHandle>(); });
    scene->load([this] { Scenes::changeSceneByInstance(scene, Scenes::BATTLE); });
    settle();
    post(Scenes::SWITCHOVER_COMPLETE);
}

void BattleFixture::deal(Ref<AbstractBattleDto> battle) {
    begin(battle);
    playOut();
    // The opening has left its own notes; without this, tests that compare the whole list would
    // find them first.
    handle->heard.clear();
}

double BattleFixture::playOut(double frame) {
    constexpr double patience = 600;
    if (!scene->timerLine().running()) scene->timerLine().start();
    double seconds = 0;
    for (; scene->timerLine().running() && seconds < patience; seconds += frame) step(frame);
    // A time line that never ends fails the test here but does not throw, so the caller still gets
    // its seconds.
    EXPECT_LT(seconds, patience);
    return seconds;
}

} // namespace zizod
