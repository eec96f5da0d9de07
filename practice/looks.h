#pragma once

#include "practice/visit.h"

/// The looks that players own. In an account, the `time` of a look that ends is the moment at which it does so.
namespace zizod::practice {

/// Empty for an id that no look has.
Ref<StaticPlayerRole> lookWith(int id);

/// All that he owns at present, worn or not: each of them strengthens his heroes.
std::vector<Ref<StaticPlayerRole>> looksOf(const Visit& owner);

/// Whether he has a look that never runs out.
bool ownsForGood(const Visit& owner, int id);

/// Gives him a look for so many seconds, or for good. One that is lent to him already starts anew.
void addLook(Visit& owner, int id, int seconds);

/// What a reward means for him: a look stands for the pair of the same kind and price.
Ref<PackUnitDto> inHisGender(const Visit& owner, const Ref<PackUnitDto>& unit);

} // namespace zizod::practice
