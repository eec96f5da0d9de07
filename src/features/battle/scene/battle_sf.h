#pragma once

#include "messages/card.h"

#include <array>

namespace zizod {

/// The two sides of a battle. `my` is always the player's, drawn at the bottom.
enum class Who { my, anti };
constexpr Who otherThan(Who who) { return who == Who::my ? Who::anti : Who::my; }

/// Where a card lies: on one of the table's 25 cells, or in one of the 4 slots of a hand.
enum class CardKind { table, my, anti };
constexpr CardKind handOf(Who who) { return who == Who::my ? CardKind::my : CardKind::anti; }

/// The mark on a card or hero while a skill lets the player choose. Heroes have only the first two.
enum class HandleStyle { none = -1, pickable, picked, pickedSecond, pickedEnemy };

/// A move that can be made.
struct PairLineData {
    int type = 0;                  ///< The hand that it makes.
    std::array<int, 4> posIndex{}; ///< Two hand slots, then two table cells.
};

/// The seconds from which every schedule of a battle is built, and the names of its effects.
namespace BattleSF {

constexpr double SHOW_FIGHT_TIMER = 1.2, SHOW_BOSS_ROUND_TIMER = 1.1, SHOW_ROUND_TIMER = 1.1;
constexpr double SHOW_KO_TIMER = 0.6, SHOW_DIE_TIMER = 1.5;

/// Dealing and sweeping: from one card's start to the next one's, a card's slide, and the pauses after a deal.
constexpr double ZIZOD_MOVE_TIMER = 0.02, ZIZOD_APPEAR_TIMER = 0.4, ZIZOD_DISAPPEAR_TIMER = 0.4;
constexpr double GET_TABLE_ZIZOD_WAIT_TIMER = 0.1, GET_HANDLE_ZIZOD_WAIT_TIMER = 0.1;
/// Where cards come from and go to, in design units beyond the stage's right and left edge.
constexpr double ZIZOD_APPEAR_POSX = 100, ZIZOD_DISAPPEAR_POSX = -100;

/// Placing a card: its flight, its rest above the cell and its drop; and the pause after both cards.
constexpr double PUT_CARD_TIMER = 0.5, DROP_ZIZOD_DELAY = 0.167, DROP_ZIZOD = 0.1, PUT_ZIZOD_WAIT_TIMER = 0.2;

/// A scoring line: from its cards' flash to its banner; then the player's banner against the server, and any other.
constexpr double MODEL_HIGH_RANK_GAP_TIMER = 0.2, MODEL_TYPE_TIMER = 0.4, MODEL_TYPE_GAP_TIMER = 0.2;
constexpr double ATTACK_ALL_END_WAIT_TIMER = 0.5, COMPOSE_SKILL_TIMER = 1.5;

/// Templates are one of these and a hero's `attackType`, or a skill's `resId`.
constexpr auto ATTACK_ACTION = "Attack.Action", ATTACK_BULLET = "Attack.Bullet", ATTACK_HURT = "Attack.Hurt";
constexpr auto ATTACK_ACTIONED_SHOW = "Attack.Actioned.Show";
constexpr auto SKILL_ACTION = "Skill.Action", SKILL_BULLET = "Skill.Bullet", SKILL_HURT = "Skill.Hurt";
constexpr auto SKILL_ACTIONED_SHOW = "Skill.Actioned.Show", SKILL_PLAY_BUFF = "Skill.PlayBuff";
constexpr auto PET_STATUS_BASE = "Skill.PetStatusBase", PET_STATUS_TOP = "Skill.PetStatusTop";
constexpr auto HAND_STATUS_BASE = "Skill.HandStatusBase", HAND_STATUS_TOP = "Skill.HandStatusTop";
constexpr auto HAND_BUFF = "Skill.HandBuff";
/// These and a `HandleStyle`.
constexpr auto ZIZOD_HANDLESTYLE = "Zizod.HandleStyle", PET_HANDLESTYLE = "Pet.HandleStyle";

/// Frame events of an action, of a projectile and of a hit.
constexpr auto ACTIONED_SHOW = "ACTIONED_SHOW", BULLET_LAUNCH = "BULLET_LAUNCH";
constexpr auto BULLET_CONFIG = "BULLET_CONFIG";
constexpr auto PLAY_BUFF = "PLAY_BUFF", NEXT_ACTION = "NEXT_ACTION";

/// The name of a template or sound of a family.
inline std::string numbered(const char* family, int number) { return family + std::to_string(number); }

Ref<ZizodDto> getZizodDto(int suit, int rank, bool tempJoker = false);
/// Whether both are the same card, or both are missing.
bool ZizodDtoContrast(const Ref<ZizodDto>& one, const Ref<ZizodDto>& other);
std::string getZizodName(int suit, int rank);
/// The name of a hand type; empty for none.
std::string getModelName(int handType);

} // namespace BattleSF

} // namespace zizod
