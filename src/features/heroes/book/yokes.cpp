/*
 * Builds a hero's page from top to bottom: the role goes into the view's own text field, then the
 * constructor appends one part for each bond, one for each combined skill and a last panel with
 * the hero's own skills. The free functions above it each make one such part, and append stacks
 * them by the page's present height.
 */
#include "features/heroes/book/yokes.h"

#include "display/ui_text_field.h"
#include "features/common/skill_icon.h"
#include "features/heroes/book/book_entries.h"
#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/records/passive_dto_vo.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

void describe(auto& item, const std::string& title, const std::string& description) {
    item.title->isHtmlText(true);
    item.title->text(title);
    item.decTxt->isHtmlText(true);
    item.decTxt->text(description);
}

Ref<DisplayObject> bondItem(const YokesVO& bond) {
    const auto item = make<UI10081_L_item_YokesItem>();
    describe(*item, bond.title, bond.dec);
    showEntryIcons(*item->petList, bond.heroList);
    return item;
}

Ref<DisplayObject> combinedSkillItem(const CombineVO& skill) {
    const auto item = make<UI10081_L_item_SkillTogetItem>();
    describe(*item, skill.name, skill.dec);
    const BookEntries heroes = present(skill.petList);
    if (!heroes.empty()) item->iconpoint->add(entryIcon(heroes.front()));
    // The first hero stands alone, and each later one brings the sign before him: "+" at odd
    // places, the word for "or" at even ones. Three heroes A, B, C read "A + B or C".
    for (size_t i = 1; i < heroes.size(); ++i) {
        const auto partner = make<UI10081_L_icon_SkillTogetIcon>();
        partner->label->text(i % 2 ? "+" : gettext("或"));
        partner->point->add(entryIcon(heroes[i]));
        // The width must be read before the partner is added, so that he starts where the row ends
        // so far.
        partner->x(item->iconpoint->width());
        item->iconpoint->add(partner);
    }
    return item;
}

Ref<DisplayObject> skillRow(const Ref<DisplayObject>& icon, const std::string& name, const std::string& words) {
    const auto row = make<UI10081_L_item_SkillItemYokes>();
    row->icon->add(icon);
    row->nameTxt->text(name);
    row->openTxt->isHtmlText(true);
    row->openTxt->text(words);
    return row;
}

// The result has at least two rows, active and passive, even when the hero lacks such a skill; the
// name is then blank. skillPanel relies on this when it measures the first row.
std::vector<Ref<DisplayObject>> skillRows(const Ref<PetDto>& hero) {
    const auto passive = PassiveDtoVo::getPassiveDtoById(hero->passiveSkillType);
    std::vector rows = {
        skillRow(getHeroIntrinsicSkillIcon(hero), hero->activeSkill ? hero->activeSkill->name : "",
                 gettext("主动触发，消耗{0}能量值", hero->activeSkillPower)),
        skillRow(getHeroIntrinsicSkillIcon(hero, false), passive ? passive->name : "", hero->passiveSkillDesc)};
    for (const auto& skill : present(hero->skills))
        rows.push_back(skillRow(getHandSkillIcon(skill), skill->skill ? skill->skill->name : "",
                                gettext("触发：") + PetUtil::getModelNames(skill->skillTypes)));
    return rows;
}

Ref<DisplayObject> skillPanel(const Ref<PetDto>& hero) {
    constexpr int columns = 2;
    const double gap = design(14);
    const auto rows = skillRows(hero);
    // Rounds up, so that an odd row gets its own line: five rows in two columns give (5 + 1) / 2 =
    // 3 lines.
    const int lines = (int(rows.size()) + columns - 1) / columns;

    const auto panel = make<UI10081_L_item_SKillPanel>();
    panel->petList->flow({.kind = Flow::tiles, .lines = columns, .gapX = gap, .gapY = gap});
    panel->petList->draggable(false);
    panel->petList->height(lines * (rows.front()->height() + gap));
    // The callback keeps its own copy of the rows, since the list may ask for them after this
    // function has returned.
    panel->petList->rows(int(rows.size()), [rows](int index) { return rows[index]; });
    return panel;
}

} // namespace

Yokes::Yokes(const Ref<PetDto>& hero) {
    pointTxt->text(hero->position);
    for (const auto& bond : PetUtil::getAboutTogether(*hero)) append(bondItem(bond));
    for (const auto& skill : PetUtil::getCombineList(*hero)) append(combinedSkillItem(skill));
    append(skillPanel(hero));
}

// The position is taken before adding, as the part would otherwise count towards the height it is
// placed by.
void Yokes::append(const Ref<DisplayObject>& part) {
    part->y(height());
    add(part);
}

} // namespace zizod
