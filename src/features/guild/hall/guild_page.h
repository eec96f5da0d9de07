#pragma once

#include "features/guild/guild_parts.h"

namespace zizod {

/// The player's guild: its emblem, level, notice and members, and the ways to its feast, bosses and store.
class GuildPage : public UI1003_L_sociaty_InfoWin {
public:
    GuildPage();

    /// Shows the guild that is held.
    void fill();

private:
    struct MemberRow : UI1003_L_sociaty_InfoItem {
        explicit MemberRow(const Ref<SociatyMemberDto>& member);
    };

    void fillMember(MemberRow& row, const Ref<SociatyMemberDto>& member);
    void markFeast();

    KeptList<SociatyMemberDto, MemberRow, std::string> members_;
};

/// The chairman writes a new notice.
class NoticeEditorWin : public GuildWindow<UI1003_L_sociaty_ChangeNoticeWin> {
public:
    NoticeEditorWin() : GuildWindow(WindowStyle{}) {}

private:
    void build() override;
    void send();
};

} // namespace zizod
