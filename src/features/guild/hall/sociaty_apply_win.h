#pragma once

#include "features/guild/guild_parts.h"

namespace zizod {

/// The players who wait to be taken into the guild, by level or by power. Fetch them before it opens.
class SociatyApplyWin : public GuildWindow<UI1003_L_sociaty_ApplyListWin> {
    struct Row : UI1003_L_sociaty_agreeItem {
        explicit Row(const Ref<SociatyApplyJoinDto>& applicant);
    };

    void build() override;
    void fill();
    void search();

    KeptList<SociatyApplyJoinDto, Row, std::string> applicants_;
    std::string query_; ///< As of the last search.
};

} // namespace zizod
