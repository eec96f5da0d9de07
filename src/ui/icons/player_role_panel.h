#pragma once

#include "ui/ui_sprite.h"

namespace zizod {

/// Puts the head picture of that number in place of all that the holder has.
void showHeadIn(Container& holder, int head);

/// A player's head. It finds the head in a role, an invitation, a friend, a partner of a private chat or a player's
/// battle record; any other record shows the default head.
class PlayerRolePanel : public UISprite {
public:
    /// With a `view` the head is put into that view's part "icon", and the panel itself stays empty.
    explicit PlayerRolePanel(Ref<Counted> record = {}, Ref<Container> view = {});

    /// A record that is missing or already shown changes nothing.
    Ref<Counted> data() const { return record_; }
    void data(Ref<Counted> record);
    /// A head by its number, such as 11003; the holder stays empty when there is no such head.
    void data(int head);

    Ref<Container> ui() const { return view_; }

    /// These are empty or 0 where the record doesn't tell them.
    std::string id() const;
    std::string nickname() const;
    int grade() const;

private:
    void showHead(int head);

    Ref<Container> view_;
    Ref<Counted> record_;
    std::optional<int> head_;
};

} // namespace zizod
