/*
 * Plays the game as a simulated player, against a gateway that each traveller owns, and records
 * how he fares. On every visit he collects rewards, improves his heroes and fights until stamina
 * or luck runs out. Then the clock is moved on to the next visit. Steps of play go through play,
 * which runs them in the gateway and afterwards notes a new level. Gold is booked in answerTo,
 * stages and hands in fight, and what he owns at the end of a day in noteEvening.
 */
#include "traveller.h"

#include "base/text.h"
#include "connector/actions/create_server_party_action.h"
#include "connector/actions/equip_action.h"
#include "connector/actions/god_soul_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/mail_action.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/quest_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/store_action.h"
#include "messages/skill_result.h"
#include "practice/answers/activities/hub.h"
#include "practice/battle/battles.h"
#include "practice/battle/challenges.h"
#include "practice/battle/stage_rewards.h"
#include "rules/hero_growth.h"
#include "rules/shop_prices.h"

namespace zizod::road {

using namespace practice;

namespace {

constexpr int HOURS_OF_PLAY[] = {8, 12, 18, 22};
constexpr int TRIES_IN_A_ROW = 3, LADDER_FIGHTS = 2, OPENING_SALE = 4;
constexpr int GOD_SOUL_MATERIAL = 40042;
/// What he keeps for his heroes before he spends the rest on draws.
constexpr int GOLD_PER_LEVEL = 10000, DIAMONDS_KEPT = 500;

// Shared by all travellers, which works because they play one after another; fight clears it
// before each battle.
double lifeLeft = 0; // after the last battle for a stage
// Keeps the share of life that his own side has at the end of a stage battle. fight reads it there
// and takes more than 0 as a victory.
const BattleEnd stageEnded(BattleKind::stage, [](Visit&, const Outcome& end) { lifeLeft = end.own.lifeShare(); });

// A result of type 116 holds two others, which are added up recursively. Results that are no
// attack count as 0.
int damageOf(const Ref<SkillResult>& result) {
    if (const auto both = as<SkillResult_116>(result))
        return damageOf(both->attackSkillResult) + damageOf(both->secondSkillResult);
    const auto strike = as<AttackSkillResult>(result);
    return strike ? strike->attackHp : 0;
}

// A blow of 300 with a skill that does 120 more counts as 420.
int damageOf(const PetAttackResult& blow) {
    return blow.finalAttackLife + (blow.skillResult ? damageOf(blow.skillResult->skillResult) : 0);
}

// Names the hero who gets the item, one piece at a time, so that repeating the request feeds him
// until he is refused.
TextMap forHero(const PetDto& hero, TextMap more = {}) {
    more.insert({{"petId", hero.packId}, {"itemCount", "1"}});
    return more;
}

} // namespace

Traveller::Traveller(uint32_t seed, Report& report) : gateway_({.seed = seed}), report_(report) {
    // Whatever the server sends on its own is dropped; the traveller looks at the replies and at
    // his account instead. This is set before the login, which already uses the line.
    line_.send = [](const Bytes&) {};
    gateway_.run([&](Realm& realm) {
        me_ = &realm.createAccount("traveller", "traveller", realm.world["newplayer"]["player"]["roleId"].whole());
        Visit(realm, line_).logInAs(*me_);
    });
}

// The gateway is still alive here, as members are destroyed only after this body.
Traveller::~Traveller() {
    gateway_.run([this](Realm&) { me_->leave(); });
}

// Level and day are checked once a day, so he finishes the last day even if he reaches the level
// in the morning. Within a visit, collecting comes before growing and growing before fighting, so
// that the rewards already help in the battles.
void Traveller::travel(int lastLevel, int lastDay) {
    while (player().grade < lastLevel && me_->dayNumber() <= lastDay) {
        for (const int hour : HOURS_OF_PLAY) {
            comeAgain(std::chrono::seconds(me_->realm.clock.secondsUntil(hour)));
            collect();
            grow();
            fightSpecials();
            fightLimitedStages();
            walkOn();
        }
        noteEvening();
    }
}

// Goes only by the campaign, without collecting or raising anything. A lost stage sends him back
// to the last one that he won, to gain experience, before he tries again.
void Traveller::travelBare(int lastStage, int lastDay) {
    int before = 0;
    while (!hasPassed(lastStage) && me_->dayNumber() <= lastDay) {
        const int next = nextStage();
        // He waits hour by hour until he can pay for the next stage twice: one that needs 6 is not
        // tried below 12. That leaves enough for a repeat after a defeat.
        if (player().strength < 2 * stageOf(next)->needStrength)
            comeAgain(1h);
        else if (fight(next))
            before = next;
        else if (before)
            fight(before);
    }
}

// The level is checked after each step, so the report shows him as he was just after reaching it.
void Traveller::play(const std::function<void()>& step) {
    gateway_.run([&](Realm&) { step(); });
    noteLevel();
}

Ref<GeneralResponse> Traveller::answerTo(const GeneralRequest& request) {
    // Both are read before the request. Gold that comes with a new level is thus booked under the
    // level on which it was earned.
    const int before = player().money, level = player().grade;
    const auto reply = me_->realm.answers.answer(*me_, request);
    // Level 10 falls into group 0 and level 11 into group 1. Only the net change is booked: a
    // request that pays 500 and costs 200 counts as 300, and one that leaves the gold alone makes
    // no entry.
    if (const int change = player().money - before) report_.gold[request.action][(level - 1) / 10] += change;
    return reply;
}

// Only moves the clock; nothing is noted, since this doesn't go through play.
void Traveller::comeAgain(Ms later) {
    gateway_.run([&](Realm& realm) { realm.clock.skip(later); });
}

// Gathers all that costs no stamina. Drawing comes after the rewards, because it spends what they
// brought, and packages are opened last, so that those just received are included.
void Traveller::collect() {
    play([&] {
        ask(LoginAction::getLogonReward());
        ask(PartyAction::bonfireReward());
        ask(PartyAction::rewardMissBonfireStrength());
        ask(MailAction::getMailAttachments());
        for (const auto& area : ask(PveBattleAction::allAreaStarBox())->itemsOf<AreaStarBoxListDto>())
            for (const auto& chest : area->starBox->itemsOf<AreaStarBoxDto>())
                if (chest->state == AreaStarBoxDto::AreaStarBoxState_CANDRAW)
                    ask(PveBattleAction::drawAreaStarBox(area->areaId, chest->index));
        const auto alchemy = ask(PartyAction::alchemyDto());
        // With freeMax 5 and freeQuota 2 there are three turns left.
        for (int left = alchemy->freeMax - alchemy->freeQuota; left > 0; --left) ask(PartyAction::getAlchemy());
    });
    collectActivities();
    handInQuests();
    climbLadder();
    draw();
    play([&] {
        for (const auto& unit : Units(account().packs))
            if (const auto pack = as<ZizodPackItemDto>(unit); pack && !pack->item->subUnits.empty())
                ask(PlayerAction::useItem(pack->packId, pack->staticId, {{"itemCount", std::to_string(pack->count)}}));
    });
}

// Takes the open rewards of the activities, first the regular ones, then those of the opening days
// except the tasks under the tag OPENING_SALE.
void Traveller::collectActivities() {
    play([&] {
        for (const Value& tab : me_->world.ready("/party/partyTypes").items())
            for (const int tier : claimableTiers(*me_, tab["partyId"].whole()))
                ask(PartyAction::getPartyReward(tab["partyId"].whole(), tier));
        const auto opening = ask(CreateServerPartyAction::createServerPartyDto(1));
        for (const auto& day : opening->partyDayDtos)
            for (const auto& tag : day->tagDtos)
                for (const auto& task : tag->partys)
                    if (tag->tagIndex != OPENING_SALE && task->status == PartyUnitDto::RewardStatus_Enable)
                        ask(CreateServerPartyAction::getReward(task->id, 0));
    });
}

// Asks for the list again as long as a pass has handed in at least one quest, since that may
// complete or open others. Each pass is a step of its own, so a level gained in between is noted.
void Traveller::handInQuests() {
    bool any = true;
    const auto handIn = [&] {
        // Cleared at the start of each pass; otherwise the loop below would never end.
        any = false;
        for (const auto& quest : ask(QuestAction::refresh(0, INT32_MAX))->itemsOf<PlayerQuestDto>())
            if (quest->status == PlayerQuestDto::QuestStatus_Done)
                any |= bool(ask(QuestAction::submit(quest->mainQuestId)));
    };
    while (any) play(handIn);
}

// Challenges the last competitor on the list, which is fetched anew for each fight. Without a
// competitor nothing happens.
void Traveller::climbLadder() {
    for (int fights = 0; fights < LADDER_FIGHTS; ++fights)
        play([&] {
            const auto ladder = ask(RivalAction::rival());
            if (ladder && !ladder->competitor.empty() &&
                ask(RivalAction::battle(ladder->competitor.back()->playerDto->id)))
                ask(PveBattleAction::skip());
        });
}

// Spends in the order of cost: free draws, then tickets, then diamonds and gold as far as the
// reserve allows.
void Traveller::draw() {
    const auto drawFrom = [&](DrawPool pool, bool ten = false) {
        return ask(StoreAction::buyPet(Draw{pool, ten}.type()));
    };
    const ZizodConfigDto& config = me_->config();
    play([&] {
        const auto free = ask(StoreAction::storePetCdTimeDto());
        if (free->lowPetCdTime <= 0) drawFrom(DrawPool::runes);
        for (int left = free->highPetFreeTimes; left > 0; --left) drawFrom(DrawPool::heroes);
        for (const DrawPool pool : {DrawPool::runes, DrawPool::heroes})
            while (me_->owned(drawTicket(config, pool)) > 0 && drawFrom(pool)) {
            }
        // Tells whether the price of ten draws can be paid with the reserve left untouched. At
        // level 20 he keeps 200000 gold, so a price of 100000 needs 300000. The level is read
        // again before each draw of runes.
        const auto canSpare = [&](DrawPool pool, int kept) {
            const Charge price = drawPrice(config, {pool, true});
            return me_->owned(price.staticId) >= price.count + kept;
        };
        while (canSpare(DrawPool::heroes, DIAMONDS_KEPT) && drawFrom(DrawPool::heroes, true)) {
        }
        while (canSpare(DrawPool::runes, GOLD_PER_LEVEL * player().grade) && drawFrom(DrawPool::runes, true)) {
        }
    });
}

// As many heroes as he may field, ordered by score, then stars, then level. The list is a copy, so
// the order in the account stays as it is, but the heroes in it are the account's own.
std::vector<Ref<PetDto>> Traveller::bestHeroes() const {
    std::vector<Ref<PetDto>> heroes = account().pets;
    std::ranges::stable_sort(heroes, std::greater(),
                             [](const auto& hero) { return std::tuple(hero->score, hero->star->star, hero->grade); });
    // The smaller of both numbers, because resize would otherwise fill a short list with empty
    // references.
    heroes.resize(std::min<size_t>(heroes.size(), player().maxPetCount));
    return heroes;
}

void Traveller::grow() {
    play([&] {
        // Asks for every hero of the world; those that he can't call yet are simply refused. This
        // comes before the choice of the best, so that a new hero can be among them.
        for (const Value& hero : me_->world["heroes"].items()) ask(PetAction::callPet(hero["staticId"].whole()));
        const auto heroes = bestHeroes();
        for (const auto& hero : heroes) raise(*hero);
        bool any = true;
        // Each round buys every hero at most one level for each skill and piece. That spreads the
        // gold over the team, where the first hero would otherwise use it up. It ends with a round
        // in which nothing could be bought.
        while (any) {
            any = false;
            for (const auto& hero : heroes) any |= buyLevelsFor(*hero);
        }
        askUntilRefused(GodSoulAction::fosterGodSoul(1));
        // Comes last, because the changes above decide who is strongest.
        lineUp();
    });
}

// Feeds the hero, then lifts his quality and stars, and finally his equipment.
void Traveller::raise(const PetDto& hero) {
    for (const auto& unit : Units(account().packs))
        if (const auto stack = as<ZizodPackItemDto>(unit)) use(hero, *stack);
    // A successful evolve brings a new set of needed runes, so making and wearing them starts
    // over. The loop ends at the first refusal.
    do {
        for (const auto& slot : hero.quality->needRune)
            if (!isWorn(slot) && hero.grade >= slot->rune->heroGrade && me_->owned(slot->staticId) == 0)
                ask(PetAction::mergeRune(slot->staticId));
        ask(PetAction::wearRuneAll(hero.packId));
    } while (ask(PetAction::evolve(hero.packId)));
    askUntilRefused(PetAction::upgradeStar(hero.packId));
    // Loops over a copy, since the requests may change the hero's list of pieces meanwhile.
    for (const auto& piece : std::vector(hero.equips)) {
        ask(EquipAction::tensei(hero.staticId, piece->part));
        ask(EquipAction::factor(hero.staticId, piece->part));
    }
}

/// Potions, meals and food for his runes, as many as he takes.
void Traveller::use(const PetDto& hero, const ZizodPackItemDto& stack) {
    const auto take = [&](const TextMap& with) {
        askUntilRefused(PlayerAction::useItem(stack.packId, stack.staticId, with));
    };
    const ZizodItemDto& item = *stack.item;
    if (item.petExpValue > 0 || item.closeExpValue > 0) take(forHero(hero));
    // The first of the two parts takes all it can before the second gets what is left.
    if (item.equipExpValue > 0)
        for (const int part : {EquipDto::EquipPart_Jewelry, EquipDto::EquipPart_Jewelry + 1})
            take(forHero(hero, {{"part", std::to_string(part)}}));
}

/// One for each of his skills and runes that he can have.
bool Traveller::buyLevelsFor(const PetDto& hero) {
    bool any = false;
    for (const auto& own : std::vector(hero.skills))
        any |= bool(ask(PetAction::updateSkill(hero.uniqueId, own->skill->id)));
    for (const auto& piece : std::vector(hero.equips))
        any |= bool(ask(EquipAction::updateGeneralEquip(hero.staticId, piece->part)));
    return any;
}

// Orders by capability, unlike bestHeroes, which goes by score.
void Traveller::lineUp() {
    std::vector<Ref<PetDto>> heroes = account().pets;
    std::ranges::stable_sort(heroes, std::greater(), &PetDto::capability);
    // A "0" is an empty place. Three heroes with four places allowed give "a,b,c,0,0"; maxPetCount
    // must not exceed the five places of this list.
    std::vector<std::string> team(5, "0");
    for (size_t place = 0; place < heroes.size() && place < size_t(player().maxPetCount); ++place)
        team[place] = heroes[place]->uniqueId;
    ask(PetAction::fastJoinTeam(PetTeamDto::TeamIndex_Main, join(team, ",")));
}

/// Each day he tries a harder one of each kind, and sweeps the hardest that he has beaten.
void Traveller::fightSpecials() {
    play([&] {
        for (const auto& entry : ask(PartyAction::partyInstance())->itemsOf<PartyInstanceDto>()) {
            if (entry->type != PartyInstanceDto::InstanceType_Party) continue;
            // With group 3 open and 6 as the highest he tries 4; once 6 is open he stays at 6.
            const int harder = std::min(entry->openGroupId + 1, entry->groupMaxId);
            if (ask(PveBattleAction::enterPartyInstance(entry->id, harder))) ask(PveBattleAction::skip());
            // The harder group comes first, so a victory of today is swept at once; after a defeat
            // the one below takes the attempts.
            for (const int beaten : {harder, harder - 1})
                askUntilRefused(PveBattleAction::clearPartyInstance(entry->id, beaten));
        }
    });
}

/// Those that can be fought only so often a day, the latest first.
void Traveller::fightLimitedStages() {
    for (const char* map : {"elite", "equip"}) {
        const auto& rows = me_->world["stages"][map].items();
        for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
            const int stage = (*row)["id"].whole();
            // He fights only for the first victory; after that the sweeps alone use up the
            // attempts of the day.
            if (!hasPassed(stage)) fight(stage);
            play([&] { askUntilRefused(PveBattleAction::clearInstance(stage, 1)); });
        }
    }
}

/// The campaign until it stops him, then back for experience and gear.
void Traveller::walkOn() {
    // Counts all defeats of this visit to the campaign; a victory in between doesn't reset the
    // count. It also ends when no stage is left.
    for (int lost = 0; lost < TRIES_IN_A_ROW && nextStage() != 0;) {
        // Leaves the whole method, because the stamina he has is better saved for the next stage
        // than spent on repeats.
        if (player().strength < stageOf(nextStage())->needStrength) return;
        lost += !fight(nextStage());
        // Done after a defeat as well: quests and growth may be what makes the next try succeed.
        handInQuests();
        grow();
    }
    // Ends at once while he has passed no stage, since the result is then 0.
    while (const int stage = stageWorthRepeating()) {
        // Stamina is the sign of whether a request took effect: unchanged means that the sweep was
        // refused, and he fights instead.
        const int before = player().strength;
        play([&] { ask(PveBattleAction::clearInstance(stage, 1)); });
        // Sweeps open on a later level.
        if (player().strength == before) fight(stage);
        // Neither sweep nor fight cost anything, so he can't afford the stage; without this return
        // the loop would go on forever.
        if (player().strength == before) return;
        grow();
    }
}

/// Whether he has won. Without the stamina, or before the stage is open, nothing happens.
bool Traveller::fight(int stage) {
    // Read before the battle, because a victory can raise both and makes the stage count as
    // passed.
    const int level = player().grade, power = player().capability;
    const bool isNew = !hasPassed(stage);
    bool fought = false, won = false;
    play([&] {
        fought = bool(ask(PveBattleAction::startBattle(stage)));
        if (!fought) return;
        lifeLeft = 0;
        // Each skip plays one wave to its end and returns its rounds, which are noted before the
        // next wave begins.
        do noteHands(ask(PveBattleAction::skip())->itemsOf<PveRoundResult>());
        while (isFighting(*me_)); // The next wave.
        won = lifeLeft > 0;
    });
    // Repeats of a passed stage and battles that never began stay out of the statistics.
    if (!fought || !isNew) return won;
    // Includes the winning try: two defeats and a victory are reported as 3. A stage enters the
    // report only once it is won.
    ++tries_[stage];
    if (!won) return false;
    Report::Stage& passed = report_.stages[stage];
    passed.tries.add(tries_[stage]);
    passed.level.add(level);
    passed.power.add(power);
    passed.lifeLeft.add(lifeLeft);
    return true;
}

// Books the damage of each line under the type of its hand. The lines, their results and their
// types are parallel lists with a common index.
void Traveller::noteHands(const std::vector<Ref<PveRoundResult>>& rounds) {
    for (const auto& round : rounds) {
        // The last blow is cut off where the enemy's life ends.
        const auto result = round->myResult;
        if (!result || result->win) continue;
        for (size_t line = 0; line < result->lines.size(); ++line) {
            double damage = 0;
            for (const auto& blow : result->oneLineResults[line]->petAttacks) damage += damageOf(*blow);
            // Dividing by the team's attack makes hands comparable across levels: 1500 damage at
            // an attack of 3000 is 0.5, which the report prints as 50. Level 27 belongs to group
            // 2.
            report_.hands[(player().grade - 1) / 10][result->modelTypes[line]].add(damage / player().attackValue);
        }
    }
}

// The first stage in the order of the campaign that he hasn't passed, or 0 when none is left.
int Traveller::nextStage() const {
    for (const Value& stage : me_->world["stages"]["main"].items())
        if (!hasPassed(stage["id"].whole())) return stage["id"].whole();
    return 0;
}

/// The first that drops gear which his heroes could wear and he lacks, else the last that he has passed.
int Traveller::stageWorthRepeating() const {
    // How many of his best heroes lack each piece. If two need the same one and he owns one, it is
    // still worth a trip.
    std::map<int, int> wanted;
    for (const auto& hero : bestHeroes())
        for (const auto& slot : hero->quality->needRune)
            if (!isWorn(slot) && hero->grade >= slot->rune->heroGrade) ++wanted[slot->staticId];
    int last = 0;
    for (const Value& stage : me_->world["stages"]["main"].items()) {
        // The campaign is passed in order, so nothing behind the first open stage can be repeated.
        if (!hasPassed(stage["id"].whole())) break;
        last = stage["id"].whole();
        for (const Value& drop : stage["rewardItems"].items())
            if (const auto gear = wanted.find(drop["staticId"].whole());
                gear != wanted.end() && me_->owned(gear->first) < gear->second)
                return last;
    }
    // Is 0 when he hasn't passed any stage, which ends the loop in walkOn.
    return last;
}

void Traveller::noteLevel() {
    // The exchange stores the present level and returns the one noted before, so each level is
    // entered once. If he gains several in one step, only the last gets an entry.
    if (std::exchange(notedLevel_, player().grade) == player().grade) return;
    Report::Level& level = report_.levels[player().grade];
    level.day.add(me_->dayNumber());
    level.power.add(player().capability);
    level.soul.add(account().soul->soulLv);
    // Every hero adds a value of his own, and every skill too, so these are means over heroes and
    // skills, not over players.
    for (const auto& hero : bestHeroes()) {
        level.heroLevel.add(hero->grade);
        level.stars.add(hero->star->star);
        level.quality.add(hero->quality->quality);
        for (const auto& own : hero->skills) level.skillLevel.add(own->skill->grade);
    }
}

// Called once a day after the last visit. A player who spends three evenings on a level adds three
// values to its means.
void Traveller::noteEvening() {
    int potions = 0;
    // Adds up the pieces in all stacks that give a hero experience, not the number of stacks.
    for (const auto& unit : account().packs)
        if (const auto stack = as<ZizodPackItemDto>(unit); stack && stack->item->petExpValue > 0)
            potions += stack->count;
    Report::Level& level = report_.levels[player().grade];
    level.potions.add(potions);
    level.gold.add(player().money);
    level.diamonds.add(player().point);
    level.soulMaterial.add(me_->owned(GOD_SOUL_MATERIAL));
    level.places.add(double(account().packs.size()));
}

} // namespace zizod::road
