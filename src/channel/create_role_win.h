#pragma once

#include "channel/role_creation.h"
#include "channel/role_name_config.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/window.h"
#include "views/ui10053.h"

namespace zizod {

/// A new player picks one of two roles and a name. From here on this window leads the login.
class CreateRoleWin : public Window<UI10053> {
public:
    /// `refused` runs after the server's refusal has been shown: the account may have a role by now, made on another
    /// device or by a request whose answer never came.
    explicit CreateRoleWin(std::function<void()> refused = [] {})
        : Window({.modal = false, .centred = false}), refused_(std::move(refused)) {}

private:
    void build() override;
    void choose(size_t index);
    void showPlayer(int figure);
    void randomName();
    void makeRoomForKeyboard();
    void onConfirm();

    std::function<void()> refused_;
    std::array<Ref<StaticPlayerRole>, 2> roles_ = startingRoles();
    std::optional<size_t> chosen_;
    Ref<SkeletalLoader> figure_ = make<SkeletalLoader>();
    RoleNameVO names_;
};

} // namespace zizod
