/*
 * Shows the game's icons on one scrolling page, using sample records made on the spot instead of
 * ones from a server. Small makers fill in just a few fields of each record, and IconPage sets the
 * records out in lines, with showIcon drawing each. iconPage first fits the scroll box to the
 * gallery and then adds line after line, ending with a row of rewards that can be dragged.
 */
#include "icon_page.h"

#include "parts.h"

#include "controls/scroll_box.h"
#include "display/quad.h"
#include "display/stage.h"
#include "messages/achievement.h"
#include "messages/battle.h"
#include "messages/equip.h"
#include "shell/records/passive_dto_vo.h"
#include "ui/icon.h"
#include "ui/icons/fashion_item.h"
#include "ui/icons/hero_icon_controls.h"

namespace zizod {
namespace {

// MARGIN is the space left and right of a line, PITCH the step from one icon to the next, and LINE
// the step from one heading to the next.
constexpr double MARGIN = 24, PITCH = 113, LINE = 148;

// Makes a record and lets the caller fill it in, so that a whole record can be written as one
// expression inside a list. Shown has to be named; Fill is deduced, and a lambda that takes auto&
// gets the record's own type.
template<class Shown, class Fill> Ref<Shown> record(const Fill& fill) {
    const auto made = make<Shown>();
    fill(*made);
    return made;
}

// Score and grade follow from the quality, so that icons of different quality also differ in their
// numbers: quality 4 gives score 4 and grade 48.
Ref<PetDto> hero(int icon, int quality, int unlockLevel = 0) {
    return record<PetDto>([&](PetDto& it) {
        it.icon = icon;
        it.quality = record<PetQualityDto>([&](auto& step) { step.quality = quality; });
        it.score = quality;
        it.grade = 12 * quality;
        it.limitPlayerGrade = unlockLevel;
    });
}

Ref<ZizodPackItemDto> items(int icon, int quality, int count, const char* sundry = "") {
    return record<ZizodPackItemDto>([&](auto& it) {
        it.item = pictured(icon, quality);
        it.item->sundry = sundry;
        it.count = count;
    });
}

Ref<PetbookVO> bookEntry(Ref<PetDto> pet, bool owned) {
    const auto entry = make<PetbookVO>(pet);
    entry->isHave = owned;
    return entry;
}

Ref<SkillDto> skill(int icon, int grade) {
    // std::tie binds both fields, and the pair then assigns them in one statement. The makers
    // below use the same form.
    return record<SkillDto>([&](auto& it) { std::tie(it.icon, it.grade) = std::pair(icon, grade); });
}

Ref<EquipDto> equipment(int icon, int quality) {
    return record<EquipDto>([&](auto& it) { std::tie(it.icon, it.quality) = std::pair(icon, quality); });
}

Ref<ExperienceDto> achievement(int icon, int frame) {
    return record<ExperienceDto>([&](auto& it) { std::tie(it.icon, it.frameIcon) = std::pair(icon, frame); });
}

Ref<StaticPlayerRole> role(int icon) {
    return record<StaticPlayerRole>([&](auto& it) { it.icon = icon; });
}

Ref<BattleMemberUnitDto> fighter(int icon) {
    return record<BattleMemberUnitDto>([&](auto& it) {
        it.icon = icon;
        it.quality = it.score = 4;
        it.grade = 45;
    });
}

Ref<PackRuneDto> rune(int icon, int quality) {
    return record<PackRuneDto>([&](auto& it) {
        it.rune = record<RuneDto>([&](auto& kind) { std::tie(kind.icon, kind.quality) = std::pair(icon, quality); });
        it.count = 2;
    });
}

/// Lines of icons, each under its heading.
class IconPage : public ScrollBox {
public:
    // Records of different types can share a line, because the list holds them by their common
    // base Counted.
    void line(const std::string& heading, const std::vector<Ref<Counted>>& records, const IconStyle& style = {}) {
        const auto place = nextLine(heading);
        for (const auto& one : records) {
            const auto holder = make<Container>();
            // Each icon is drawn in a holder of its own. The position comes from the count before
            // the holder is added, so they stand at 0, 113, 226 and so on.
            holder->x(place->count() * PITCH);
            showIcon(holder, one, style);
            place->add(holder);
        }
    }

    // Starts a line and returns its empty row for the caller to fill, which is how the rewards at
    // the end get in without going through line.
    Ref<UISprite> nextLine(const std::string& heading) {
        const auto words =
            make<UITextField>(width() - 2 * MARGIN, 34, heading, TextFormat{.size = 20, .colour = 0xc9b6f2});
        const auto place = make<UISprite>();
        words->place(MARGIN, lines_++ * LINE);
        // The row hangs from the heading's lower edge, so the heading must be placed before its
        // bounds are read. Headings are 34 high and 148 apart, which leaves 114 for the icons.
        place->place(MARGIN, words->bounds().bottom());
        content().add(words);
        content().add(place);
        return place;
    }

private:
    int lines_ = 0;
};

} // namespace

Ref<DisplayObject> iconPage() {
    const auto page = make<IconPage>();
    // The page is laid out as wide as the stage and then scaled to the gallery's width. Its height
    // is divided by the scale to make up for that: at 0.8, a height of 800 has to be 1000 inside.
    // Both come before the first line, since headings take their width from the page.
    page->scale(gallery::Page::WIDTH / Stage::get().width());
    page->size(Stage::get().width(), gallery::Page::HEIGHT / page->scaleY());
    page->line("各品质的英雄，战斗中的英雄",
               {hero(11001, 1), hero(11005, 2), hero(11010, 3), hero(11013, 4), hero(11026, 5), fighter(11012)});
    // The first three follow the heading's order: owned, not owned, and not unlocked, for which
    // the hero gets a level limit of 99.
    page->line("图鉴：已拥有、未拥有、未解锁；阵容；时装",
               {bookEntry(hero(11002, 3), true), bookEntry(hero(11002, 3), false), bookEntry(hero(11003, 3, 99), false),
                record<LineupPetVO>([](auto& it) { it.pet = hero(11004, 4); }), role(10002),
                record<PackRoleDto>([](auto& it) { it.role = role(11003); })},
               {.number = false});
    page->line("各品质的道具，英雄碎片",
               {items(43004, 1, 3), items(40011, 2, 20), items(42001, 3, 150), items(40002, 4, 8800),
                items(40059, 5, 1), items(11001, 4, 30, "1:11001")},
               {.info = true});
    page->line("货币",
               {items(40001, 1, 1), items(40002, 1, 1), items(40003, 1, 1), items(40004, 1, 1), items(40006, 1, 1),
                items(40007, 1, 1)},
               {.money = true});
    page->line("符文、道具、装备", {rune(50101, 2), rune(50503, 4), pictured(40060, 3), equipment(51001, 0),
                                    equipment(51002, 2), equipment(51005, 5)});
    page->line("技能、被动技能、成就",
               {skill(60011, 1), record<PetSkillDto>([](auto& it) { it.skill = skill(60031, 24); }),
                PassiveDtoVo::getPassiveDtoById(1), achievement(80101, 1), achievement(80110, 2),
                achievement(80120, 3)});

    const auto place = page->nextLine("可以拖动的一排奖励");
    // The strip is added before the icons so that it lies behind them.
    place->add(make<Quad>(page->width() - 2 * MARGIN, 107, 0x20163c));
    std::vector<Ref<PackUnitDto>> rewards;
    // Qualities run from 1 to 5 and start again, so the sixth reward has quality 1, while the
    // counts rise from 5 to 60.
    for (int i = 0; i < 12; ++i) rewards.push_back(items(43006 + i, 1 + i % 5, 5 * (i + 1)));
    showIcons(place, rewards, 8, {.scale = 0.85});
    return page;
}

} // namespace zizod
