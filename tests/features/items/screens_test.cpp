/*
 * Gives the windows of the bag and the equipment scene to a RandomPlayer, in the states that look
 * different: for a new player, with locked sources, while feeding, at a cap or at the highest
 * star. Arguments are looked up in the player's own data where possible, and crownJewelry() brings
 * the account into a state that the ready accounts are not relied on to have.
 */
#include "features/random_player.h"

#include "features/items/bag/change_name_win.h"
#include "features/items/bag/item_com_from_win.h"
#include "features/items/bag/pack_list_win.h"
#include "features/items/bag/rune_together_win.h"
#include "features/items/bag/sell_win.h"
#include "features/items/bag/use_more_item_win.h"
#include "features/items/bag/zizod_pack_item_info_win.h"
#include "features/items/bag_fixture.h"
#include "features/items/equipment/equip_comper_win.h"
#include "features/items/equipment/equip_scene.h"
#include "game/data/pet_team_data.h"
#include "practice/hero_numbers.h"

namespace zizod {
namespace {

/// The random player may have used the stack up.
Ref<PackUnitDto> heldOrNot(int staticId) { return stackOf(staticId) ? stackOf(staticId) : unitOf(staticId); }

constexpr int BADGES = 12;
constexpr auto STARS = EquipScene::Tab::stars;

// Needs the hero among the player's own and a piece in that slot.
Ref<EquipDto> jewelryOf(int heroId) { return PetTeamData::getPetByStaticId(heroId)->equips[Veteran::JEWELRY]; }

/// The leader's jewelry at its cap and its highest star, and no badges to advance it.
void crownJewelry(PlayerFixture& game) {
    game.prepare([](auto& visit) {
        EquipDto& piece = *practice::ownHero(visit, Veteran::LEADER)->equips[Veteran::JEWELRY];
        // Both values are copied from the piece's own limits, so the state holds whatever those
        // limits are.
        piece.grade = piece.gradeLimit;
        piece.factorLv = piece.maxFactorLv;
        // Pays exactly what is owned, which leaves none whatever the account started with.
        visit.pay(BADGES, visit.owned(BADGES));
    });
}

// RuneTogetherWin is listed once for a hero's slot 5 and once without a hero, where the slot is
// -1. The entries with crownJewelry(game) change the account first and open the scene afterwards,
// so it is built from the changed piece.
const ScreenTable screens = {
    WINDOW(PackListWin),
    WINDOW(PackListWin).named("NewPlayer").playedBy("ann"),
    WINDOW(ZizodPackItemInfoWin, heldOrNot(31006), true),
    WINDOW(ZizodPackItemInfoWin, unitOf(50906), false).named("Rune"),
    WINDOW(SellWin, heldOrNot(40014)),
    WINDOW(UseMoreItemWin, heldOrNot(43001)),
    WINDOW(ChangeNameWin, heldOrNot(40015)),
    WINDOW(ItemComFromWin, unitOf(31040)),
    WINDOW(ItemComFromWin, unitOf(40014)).named("Locked").playedBy("ann"),
    WINDOW(RuneTogetherWin, unitOf<PackRuneDto>(50906), firstHero(), 5),
    WINDOW(RuneTogetherWin, unitOf<PackRuneDto>(50101), nullptr, -1).named("Sources"),
    WINDOW(EquipScene),
    WINDOW(EquipScene).named("NewPlayer").playedBy("ann"),
    WINDOW(EquipScene, Veteran::LEADER, Veteran::JEWELRY).named("Feeding"),
    WINDOW(EquipScene, Veteran::AT_THE_CAP, Veteran::WEAPON).named("Quality"),
    SCREEN(EquipScene, crownJewelry(game), openWindow<EquipScene>(Veteran::LEADER, Veteran::JEWELRY))
        .named("SpecialQuality"),
    WINDOW(EquipScene, Veteran::LEADER, Veteran::JEWELRY, STARS).named("Stars"),
    SCREEN(EquipScene, crownJewelry(game), openWindow<EquipScene>(Veteran::LEADER, Veteran::JEWELRY, STARS))
        .named("HighestStar"),
    WINDOW(EquipComperWin, jewelryOf(Veteran::AT_THE_CAP), jewelryOf(Veteran::LEADER)),
};
// Must follow screens, since it takes the table while both are being initialised.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
