#pragma once

#include "controls/list.h"
#include "shell/records/petbook_vo.h"

namespace zizod {

using BookEntries = std::vector<Ref<PetbookVO>>;

/// Whose heroes a screen shows: those of the player's book, or those that the contest lends, which count as owned and
/// have no rating.
enum class HeroPool { book, contest };

/// The entries for static ids joined by ","; an id that the pool lacks is left out.
BookEntries entriesOf(const std::string& staticIds, HeroPool pool);

/// False, with a red text, for a hero who is still locked to the player.
bool mayMeet(const PetbookVO& entry);
/// Opens the hero's card, if the player may meet it.
void meet(const Ref<PetbookVO>& entry, HeroPool pool = HeroPool::book);

/// An icon that leads to the hero's card, and takes on colour when the hero is called up.
Ref<DisplayObject> entryIcon(const Ref<PetbookVO>& entry, HeroPool pool = HeroPool::book);
/// Fills a list that doesn't scroll with a row of such icons.
void showEntryIcons(List& list, const BookEntries& entries, HeroPool pool = HeroPool::book);

} // namespace zizod
