/*
 * Opens a small panel under a touched object with the times until the next stamina point and until
 * full stamina. show() puts it on the stage, and count() starts a countdown whose ticks let fill()
 * rewrite the text. A change of stamina starts the count again. The panel disposes itself when a
 * touch ends or when the touched object leaves the stage.
 */
#include "features/common/strength_tip.h"

#include "base/count_down_format.h"
#include "base/text.h"
#include "display/slice_image.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/ui_text_field.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"

#include <algorithm>

namespace zizod {

namespace {

constexpr double textWidth = 280, padding = 20;

std::string clockText(int seconds) { return seconds > 0 ? countDownFormat(seconds) : "00:00"; }

} // namespace

void StrengthTip::show(DisplayObject& touched) {
    // fill() reads the player record without a check, so no tip is made before there is one.
    if (!PlayerInfo::playerDto()) return;
    SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
    Stage::get().add(make<StrengthTip>(touched));
}

StrengthTip::StrengthTip(DisplayObject& touched) {
    name("strengthTip");
    lbl_des->isHtmlText(true);
    lbl_des->autoScale(false);
    lbl_des->autoSize(UITextField::down);
    lbl_des->width(textWidth);
    bg->width(textWidth + 2 * padding);
    count();

    Stage& stage = Stage::get();
    const Rect at = touched.bounds(&stage);
    // The left edge starts at the middle of the touched object and moves left as far as needed to
    // fit. The panel is 320 wide, so on a stage of 640 a middle at 500 gives 320. On a stage
    // narrower than the panel the outer max wins, and it starts at 0.
    place(std::round(std::max(0.0, std::min(at.x + at.width / 2, stage.width() - bg->width()))),
          std::round(at.bottom()));

    on(scope(), PlayerInfo::STRENGTH_NOTIFY, [this] { count(); });
    touched.addEventListener(scope(), "removedFromStage", [this] { dispose(); });
    // Not before the next turn: the touch that has opened it is still on its way up to the stage.
    Loop::get().after(scope(), Ms(0), [this] {
        // Only the end of a touch closes the tip, so it stays while a finger is held down.
        Stage::get().addEventListener(scope(), "touch", [this](TouchEvent& touch) {
            if (touch.phase == Phase::ended) dispose();
        });
    });
}

void StrengthTip::count() {
    countdown_.start(scope(), {PlayerInfo::getStrengthLeftTime()}, [this](int left) { fill(left); });
}

void StrengthTip::fill(int secondsToNext) {
    const auto player = PlayerInfo::playerDto();
    // The next point has its own countdown, so it is left out here. With 97 of 100, 2 points
    // follow it; at 6 minutes each and 120 seconds to the next, that makes 840 seconds. At full
    // stamina this is -1, and a total that isn't positive is shown as 00:00.
    const double pointsAfterNext = double(player->maxStrength) - player->strength - 1;
    const double secondsToFull = pointsAfterNext * GameInfo::config().RECOVER_STRENGTH_TIME * 60 + secondsToNext;
    const double purchases =
        double(player->vipDto ? player->vipDto->buyStrengthMaxTimes : 0) - player->buyStrengthTimes;
    lbl_des->text(
        gettext("下次恢复：<font color = '#FFFF00'>{0}</font><br/>回满体力：<font color = '#FFFF00'>{1}</font>"
                "<br/>剩余购买次数：<font color = '#FFFF00'>{2}</font>",
                clockText(secondsToNext), clockText(toWhole(secondsToFull)), purchases));
    // The label grows with its text, so its height is read only after the text is set.
    bg->height(lbl_des->height() + 2 * padding);
}

} // namespace zizod
