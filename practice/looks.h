#pragma once

#include "practice/visit.h"

/// The looks that players own. In an account, the `time` of a look that ends is the moment at which it does so.
namespace zizod::practice {

/// Empty for an id that no look has.
Ref<StaticPlayerRole> lookWith(int id);

/// All that he owns at present, worn or not: each of them strengthens his heroes.
std::vector<Ref<StaticPlayerRole>> looksOf(const Visit& owner);

/// Gives him a look for so many seconds, or for good. One that he has already starts anew.
void addLook(Visit& owner, int id, int seconds);

} // namespace zizod::practice
