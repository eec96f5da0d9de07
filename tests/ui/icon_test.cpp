/*
 * Hands records of many classes to showIcon and PackIconPanel and checks the picture, frame and
 * number that appear, then turns to rows of icons, a member's badge and a player's head. The
 * helpers make records with just the fields that a test needs, and IconParts opens a view's pieces
 * for the checks. Several tests show one record after another in the same place, because reuse or
 * replacement of the former view is what they check.
 */
#include "controls/scroll_box.h"
#include "display/quad.h"
#include "messages/achievement.h"
#include "messages/battle.h"
#include "messages/equip.h"
#include "shell/assets.h"
#include "shell/records/passive_dto_vo.h"
#include "ui/icon.h"
#include "ui/icons/fashion_item.h"
#include "ui/icons/hero_icon_controls.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/icons/zizod_icon_win_manager.h"
#include "ui/screen_fixture.h"

namespace zizod {
namespace {

constexpr int HERO = 11001, POTION = 43004, GEM = 40002;

template<class Shown, class Fill> Ref<Shown> filled(const Fill& fill) {
    const auto made = make<Shown>();
    fill(*made);
    return made;
}

Ref<ZizodPackItemDto> items(int icon, int count) {
    return filled<ZizodPackItemDto>([&](auto& it) { it.item = pictured(icon, 2), it.count = count; });
}

// A quality of 0 leaves the quality record out altogether, which is a case of its own: such a hero
// gets frame 2 below, while one of quality 1 gets frame 0.
Ref<PetDto> hero(int quality = 0) {
    return filled<PetDto>([&](auto& it) {
        it.icon = HERO, it.grade = 30, it.score = 2;
        if (quality) it.quality = filled<PetQualityDto>([&](auto& step) { step.quality = quality; });
    });
}

class IconTest : public ScreenFixture {
public:
    Ref<Container> holder = show<Container>();
};

TEST_F(IconTest, EachKindOfRecordGetsItsPictureFrameAndNumber) {
    const auto skill = filled<SkillDto>([](auto& it) { it.icon = 60011, it.grade = 7; });
    const auto rune = filled<RuneDto>([](auto& it) { it.icon = 50101, it.quality = 4; });
    // The frame doesn't follow from the quality by one rule. An item pictured with 5 gets frame 4
    // and a rune of 4 gets frame 3, one less, but an equip of 2 gets frame 2 and a hero of 12 gets
    // frame 8. A battle unit has no frame, hence -1.
    const struct {
        Ref<Counted> record;
        int picture, frame;
        const char* number;
    } cases[] = {
        {hero(12), HERO, 8, "LV.30"},
        {hero(), HERO, 2, "LV.30"},
        {filled<BattleMemberUnitDto>([](auto& it) { it.icon = HERO, it.grade = 9; }), HERO, -1, "LV.9"},
        {filled<LineupPetVO>([](auto& it) { it.pet = hero(1); }), HERO, 0, "LV.30"},
        {items(POTION, 12), POTION, 1, "x12"},
        {pictured(POTION, 5), POTION, 4, ""},
        {filled<PackRuneDto>([&](auto& it) { it.rune = rune, it.count = 3; }), 50101, 3, "x3"},
        {filled<EquipDto>([](auto& it) { it.icon = 51001, it.quality = 2; }), 51001, 2, ""},
        {skill, 60011, 0, "LV.7"},
        {filled<PetSkillDto>([&](auto& it) { it.skill = skill; }), 60011, 0, "LV.7"},
        {PassiveDtoVo::getPassiveDtoById(1), 70027, 0, ""},
        {filled<ExperienceDto>([](auto& it) { it.icon = 80101, it.frameIcon = 3; }), 80101, 2, ""},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        // The cases share one holder, so the count of 1 at the end shows that an icon replaces the
        // one before it. A hidden number counts as empty text.
        const IconParts parts(showIcon(holder, one.record, {.number = true})->ui());
        ASSERT_TRUE(parts.icon->texture());
        EXPECT_EQ(parts.icon->texture(), Assets::getIconPath(one.picture));
        EXPECT_EQ(parts.type->currentIndex(), one.frame);
        EXPECT_EQ(parts.num->visible() ? parts.num->text() : "", one.number);
        EXPECT_EQ(holder->count(), 1);
    }
}

TEST_F(IconTest, UnlessToldOnlyAnItemShowsItsNumber) {
    const auto numbered = [&](Ref<Counted> record) { return IconParts(showIcon(holder, record)->ui()).num->visible(); };
    EXPECT_FALSE(numbered(hero()));
    EXPECT_TRUE(numbered(items(POTION, 2)));
    EXPECT_FALSE(numbered(make<PackRuneDto>()));
}

TEST_F(IconTest, TheSameClassIsRedrawnInPlaceAndAnotherGetsANewView) {
    const auto icon = make<PackIconPanel>();
    EXPECT_THROW(icon->setData(items(POTION, 1)), std::logic_error);
    icon->setDataWithLink(items(POTION, 1), PackIconPanel::ITEM_ICON_PANEL_LINK);
    const auto first = icon->ui();
    icon->setData(items(GEM, 5));
    EXPECT_EQ(icon->ui(), first);
    EXPECT_EQ(icon->control()->getNum(), 5);

    // A hero needs another view than an item, so the view in first is disposed, and parts kept
    // from it must not be used again.
    icon->setData(hero());
    EXPECT_TRUE(first->disposed());
    EXPECT_FALSE(IconParts(icon->ui()).num->visible());
    EXPECT_EQ(icon->width(), IconParts(icon->ui()).type->width());

    icon->setData(filled<StaticPlayerRole>([](auto& it) { it.icon = 11003; }));
    ASSERT_EQ(icon->count(), 1);
    EXPECT_TRUE(as<FashionItem>(icon->at(0)));
    EXPECT_GT(icon->width(), 100);
}

TEST_F(IconTest, RecordsWithHolesShowWhatTheyHave) {
    for (const Ref<Counted>& record : std::vector<Ref<Counted>>{
             make<ZizodPackItemDto>(), make<PackRuneDto>(), make<PetSkillDto>(), make<PetbookVO>(), make<LineupPetVO>(),
             make<PackRoleDto>(), make<PackUnitDto>(), nullptr}) {
        // A potion is drawn first, so that a picture left over from it would betray a record that
        // doesn't clear the icon.
        showIcon(holder, items(POTION, 1));
        EXPECT_NE(IconParts(showIcon(holder, record)->ui()).icon->texture(), Assets::getIconPath(POTION));
    }
}

TEST_F(IconTest, TheMoneyFormComesAndGoesWithTheCurrency) {
    // These parts stay valid through the second showIcon, since both records are items and their
    // view is redrawn in place.
    const IconParts parts(showIcon(holder, items(GEM, 50), {.money = true})->ui());
    EXPECT_FALSE(parts.type->visible() || parts.bg->visible() || parts.num->visible() || parts.icon->texture());
    const auto coin = as<DisplayGroup>(parts.icon->children().back());
    EXPECT_EQ(coin->currentIndex(), 1);

    showIcon(holder, items(POTION, 2), {.money = true});
    EXPECT_TRUE(parts.type->visible() && parts.bg->visible() && parts.num->visible() && parts.icon->texture());
    EXPECT_TRUE(coin->disposed());
}

TEST_F(IconTest, AnEntryOfTheHeroBookIsLockedThenGreyThenOwned) {
    // The entry refers to its hero, so a change of limitPlayerGrade shows at the next setData: 999
    // locks it, and 0 leaves it grey until isHas(true).
    const auto entry = make<PetbookVO>(hero());
    entry->pet->limitPlayerGrade = 999;
    const auto icon = showIcon(holder, entry);
    const IconParts parts(icon->ui());
    ASSERT_TRUE(parts.icon->texture());
    EXPECT_EQ(parts.icon->texture(), Assets::getHeroIconPath(1));
    EXPECT_FALSE(parts.scoreMc->visible());

    entry->pet->limitPlayerGrade = 0;
    icon->setData(entry);
    EXPECT_EQ(parts.icon->texture(), Assets::getHeroIconPath(HERO, false, true));
    EXPECT_TRUE(parts.scoreMc->visible());
    as<NotHasPetIconControl>(icon->control())->isHas(true);
    EXPECT_EQ(parts.icon->texture(), Assets::getHeroIconPath(HERO));
}

TEST_F(IconTest, ARowScrollsWhenItIsLongerAndOnlyATapOpensTheInfo) {
    std::vector<int> opened;
    auto& opener = ZizodIconWinManager::instance().itemInfo;
    // The opener belongs to a manager that outlives the test; left in place, it would write to
    // opened after that has gone.
    scope.atEnd([&opener, former = opener] { opener = former; });
    opener = [&](Ref<PackUnitDto> unit, bool mine) {
        opened.push_back(mine ? -1 : unit->count);
        return nullptr;
    };
    const auto place = make<Quad>(300, 120);
    holder->add(place);
    showIcons(place, {items(POTION, 99)}, 10);
    showIcons(place, {items(POTION, 1), nullptr, items(POTION, 2), items(POTION, 3), items(POTION, 4)}, 10,
              {.info = true});
    ASSERT_EQ(holder->count(), 2);
    step();

    // The tap opens the item with count 2, the drag opens nothing but scrolls the row, and at 280
    // there is now the item with count 4.
    tapAt({170, 60});
    drag({280, 60}, {20, 60});
    pass(2);
    tapAt({280, 60});
    EXPECT_EQ(opened, (std::vector{2, 4}));
}

TEST_F(IconTest, AMembersBadgeIsPlacedOnceForItsOwner) {
    const auto player = filled<BattleMemberDto>([](auto& it) { it.zelt_vip_level = 3; });
    const auto name = make<Quad>(200, 30);
    holder->add(name);
    const auto badge = ZeltVipPanel::getSelf(*holder, name, player);
    const double aside = name->x();
    EXPECT_GT(aside, 0);
    // The owner is the same, so the badge is redrawn and the name isn't pushed aside a second
    // time.
    player->is_super_zelt_vip = true;
    EXPECT_EQ(ZeltVipPanel::getSelf(*holder, name, player), badge);
    EXPECT_EQ(badge->level->currentIndex(), 21);
    EXPECT_EQ(name->x(), aside);

    // With the cache emptied a new badge is made, and as no name is given it isn't placed
    // anywhere.
    ZeltVipPanel::disposeFormChace(*holder);
    const auto alone = ZeltVipPanel::getSelf(*holder, {}, player);
    EXPECT_NE(alone, badge);
    EXPECT_FALSE(alone->parent());
    player->zelt_vip_level = 0;
    EXPECT_FALSE(ZeltVipPanel::getSelf(*holder, {}, player));
}

TEST_F(IconTest, AHeadIsRebuiltOnlyWhenItChanges) {
    const auto panel = make<PlayerRolePanel>();
    const auto heads = as<Container>(panel->ui()->find("icon"));
    panel->data(11003);
    const auto first = heads->at(0);
    // A record with the icon of the head already shown changes nothing, while 7 gives no head and
    // leaves the place empty.
    panel->data(filled<StaticPlayerRole>([](auto& it) { it.icon = 11003; }));
    EXPECT_TRUE(first && heads->at(0) == first);
    panel->data(7);
    EXPECT_EQ(heads->count(), 0);
}

} // namespace
} // namespace zizod
