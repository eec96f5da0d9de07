/*
 * Fills the offer from the hunt held in `HubData` and keeps it current through
 * `ACTIVITYAXE_UPDATE`. A try goes to the server, and its answer opens a result window with the
 * diamonds found. There the player accepts, or repeats the same request for a second result that
 * can't be refused. Accepting books the reward and puts the reply's hunt into `HubData`.
 */
#include "features/activities/hub/activity_axe_win.h"

#include "base/text.h"
#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/parts.h"
#include "controls/tap.h"
#include "display/tween.h"
#include "features/activities/data/hub_data.h"
#include "game/gain.h"
#include "game/price.h"
#include "shell/on.h"

namespace zizod {
namespace {

constexpr double GROWING = 0.5, SHRINKING = 0.1, LONE_BUTTON_X = 155, LIGHT_STEP = 1.0 / 30;

} // namespace

ActivityAxeWin::ActivityAxeWin() {
    tap(view->findBtn, [this] { hunt(); });
    nowAndOn(scope(), {HubData::ACTIVITYAXE_UPDATE}, [this] { fill(); });
    if (!HubData::findAxeDto()) HubData::askForHunt();
}

void ActivityAxeWin::fill() {
    const auto hunt = HubData::findAxeDto();
    if (!hunt) return;
    view->getTxt->text(hunt->rewardMax);
    view->leftCount->text(hunt->lastTimes);
    view->payTxt->text(hunt->rewardMix);
    view->timeTxt->text(replaced(hunt->endDate, "-", "/"));
    view->findBtn->isEnabled(hunt->lastTimes != 0);
}

void ActivityAxeWin::hunt() {
    // The hunt is looked up at the tap, since the button can be tapped before the first answer has
    // come. Without a hunt or the diamonds for the stake, no request is sent.
    if (!HubData::findAxeDto() || !canPay(diamonds(HubData::findAxeDto()->rewardMix))) return;
    ask(PartyAction::tryFindAxeDto(), "寻斧").then(scope(), [](TryFindAxeDto& found) {
        openWindow<AxeResultWin>(found.getPoint);
    });
}

void AxeResultWin::build() {
    view->effect->alignPivot(true);
    view->axe->alignPivot(true);
    every(scope(), LIGHT_STEP, [this] { view->effect->rotation(view->effect->rotation() + 1); });
    tap(view->noBtn, [this] { rollAgain(); });
    tap(view->yesBtn, [this] { accept(); });
    whenShown([this] { reveal(firstRoll_, true); });
}

void AxeResultWin::reveal(int diamonds, bool mayRollAgain) {
    showOffer(false);
    view->pointTxt->text(diamonds);
    view->yesBtn->x(mayRollAgain ? 0 : LONE_BUTTON_X);
    // The second tween waits out the first: both parts grow to double size in 0.5 s and shrink
    // back in 0.1 s, so the offer returns after 0.6 s.
    for (const Ref<DisplayObject> part : {view->effect, view->axe}) {
        tween(scope(), part, GROWING).scaleTo(2, 2);
        tween(scope(), part, SHRINKING).delay(GROWING).scaleTo(1, 1);
    }
    after(scope(), GROWING + SHRINKING, [this, mayRollAgain] {
        showOffer(true);
        // Must follow `showOffer(true)`, which shows this button too; the other way round, a
        // second roll would offer a third.
        view->noBtn->visible(mayRollAgain);
    });
}

void AxeResultWin::showOffer(bool shown) { showAll({view->bg, view->pointTxt, view->noBtn, view->yesBtn}, shown); }

void AxeResultWin::rollAgain() {
    ask(PartyAction::tryFindAxeDto(), "寻斧").apply(scope(), [this](TryFindAxeDto& found) {
        reveal(found.getPoint, false);
    });
}

/// After a refusal there is a way out, since the activity may have ended meanwhile.
void AxeResultWin::accept() {
    ask(PartyAction::findAxeConfirm(), "寻斧")
        .apply([](FindAxeConfirmDto& reply) {
            gain(reply.reward);
            HubData::findAxeDto(reply.findAxeDto);
        })
        .apply(scope(), [this] { close(); })
        .failed(scope(), [this] { view->closeBtn->visible(true); });
}

} // namespace zizod
