/*
 * Shows a record as an icon by way of a table that pairs record classes with a template and a
 * control. `setDataWithLink` builds the template, and `setData` makes the control and lets it
 * draw. A later record of the same table entry reuses both, while one of another entry clears the
 * panel and builds again. Fashions stand outside the table: they get a widget of their own and
 * leave `view_` empty.
 */
#include "ui/icons/pack_icon_panel.h"

#include "controls/tap.h"
#include "messages/achievement.h"
#include "messages/battle.h"
#include "messages/equip.h"
#include "messages/fashion.h"
#include "shell/records/passive_dto_vo.h"
#include "ui/builder/common_uis.h"
#include "ui/icons/fashion_item.h"
#include "ui/icons/hero_icon_controls.h"
#include "ui/icons/item_icon_controls.h"
#include "ui/icons/zizod_icon_win_manager.h"

namespace zizod {
namespace {

/// How records of one class are shown.
struct IconKind {
    bool (*fits)(const Counted& record);
    std::string_view skin;
    Ref<IUIControl> (*control)(const Ref<DisplayObject>& view);
};

// The lambdas capture nothing, so they turn into plain function pointers and the table can be a
// constant.
template<class Shown, class Drawer> constexpr IconKind kind(std::string_view skin) {
    return {[](const Counted& record) { return dynamic_cast<const Shown*>(&record) != nullptr; }, skin,
            [](const Ref<DisplayObject>& view) -> Ref<IUIControl> { return make<Drawer>(view); }};
}

constexpr std::string_view HERO = PackIconPanel::PET_ICON_PANEL_LINK, ITEM = "icon.ItemIcon";

// The first entry that fits wins, and `dynamic_cast` accepts derived classes too, so a class
// derived from another one in this table must stand before it.
constexpr IconKind kinds[] = {
    kind<PetDto, PetIconControl>(HERO),
    kind<BattleMemberUnitDto, BattleUnitIconControl>(HERO),
    kind<PetbookVO, NotHasPetIconControl>(HERO),
    kind<LineupPetVO, LineupPetVOControl>(HERO),
    kind<ZizodItemDto, ItemIconControl>(ITEM),
    kind<ZizodPackItemDto, ZizodPackItemControl>(ITEM),
    kind<PackRuneDto, RuneIconControl>(ITEM),
    kind<PetSkillDto, SkillIconControl>(ITEM),
    kind<SkillDto, SkillIconControl>(ITEM),
    kind<PassiveDtoVo, PassiveIconControl>(ITEM),
    kind<EquipDto, EquipControl>("icon.EquipIcon"),
    kind<ExperienceDto, ExperienceIconControl>("ExperienceIconPanelLink"),
};

const IconKind* kindOf(const Counted* record) {
    for (const IconKind& one : kinds)
        if (record && one.fits(*record)) return &one;
    return nullptr;
}

Ref<StaticPlayerRole> fashionOf(const Ref<Counted>& record) {
    const auto owned = as<PackRoleDto>(record);
    return owned ? owned->role : as<StaticPlayerRole>(record);
}

/// Some templates hold the icon proper as a part named "icon".
Ref<DisplayObject> viewIn(const Ref<DisplayObject>& built) {
    const auto holder = as<UISprite>(built);
    const auto part = holder ? holder->find("icon") : nullptr;
    // An image loader of that name is just the picture inside the icon, so then the whole template
    // is the view.
    return part && !as<ZizodImageLoader>(part) ? part : built;
}

} // namespace

void PackIconPanel::setDataWithLink(Ref<Counted> record, const std::string& skinLink, const std::string& heroSkinLink) {
    // The links count only when a view is built; with one in place they are ignored.
    if (view_) return setData(std::move(record));
    clear();
    record_ = record;
    // `view_` stays empty here, so the next call of this method clears the panel and builds anew,
    // even for another fashion.
    if (const auto role = fashionOf(record)) return add(built_ = make<FashionItem>(role));
    const IconKind* kind = kindOf(record.get());
    if (!kind) return;

    // Entries with the hero template listen to `heroSkinLink` and the others to `skinLink`; an
    // empty link means the entry's own template.
    const std::string& wanted = kind->skin == HERO ? heroSkinLink : skinLink;
    const std::string skin = wanted.empty() ? std::string(kind->skin) : wanted;
    built_ = CommonUIs::createUI(skin);
    if (!built_) return;
    // The frame is kept just for the standard hero template, and `ownBounds` measures by it. With
    // any other template the panel measures as a container does.
    if (skin == HERO) frame_ = IconParts(built_).type;
    setData(record, viewIn(built_));
    // Index 0 puts the icon beneath whatever a screen has already added to the panel.
    addAt(built_, 0);
}

void PackIconPanel::setData(Ref<Counted> record, Ref<DisplayObject> view) {
    if (!view && !view_) throw std::logic_error("刷新数据失败 ，ui尚未创建");
    // Two records are of one kind if they lead to the same table entry. Otherwise the old control
    // couldn't draw the new record, so view and control are made again from the class's own
    // template.
    if (!view && !isSameKind(record)) {
        clear();
        return setDataWithLink(std::move(record));
    }
    record_ = std::move(record);
    if (view) {
        view_ = std::move(view);
        // With nothing built, the view came from outside and isn't added here, so the panel's
        // touch setting has to be copied to it.
        if (!built_) view_->touchable(touchable());
        if (kindOf(record_.get())) control_ = controlFor(*record_);
    }
    control_->data(record_);
}

// The special controls are asked for before the table. The record must be of a class in the table,
// which `setData` checks first, since the entry is used without a test for null.
Ref<IUIControl> PackIconPanel::controlFor(const Counted& record) const {
    if (heroControl_ && dynamic_cast<const PetDto*>(&record)) return heroControl_(view_);
    if (moneyForm_ && dynamic_cast<const ZizodPackItemDto*>(&record)) return make<ZizodPackItemControl>(view_, true);
    return kindOf(&record)->control(view_);
}

bool PackIconPanel::isSameKind(const Ref<Counted>& record) const {
    return kindOf(record.get()) == kindOf(record_.get());
}

void PackIconPanel::clear() {
    for (const auto& shown : {view_, built_})
        if (shown) shown->dispose();
    record_ = nullptr;
    view_ = built_ = frame_ = nullptr;
    // An idle control takes the old one's place, so `control()` is never null and no control of a
    // disposed view is kept.
    control_ = make<IUIControl>();
}

// The parts are looked up afresh in the current view on each call, so they can't belong to a
// former one.
void PackIconPanel::hideImg() { IconParts(view_).icon->visible(false); }

void PackIconPanel::showImg(Ref<Texture> picture) {
    const IconParts parts(view_);
    parts.icon->visible(true);
    if (picture) parts.icon->src(std::move(picture));
}

void PackIconPanel::hideBg() { IconParts(view_).bg->visible(false); }

void PackIconPanel::isEnabled(bool on) {
    const IconParts parts(view_);
    parts.type->visible(on);
    parts.icon->visible(on);
    touchable(on);
    if (view_) view_->touchable(on);
}

void PackIconPanel::showInfo(bool on) {
    if (!on) return;
    // The record is read at the time of the tap, so a panel that has been given another record
    // opens the popup for that one. The false says that the unit isn't the player's own.
    tap(this,
        [this] { ZizodIconWinManager::instance().openWinToPopupsByPackUnitDto(as<PackUnitDto>(record_), false); });
}

Rect PackIconPanel::ownBounds() const {
    if (!frame_ || disposed() || frame_->bounds().empty()) return Container::ownBounds();
    // The frame is measured within the template, so the template's matrix carries its bounds over
    // into the panel's space before they are clipped.
    const Rect frame = built_->matrix().apply(frame_->bounds());
    return clipRect() ? frame.intersected(*clipRect()) : frame;
}

} // namespace zizod
