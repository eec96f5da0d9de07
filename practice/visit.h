#pragma once

#include "messages/error_codes.h"
#include "practice/account.h"
#include "practice/world.h"

namespace zizod::practice {

using Errors = ZizodErrorCodes;

/// Ends a handler with an error reply. Whatever it has changed before stays changed, so checks come first.
struct Refusal : std::runtime_error {
    Refusal(int code, const std::string& text) : runtime_error(text), code(code) {}
    int code;
};

/// What a handler works with: the world, the accounts, and the player at the other end of the link. Changes of the
/// player's currencies, experience, stamina and power are pushed without the handler's doing.
class Visit {
public:
    explicit Visit(Accounts& accounts) : accounts(accounts) {}

    /// Refuses the request while nobody is logged in.
    Account& account() const;
    ZizodPlayerDto& player() const { return *account().player; }
    const ZizodConfigDto& config() const { return *world.tables().configDto; }

    /// The player's own version of a ready reply. What is changed in it stays, and is what the path answers from then
    /// on.
    template<class Reply> Reply& kept(const std::string& path) const { return dynamic_cast<Reply&>(keptReply(path)); }
    bool hasTaken(const std::string& what) const;

    /// Takes currencies or items, or refuses. Returns the change of the backpack, in `bundle` if there is one.
    Ref<PetOrItemDto> pay(int staticId, int count, Ref<PetOrItemDto> bundle = {}) const;
    /// Gives units of any kind. A hero whom the player has already turns into fragments.
    Ref<PetOrItemDto> give(const std::vector<Ref<PackUnitDto>>& units, Ref<PetOrItemDto> bundle = {}) const;

    /// Lets stamina grow and the day turn, as far as the clock has come.
    void passTime() const;

    const World& world = World::get();
    Accounts& accounts;
    Ref<Account> loggedIn;

private:
    GeneralResponse& keptReply(const std::string& path) const;
};

/// Whether two moments, in seconds since 1970, lie on one local day.
bool sameDay(int64_t one, int64_t other);

} // namespace zizod::practice
