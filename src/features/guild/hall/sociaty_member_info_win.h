#pragma once

#include "features/guild/guild_parts.h"
#include "views/ui10031.h"

namespace zizod {

/// A member of the guild with his team, and what the player's post lets him do to him. It closes when he has gone.
class SociatyMemberInfoWin : public Window<UI10031> {
public:
    explicit SociatyMemberInfoWin(Ref<SociatyMemberDto> member)
        : Window({.closeOutside = true}), member_(std::move(member)) {}

private:
    void build() override;
    void showFighter(const Ref<BattleMemberDto>& fighter);
    void showPost();
    /// Offers the posts from `first` to `last`, above the button.
    void fillMenu(auto& menu, const DisplayObject& button, const char* entryTemplate, int first, int last);
    void toggleMenus();
    void confirm(const char* question, void (*action)(const std::string& id));

    Ref<SociatyMemberDto> member_;
    Ref<DisplayObject> tappedMenu_; ///< That of the button which the tap at hand was on.
};

} // namespace zizod
