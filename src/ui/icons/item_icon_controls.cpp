/*
 * Draws items, runes, skills, achievements and equipment into the parts of an icon. Each `data`
 * casts the record to its class and returns early if that fails, which leaves the last drawing as
 * it was; otherwise it sets what applies of title, number, frame and picture. The control of
 * counted items can also put a coin in place of the picture, and then has to keep frame, ground
 * and count in step with it.
 */
#include "ui/icons/item_icon_controls.h"

#include "messages/achievement.h"
#include "messages/card.h"
#include "messages/equip.h"
#include "messages/pet.h"
#include "rules/items.h"
#include "shell/gettext.h"
#include "shell/records/passive_dto_vo.h"
#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

constexpr int FIRST_CURRENCY_PICTURE = 40001, LAST_CURRENCY_PICTURE = 40007;

/// The picture of a currency; none for any other picture number.
Ref<DisplayObject> coinOf(int icon) {
    if (icon < FIRST_CURRENCY_PICTURE || icon > LAST_CURRENCY_PICTURE) return {};
    const auto coins = as<DisplayGroup>(CommonUIs::createUI("common.MoneyIcon"));
    // The sets count from 0, so picture 40001 selects set 0 and 40007 set 6.
    if (coins) coins->select(icon - FIRST_CURRENCY_PICTURE);
    return coins;
}

/// Frames count from 1; 0 shows none.
void showFrame(const IconParts& parts, int frame) { parts.type->select(std::max(frame, 0) - 1); }

} // namespace

ZizodPackItemControl::ZizodPackItemControl(const Ref<DisplayObject>& view, bool moneyForm)
    : IconControl(view), moneyForm_(moneyForm) {}

void ZizodPackItemControl::data(const Ref<Counted>& record) {
    const auto unit = as<ZizodPackItemDto>(record);
    if (!unit) return;
    // A unit without its item is drawn as a default item, so nothing of the former record stays
    // beside the new count.
    const Ref<ZizodItemDto> item = unit->item ? unit->item : make<ZizodItemDto>();
    title = item->name;
    count_ = unit->count;
    parts.splitMc->visible(isHeros(*item));
    parts.num->text("x" + std::to_string(count_));
    showFrame(parts, item->quality);
    // This goes before the picture: it empties the loader when a coin comes or goes, and it sets
    // `coin_`, which decides whether a picture is loaded at all.
    showCoin(moneyForm_ ? coinOf(item->icon) : nullptr);
    if (!coin_) showPicture(item->icon);
}

void ZizodPackItemControl::showCoin(Ref<DisplayObject> coin) {
    // With no coin before or now nothing is touched, so a frame or ground that a screen has hidden
    // stays hidden.
    if (!coin && !coin_) return;
    if (coin_) coin_->dispose();
    coin_ = std::move(coin);
    parts.icon->src(Ref<Texture>());
    parts.icon->add(coin_);
    if (coin_) centreAt(coin_, {parts.icon->width() / 2, parts.icon->height() / 2});
    parts.bg->visible(!coin_);
    parts.type->visible(!coin_);
    // When a coin gives way to an ordinary item, the count comes back only if it wasn't hidden by
    // `hideNum`.
    parts.num->visible(!coin_ && counted_);
}

void ZizodPackItemControl::hideNum() {
    counted_ = false;
    parts.num->visible(false);
}

void ZizodPackItemControl::showNum() {
    // The wish is kept even while a coin is shown, and takes effect with the next record that has
    // none.
    counted_ = true;
    parts.num->visible(!coin_);
}

void RuneIconControl::data(const Ref<Counted>& record) {
    const auto unit = as<PackRuneDto>(record);
    if (!unit) return;
    const Ref<RuneDto> rune = unit->rune ? unit->rune : make<RuneDto>();
    title = rune->name;
    grade_ = rune->grade;
    parts.num->text("x" + std::to_string(unit->count));
    showFrame(parts, rune->quality);
    showPicture(rune->icon);
}

void ItemIconControl::data(const Ref<Counted>& record) {
    const auto item = as<ZizodItemDto>(record);
    if (!item) return;
    title = item->name;
    showFrame(parts, item->quality);
    showPicture(item->icon);
}

void SkillIconControl::data(const Ref<Counted>& record) {
    const auto learned = as<PetSkillDto>(record);
    // A learned skill wraps the skill proper; if the wrapper is empty, the record is passed over
    // like one of another class.
    const auto skill = learned ? learned->skill : as<SkillDto>(record);
    if (!skill) return;
    title = skill->name;
    parts.num->text(gettext("LV.") + std::to_string(skill->grade));
    showPicture(skill->icon);
}

void PassiveIconControl::data(const Ref<Counted>& record) {
    if (const auto passive = as<PassiveDtoVo>(record)) showPicture(passive->icon);
}

void ExperienceIconControl::data(const Ref<Counted>& record) {
    const auto achievement = as<ExperienceDto>(record);
    if (!achievement) return;
    showFrame(parts, achievement->frameIcon);
    showPicture(achievement->icon);
}

void EquipControl::data(const Ref<Counted>& record) {
    const auto equipment = as<EquipDto>(record);
    if (!equipment) return;
    title = equipment->name;
    // This skips `showFrame`, as these qualities count from 0: quality 2 selects 2 here, where
    // `showFrame` would select 1.
    parts.type->select(equipment->quality);
    showPicture(equipment->icon);
}

} // namespace zizod
