/*
 * Runs the turn's countdown beside the mover's hand and the one for an absent opponent, where
 * starting either first stops the other.
 */
#include "features/battle/handles/turn_clock.h"

#include "features/battle/scene/battle_scene.h"
#include "ui/animation/frame_tween.h"

namespace zizod {
namespace {

constexpr int warningSeconds = 10;

} // namespace

void TurnClock::countTurn(Who mover, int seconds) {
    stop();
    turn_.start(owner_, {seconds}, [=, this](int left) {
        // A tick with the full time left shows nothing, so of 30 seconds the first number to
        // appear is 29.
        if (left < seconds) showTurn(mover, left);
    });
}

void TurnClock::showTurn(Who mover, int left) {
    const auto panel = scene_.countdownPanel;
    const auto face = as<Container>(as<Container>(as<FrameTween>(panel)->tweenObject())->find("face"));
    const auto looks = as<DisplayGroup>(face->find("looks"));
    const bool warns = left <= warningSeconds;
    // The old look is read before the new one is selected. So the animation starts once, on the
    // first tick at 10 or below, and is not restarted from 9 down.
    if (warns && looks->currentIndex() == 0) showPlaying(panel, false);
    looks->select(warns);
    as<UITextField>(face->find("txt"))->text(left);
    const Point at = scene_.side(mover).countDownPos();
    panel->place(at.x, at.y);
    panel->visible(left > 0);
}

void TurnClock::stopTurn() {
    turn_.stop();
    hideStopped(scene_.countdownPanel);
}

void TurnClock::countAbsence(int seconds) {
    stopTurn();
    scene_.battleInOutTipPanel->visible(true);
    scene_.ui().battleInOutTip->visible(true);
    absence_.start(owner_, {seconds}, [this](int left) {
        // Zero is not written, so the last number left standing is 1.
        if (left > 0) scene_.ui().battleInOutTip->countdownTxt->text(left);
    });
}

void TurnClock::stop() {
    stopTurn();
    absence_.stop();
    scene_.battleInOutTipPanel->visible(false);
}

} // namespace zizod
