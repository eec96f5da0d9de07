/*
 * Keeps a short list of chat partners as JSON in the local store. Nothing is cached: each call
 * reads the list anew, and the two that change it write it back whole.
 */
#include "features/chat/data/recent_partners.h"

#include "platform/bad_document.h"
#include "platform/json.h"
#include "shell/app_utils.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

using Partners = std::vector<Ref<WhisperTargetData>>;

constexpr auto FRIKQUENT_FRIENDS = "frikquent_friends_3";
constexpr size_t MOST = 3;

// Text that can't be parsed counts as an empty list, and the next `store` overwrites it.
Value stored() {
    try {
        return readJson(AppUtils::readLocalData(FRIKQUENT_FRIENDS));
    } catch (const BadDocument&) {
        return {};
    }
}

// The look is written under both "mRoleId" and "roleId", but `frequentFriends` reads only "roleId"
// back.
void store(const Partners& partners) {
    Value list = Value::list();
    for (const auto& one : partners)
        list.push(Value::map({{"id", one->id},
                              {"nickname", one->nickname},
                              {"mRoleId", one->roleId},
                              {"lv", one->lv},
                              {"icon", one->icon()},
                              {"roleId", one->roleId}}));
    AppUtils::writeLocalData(FRIKQUENT_FRIENDS, writeJson(list));
}

} // namespace

Partners RecentPartners::frequentFriends() {
    Partners partners;
    const Value list = stored();
    for (const Value& written : list.items()) {
        // Entries without an id are dropped, and those after the third valid one are ignored, so
        // callers can rely on at most `MOST` partners.
        if (written["id"].toText().empty() || partners.size() == MOST) continue;
        const auto& partner = partners.emplace_back(make<WhisperTargetData>());
        partner->id = written["id"].toText();
        partner->nickname = written["nickname"].toText();
        partner->lv = written["lv"].toText();
        partner->roleId = written["roleId"].toText();
        partner->head = written["icon"].whole(-1);
    }
    return partners;
}

// With A, B, C stored, D makes it B, C, D, while a push of A changes nothing, not even his stored
// name or level. `partner` must not be null.
void RecentPartners::pushFrequentFriend(const Ref<WhisperTargetData>& partner) {
    auto partners = frequentFriends();
    if (firstWith(partners, &WhisperTargetData::id, partner->id)) return;
    if (partners.size() == MOST) partners.erase(partners.begin());
    partners.push_back(partner);
    store(partners);
}

void RecentPartners::changeFashion(const std::string& id, int roleId) {
    const auto partners = frequentFriends();
    const auto partner = firstWith(partners, &WhisperTargetData::id, id);
    if (!partner) return;
    // The vector is const but its elements are references, so this changes the very record that
    // `store` writes.
    partner->roleId = std::to_string(roleId);
    store(partners);
}

} // namespace zizod
