#pragma once

#include "connector/actions/login_action.h"
#include "messages/fashion.h"

#include <array>

namespace zizod {

/// The two roles that a new player may start with: the man, then the woman. One that the tables lack is empty.
std::array<Ref<StaticPlayerRole>, 2> startingRoles();

/// Creates the role for the account that is signing in, on the selected server.
Request<ZizodPlayerDto> createPlayerRequest(const std::string& nickname, int roleId);

} // namespace zizod
