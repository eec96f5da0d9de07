/*
 * Lets a new player choose a role and a nickname and sends both to the server. `build` wires the
 * controls and makes a first choice; `choose` and `showPlayer` keep `chosen_`, the buttons, the
 * effects and the figure in step. `onConfirm` checks the name and sends the request, and
 * `createPlayerReceive` stores the answered player and hands `celebrate` to `PlayerDataReady`.
 * `celebrate` opens the completion window, which closes this one once it is shown.
 */
#include "channel/create_role_win.h"

#include "channel/create_role_complete_win.h"
#include "connector/connector_manager.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "display/first_touch.h"
#include "display/tween.h"
#include "game/coop_sdk.h"
#include "game/link/player_data_ready.h"
#include "rules/typed_text.h"
#include "shell/params.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr double KEYBOARD_SECONDS = 0.3, KEYBOARD_SHARE = 0.26;

void celebrate() {
    const auto kit = CoopSdkProxy::instance();
    kit->uploadUserInfo(UserInfoReport::ROLE_CREATED);
    if (kit->loginData()["loginChannel"].text() == "brenlo") kit->uploadUserInfo(UserInfoReport::ENTERED);
    openWindow<CreateRoleCompleteWin>()->whenShown([] {
        if (const auto window = openedWindow<CreateRoleWin>()) window->close();
    });
}

// Takes timely and late answers alike. The player stored here also silences `onError`, which shows
// no refusal once `playerDto` is set.
void createPlayerReceive(ZizodPlayerDto& player) {
    PlayerInfo::loginVO().id = player.id;
    PlayerInfo::playerDto(&player);
    PlayerDataReady::start(celebrate);
    CoopSdkProxy::instance()->notifySubscribe();
}

} // namespace

void CreateRoleWin::build() {
    view->spineCon->scale(0.7);
    view->spineCon->add(figure_);
    view->playerEffect->loop(false);
    view->playerEffect->stop();

    const Ref<ZizodButton> buttons[] = {view->btn0, view->btn1};
    for (const size_t index : {0, 1}) {
        buttons[index]->visible(bool(roles_[index]));
        tap(buttons[index], [this, index] { choose(index); });
    }
    // Without a first role the second is tried. If both are missing, `choose` returns at once,
    // `chosen_` stays empty and `onConfirm` sends 0 as the role's id.
    choose(roles_[0] ? 0 : 1);

    tap(view->confirmBtn, [this] { onConfirm(); });
    tapAtEnter(view->nickName, view->confirmBtn);
    tap(view->randomNameBtn, [this] { randomName(); });
    view->nickName->text(PlayerInfo::loginVO().nickName);
    // The names may come after the player has begun to type, so a random one is put in only if the
    // field is still empty.
    loadRoleNames(scope(), [this](RoleNameVO names) {
        names_ = std::move(names);
        if (view->nickName->text().empty()) randomName();
    });
    if (Params::isAndroid()) makeRoomForKeyboard();
    restAtFirst(*this);
}

void CreateRoleWin::choose(size_t index) {
    // An empty `chosen_` equals no index, so the first choice of an existing role goes through.
    if (chosen_ == index || !roles_[index]) return;
    chosen_ = index;
    view->btn0->isSelected(index == 0);
    view->btn1->isSelected(index == 1);
    auto on = view->playerHead0Effect1, off = view->playerHead1Effect1;
    if (index == 1) std::swap(on, off);
    off->stop();
    off->visible(false);
    on->visible(true);
    on->play();
    showPlayer(roles_[index]->spine);
}

void CreateRoleWin::showPlayer(int figure) {
    figure_->skeletonId(figure);
    // A tween left from a quick earlier choice would go on scaling the figure alongside the new
    // one.
    FrameClock::get().removeTweens(figure_);
    figure_->scaleX(0);
    tween(scope(), figure_, 0.15).scaleTo(1.1, 1.1);
    view->playerEffect->play();
}

void CreateRoleWin::randomName() {
    if (const std::string name = names_.randomName(); !name.empty()) view->nickName->text(name);
}

void CreateRoleWin::makeRoomForKeyboard() {
    const auto moveOn = [this](const char* event, double y) {
        view->nickName->addEventListener(scope(), event,
                                         [this, y] { after(scope(), KEYBOARD_SECONDS, [this, y] { view->y(y); }); });
    };
    // A view 1000 high at y = 0 is lifted to 0 - 0.26 * 1000 = -260.
    const double lifted = view->y() - KEYBOARD_SHARE * view->height();
    for (const char* event : {"focusIn", "softKeyboardActivate"}) moveOn(event, lifted);
    // The resting place is read here, before any lift, so the view comes back to where it was
    // built.
    for (const char* event : {"focusOut", "softKeyboardDeactivate"}) moveOn(event, view->y());
}

void CreateRoleWin::onConfirm() {
    const std::string nickname = view->nickName->text();
    if (const char* fault = lengthFaultIn(nickname, FIRST_NICKNAME)) return red(fault);
    // It holds a copy of `refused_` and not `this`, so an error can be handled even after the
    // window has gone.
    const auto onError = [refused = refused_](ErrorResponse& error) {
        if (PlayerInfo::playerDto()) return; // An earlier try has been answered late.
        FloatText::redMessage(error.message);
        refused();
    };
    ConnectorManager::request(createPlayerRequest(nickname, chosen_ ? roles_[*chosen_]->id : 0), "创建用户",
                              {.onSuccess = createPlayerReceive, .onError = onError, .onLate = createPlayerReceive});
}

} // namespace zizod
