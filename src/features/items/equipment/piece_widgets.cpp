/*
 * Draws the parts that the equipment views share: star rows, large pictures with their slow
 * bobbing, number rows and the row of materials. Number rows are built anew at each call, whereas
 * the material icons are kept and only their surplus or shortage is adjusted.
 */
#include "features/items/equipment/piece_widgets.h"

#include "controls/tap.h"
#include "display/tween.h"
#include "features/items/open_items.h"
#include "game/data/equip_data_model.h"
#include "shell/assets.h"
#include "shell/gettext.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr int STARS = 5;
constexpr double UNLIT_ALPHA = 0.2, ROW_GAP = 5, BOB_HEIGHT = 10, BOB_SECONDS = 2;

} // namespace

void showStars(const Ref<UISprite>& row, const EquipDto& piece, UnlitStars unlit) {
    for (int i = 0; i < STARS; ++i) {
        const auto star = row->find("s" + std::to_string(i));
        // With `factorLv` 3, s0 to s2 are lit; s3 and s4 are dimmed in `ALPHA` mode and otherwise
        // hidden.
        const bool lit = i < piece.factorLv;
        star->visible(lit || unlit == UnlitStars::ALPHA);
        star->alpha(lit ? 1 : UNLIT_ALPHA);
    }
}

void showPicture(const Ref<ZizodImageLoader>& picture, const EquipDto& piece) {
    picture->src(Assets::getBigEquipicon(piece.icon));
}

// By its pivot, since its place follows the stage's height.
void bob(const Ref<DisplayObject>& picture) {
    // The tween belongs to the picture's scope, and its step holds a plain pointer, so it doesn't
    // itself keep the picture alive.
    tween(picture->scope(), picture, BOB_SECONDS, Ease::easeInOut)
        .number(0, BOB_HEIGHT, [own = picture.get()](double lift) { own->pivotY(lift); })
        .rounds(0, true);
}

std::string ParamItem::Kind::caption() const { return gettext(label) + ":"; }

ParamItem::ParamItem(const Kind& kind, const EquipDto& piece) {
    touchable(false);
    label->text(kind.caption());
    const int number = piece.*kind.number;
    // A number of -1 reads "--". `addParamsToUI` skips such kinds, so this matters only for rows
    // made directly.
    att->text(number == -1 ? "--" : std::to_string(number));
}

void ParamItem::addParamsToUI(const EquipDto& piece, const Ref<Container>& container) {
    container->removeAll(true);
    for (const Kind& kind : LABEL_LIST) {
        if (piece.*kind.number <= 0) continue;
        const auto row = make<ParamItem>(kind, piece);
        // The count before adding is the row's index: rows 30 high land at 0, 35 and 70.
        row->y(container->count() * (row->height() + ROW_GAP));
        container->add(row);
    }
}

void MaterialRow::show(std::vector<Ref<PackUnitDto>> price) {
    // Gold gets no icon, and `isEnough` therefore doesn't judge it.
    std::erase_if(price, [](const auto& unit) { return !unit || unit->staticId == EquipDataModel::MONEY_ID; });
    // Going from five materials to three disposes the last two icons; the rest are reused with new
    // data.
    for (; icons_.size() > price.size(); icons_.pop_back()) icons_.back()->dispose();
    while (icons_.size() < price.size()) holder_->add(icons_.emplace_back(make<PackIconCountPanel>()));
    for (size_t i = 0; i < price.size(); ++i) {
        const auto& icon = icons_[i];
        icon->name("material" + std::to_string(i));
        icon->setDataWithLink(price[i]);
        icon->count(price[i]->count);
        icon->x(i * (icon->width() + gap_));
        tap(icon, [unit = price[i]] { openItemSources(unit); });
    }
}

bool MaterialRow::isEnough() const {
    // An empty row counts as enough.
    return std::ranges::all_of(icons_, [](const auto& icon) { return icon->isEnough(); });
}

} // namespace zizod
