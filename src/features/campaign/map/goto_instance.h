#pragma once

#include <string>

namespace zizod {

/// Leads to a stage or to an activity instance, after entering the battle that has just ended there, if any.
/// An id that names neither leads nowhere.
void gotoInstanceById(int id, bool won, bool highlight, const std::string& stars);

} // namespace zizod
