/*
 * Compares what the client's holders believe with the gateway's account by writing both down as
 * maps from a name to a value in words. The two sides go through the same note functions, so equal
 * states give equal text and the maps can be compared line by line. A fact that one side lacks
 * counts as "none" there. Waiting for replies comes before the comparison, since an answer still
 * under way would look like a disagreement.
 */
#include "features/agreement.h"

#include "base/string_utils.h"
#include "base/text.h"
#include "features/activities/data/mail_data_manager.h"
#include "features/campaign/data/instance_data.h"
#include "features/growth/data/shenmo_data_model.h"
#include "features/guild/data/sociaty_data.h"
#include "features/offers.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "practice/account.h"
#include "practice/battle/challenges.h"
#include "practice/battle/stage_rewards.h"
#include "practice/gateway_fixture.h"
#include "practice/realm.h"
#include "rules/hero_growth.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

/// What one side believes, in words: "gold" is "3860000".
using Facts = std::map<std::string, std::string>;

// Pointers to members let one loop read the counters from either side's record. Another int32_t
// counter needs just a row here to be compared.
constexpr std::pair<const char*, int32_t ZizodPlayerDto::*> COUNTERS[] = {
    {"gold", &ZizodPlayerDto::money},
    {"diamonds", &ZizodPlayerDto::point},
    {"medals", &ZizodPlayerDto::prestige},
    {"arena points", &ZizodPlayerDto::arenaPoint},
    {"friend points", &ZizodPlayerDto::friendPoint},
    {"achievement points", &ZizodPlayerDto::score},
    {"contribution", &ZizodPlayerDto::contribute},
    {"stamina", &ZizodPlayerDto::strength},
    {"level", &ZizodPlayerDto::grade},
    {"experience", &ZizodPlayerDto::exp},
};

void notePlayer(Facts& facts, const ZizodPlayerDto& player, int capacity) {
    for (const auto& [name, counter] : COUNTERS) facts[name] = std::to_string(player.*counter);
    facts["backpack room"] = std::to_string(capacity);
}

/// Looks don't count: the client keeps new ones in the wardrobe only.
void noteUnit(Facts& facts, const Ref<PackUnitDto>& unit) {
    if (as<PackRoleDto>(unit)) return;
    // Named by the stack's own id, so two stacks of the same thing stay two facts. Stack 17 with 3
    // pieces of thing 1001 becomes "stack 17" = "3 of 1001".
    facts["stack " + unit->packId] = std::to_string(unit->count) + " of " + std::to_string(unit->staticId);
}

// Heroes are named by their staticId, so the facts have room for one hero of a kind. Stars and
// quality are left out when the record has none, and a side that does have them then differs from
// "none".
void noteHero(Facts& facts, const PetDto& hero) {
    const std::string name = "hero " + std::to_string(hero.staticId);
    facts[name + " level"] = std::to_string(hero.grade) + " and " + std::to_string(hero.exp) + " experience";
    if (hero.star) facts[name + " stars"] = std::to_string(hero.star->star);
    for (const auto& piece : present(hero.equips))
        facts[name + " part " + std::to_string(piece->part)] =
            StringUtils::format("level {0} and {1} experience, quality {2}, {3} stars", piece->grade, piece->exp,
                                piece->quality, piece->factorLv);
    if (!hero.quality) return;
    // The reference stays valid while the runes are appended, as a std::map doesn't move its
    // values. With quality 2, a worn rune of grade 1 with 30 experience and then an empty slot,
    // the fact reads "2 with runes +1:30-". The order of the slots counts.
    std::string& quality = facts[name + " quality"] = std::to_string(hero.quality->quality) + " with runes ";
    for (const auto& slot : hero.quality->needRune)
        quality += isWorn(slot) ? StringUtils::format("+{0}:{1}", slot->rune->grade, slot->rune->exp) : "-";
}

/// A team of empty slots is as good as none.
void noteTeam(Facts& facts, int index, const std::vector<std::string>& slots) {
    // Leaves out "0" and empty text, the two ways of writing an empty slot. Team 1 with the slots
    // "0", "2001", "" gives the single fact "team 1 slot 1" = "2001".
    for (size_t slot = 0; slot < slots.size(); ++slot)
        if (slots[slot] != "0" && !slots[slot].empty())
            facts["team " + std::to_string(index) + " slot " + std::to_string(slot)] = slots[slot];
}

void noteSoul(Facts& facts, const Ref<GodSoulInfoDto>& soul) {
    if (!soul) return;
    facts["god soul"] = StringUtils::format("level {0} with {1}, {2}, {3}, {4}", soul->soulLv, soul->exp1, soul->exp2,
                                            soul->exp3, soul->exp4);
    facts["worn look"] = std::to_string(soul->inFashionId);
}

void noteGuild(Facts& facts, const std::string& id) {
    // No guild may be written as empty text or as "0". Neither leaves a fact, so the two spellings
    // agree.
    if (!id.empty() && id != "0") facts["guild"] = id;
}

// Compares the number of attachments and not what they are.
void noteLetter(Facts& facts, const MailDto& letter) {
    facts["letter " + letter.id] = "with " + std::to_string(letter.attachments.size()) + " things";
}

std::string nameOfStage(int id) { return "stage " + std::to_string(id); }

/// An area's stages are those that the world has, in whatever order.
void noteCampaign(Facts& facts) {
    // Takes the stage ids from the practice world and looks each one up in the client's data. A
    // stage that the client doesn't know or hasn't passed leaves no fact, and shows up as "none"
    // if the gateway has stars for it.
    for (const char* map : {"main", "elite", "equip"})
        for (const Value& row : practice::World::get()["stages"][map].items())
            if (const auto stage = InstanceData::getInstanceById(row["id"].whole()); stage && stage->pass)
                facts[nameOfStage(stage->id)] = std::to_string(stage->star) + " stars";
    facts["attempts at equipment stages"] = std::to_string(InstanceData::equipAttemptsLeft());
}

// Reads the holders as they are and asks the gateway for nothing. A player must be signed in,
// because his record is used without a check.
Facts clientsFacts() {
    Facts facts;
    notePlayer(facts, *PlayerInfo::playerDto(), BackPackDataModel::capacity());
    for (const auto& [packId, unit] : BackPackDataModel::packDic()) noteUnit(facts, unit);
    for (const auto& hero : PetTeamData::AllPetsList()) noteHero(facts, *hero);
    noteSoul(facts, ShenmoDataModel::GodSoulInfo());
    // Without a guild in the guild's holder, the id in the player's own record is used.
    noteGuild(facts, SociatyData::mySociaty() ? SociatyData::mySociaty()->id : PlayerInfo::playerDto()->sociatyId);
    for (const auto& letter : MailDataManager::mails()) noteLetter(facts, *letter);
    noteCampaign(facts);
    for (const auto& team : PetTeamData::teamList()) {
        std::vector<std::string> slots;
        // An empty place is written as "0" so that the heroes after it keep their slot numbers.
        for (const auto& hero : team->teamMemberDtos) slots.push_back(hero ? hero->uniqueId : "0");
        noteTeam(facts, team->teamIndex, slots);
    }
    return facts;
}

// The counterpart of clientsFacts(). A fact noted on one side has to be noted on the other under
// the same name, or it is reported in every comparison.
Facts gatewaysFacts(practice::Visit& player) {
    const practice::Account& account = player.account();
    Facts facts;
    notePlayer(facts, *account.player, account.capacity);
    for (const auto& unit : account.packs) noteUnit(facts, unit);
    for (const auto& hero : account.pets) noteHero(facts, *hero);
    noteSoul(facts, account.soul);
    noteGuild(facts, account.player->sociatyId);
    // Until he opens his mailbox he needn't know of all that it holds.
    for (const auto& letter : account.mails)
        if (firstWith(MailDataManager::mails(), &MailDto::id, letter->id)) noteLetter(facts, *letter);
    for (const auto& [id, stars] : account.stages.members())
        facts[nameOfStage(toWhole(id))] = std::to_string(stars.whole()) + " stars";
    // The client keeps one number for all equipment stages, so the first stage of that map stands
    // for them all. The map must have a stage, and attemptsLeft() must give a number for it, since
    // the result is dereferenced unchecked.
    const int anyEquipmentStage = practice::World::get()["stages"]["equip"][0]["id"].whole();
    facts["attempts at equipment stages"] =
        std::to_string(*practice::attemptsLeft(player, *practice::stageOf(anyEquipmentStage)));
    // A team's place in the account serves as its index and has to match the client's teamIndex.
    // The slots are one text with commas: "0,0,0,0,0" is a team of five empty ones.
    for (int index = 0; index < std::ssize(account.teams); ++index)
        noteTeam(facts, index, split(account.teams[index], ','));
    return facts;
}

} // namespace

std::vector<std::string> disagreementsWith(practice::Visit& player) {
    Facts client = clientsFacts(), gateway = gatewaysFacts(player);
    // emplace() leaves existing values alone, so "none" is added just for names that the gateway
    // lacks. From here on its map holds the names of both sides, and one loop over it finds every
    // difference.
    for (const auto& [name, value] : client) gateway.emplace(name, "none");
    std::vector<std::string> lines;
    for (const auto& [name, truth] : gateway) {
        // Gives the client's value, or "none" if it had no such fact. Gold of 90 against 100
        // becomes "gold: the client has 90, the gateway 100".
        const std::string& believed = client.emplace(name, "none").first->second;
        if (believed != truth) lines.push_back(name + ": the client has " + believed + ", the gateway " + truth);
    }
    return lines;
}

void expectAgreement(GatewayFixture& server, const std::string& name) {
    constexpr size_t MOST_LINES = 15;
    server.settle();
    // The account has to be signed in under that name, as the visit is dereferenced at once.
    auto lines = disagreementsWith(*server.gateway.realm().signedInAs(name));
    // The attempts are checked when the facts agree. Otherwise the differences are reported alone,
    // sorted by name and cut to 15 lines.
    if (lines.empty()) return expectTrueAttempts(server, name);
    if (lines.size() > MOST_LINES) lines.resize(MOST_LINES);
    ADD_FAILURE() << "The holders disagree with the gateway:\n" << join(lines, "\n");
}

} // namespace zizod
