/*
 * Types a merchant's speech piece by piece and closes after a pause for reading. The constructor
 * cuts and splits the text; `build` shows the first piece and starts two timers, one that adds
 * pieces and one that closes the window.
 */
#include "features/shop/stores/limit_notify_panel.h"

#include "base/string_utils.h"
#include "controls/display_group.h"
#include "display/frame_clock.h"
#include "display/stage.h"
#include "display/ui_text_field.h"
#include "ui/builder/common_uis.h"

#include <cmath>

namespace zizod {
namespace {

constexpr double readingTime = 2;

} // namespace

// Without a ";" `find` gives `npos`, and `substr` then keeps the whole text.
LimitNotifyPanel::LimitNotifyPanel(std::string content, std::string nickName, MerchantIcon icon)
    : Window({.modal = false, .centred = false}), pieces_(StringUtils::splitHtml(content.substr(0, content.find(';')))),
      nickName_(std::move(nickName)), icon_(icon) {
    name("merchant");
}

void LimitNotifyPanel::build() {
    touchable(false);
    // Measured before the arrow and the speaker are added: the size of the box alone places the
    // arrow here and the window in `resize`.
    box_ = view->bounds();
    view->mc_right->visible(false);
    view->lbl_name->text(nickName_);
    view->lbl_des->isHtmlText(true);
    if (const auto arrow = CommonUIs::createUI(UI101::common_nbTipArrow)) {
        arrow->place(box_.width - arrow->width() - 30, box_.height - arrow->height() - 35);
        add(arrow);
    }
    if (const auto speaker = as<DisplayGroup>(CommonUIs::createUI(UI101::Limit_Icon))) {
        speaker->select(icon_);
        speaker->y(-speaker->height());
        addAt(speaker, 0);
    }
    type(0);
    // Piece 0 is already shown, so the ticks begin with 1.
    every(scope(), PLAY_SPEED, [this, next = size_t(1)]() mutable { type(next++); });
    // For 20 pieces this is 20 * 0.1 + 2 = 4; the last one, index 19, appears at about 1.9.
    after(scope(), pieces_.size() * PLAY_SPEED + readingTime, [this] { close(); });
}

void LimitNotifyPanel::resize() {
    const Stage& stage = Stage::get();
    // On a stage 1000 high, a box of 200 gets its top at 1000 - 400 + 60 = 660.
    place(std::trunc((stage.width() - box_.width) / 2), stage.height() - 2 * box_.height + 60);
}

void LimitNotifyPanel::type(size_t piece) {
    // The ticks go on until the window closes, so indices past the end must do nothing.
    if (piece < pieces_.size()) view->lbl_des->text(view->lbl_des->text() + pieces_[piece]);
}

} // namespace zizod
