#pragma once

#include "features/guild/guild_parts.h"

namespace zizod {

/// For a player without a guild: the guilds that he can apply to, the form to found one, and a search by name.
class GuildlessPage : public UI1003_L_win_Conference {
public:
    GuildlessPage();

    /// Shows the list that is held, on the first tab.
    void fill();
    /// The same on whatever tab he has open.
    void showAll();

private:
    void showTab();
    void chooseEmblem(int emblem);
    void found();
    void search();
    template<class Row> void fillRow(Row& row, const SociatyDto& guild);

    KeptList<SociatyDto, UI1003_L_sociaty_AddItem, std::string> all_;
    KeptList<SociatyDto, UI1003_L_sociaty_AddCommonItem, std::string> matches_;
    int emblem_ = 1;
};

/// The emblems that a new guild may bear.
class EmblemPickerWin : public Window<UI1003_L_Sociaty_SociatyChangeIconWin> {
public:
    explicit EmblemPickerWin(Callback<int> picked) : picked_(std::move(picked)) {}

private:
    void build() override;

    Callback<int> picked_;
};

} // namespace zizod
