/*
 * Fills a food tile from a stock record. Quality is held within 1 to 5, so 0 counts as 1 and 7 as
 * 5; less 1, it picks both the frame and the name's colour. The colour list's length sets that
 * upper limit.
 */
#include "features/growth/affection/food_icon.h"

#include "controls/button_looks.h"
#include "shell/assets.h"

namespace zizod {
namespace {

constexpr const char* COLOURS[] = {"#B2B3B6", "#85B66D", "#83ADCA", "#8683CA", "#CA9783"};

} // namespace

FoodIcon::FoodIcon() {
    nameTxt->isHtmlText(true);
    nameTxt->touchable(false);
    num->touchable(false);
}

void FoodIcon::setData(Ref<ZizodPackItemDto> stock, bool grey) {
    const int quality = std::clamp<int>(stock->item->quality, 1, std::size(COLOURS));
    name("food" + std::to_string(stock->staticId));
    type->select(quality - 1);
    icon->src(Assets::getIconPath(stock->item->id));
    nameTxt->text("<font color='" + std::string(COLOURS[quality - 1]) + "'>" + stock->item->name + "</font>");
    num->text("x" + std::to_string(stock->count));
    showGrey(*type, grey);
    showGrey(*icon, grey);
    showGrey(*num, grey);
}

} // namespace zizod
