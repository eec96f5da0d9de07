/*
 * Keeps one badge for each owner in the session and sets a new badge beside the name. `getSelf`
 * asks `cached` first, and calls `belongTo` only for a badge it has just made, so the name is
 * moved aside once.
 */
#include "ui/icons/zelt_vip_panel.h"

#include "shell/session.h"

#include <cmath>
#include <map>

namespace zizod {
namespace {

struct Badges : Counted {
    std::map<const DisplayObject*, Ref<ZeltVipPanel>> byOwner;
};

Badges& badges() { return Session::get<Badges>(); }

} // namespace

Ref<ZeltVipPanel> ZeltVipPanel::cached(const DisplayObject& owner) {
    const auto found = badges().byOwner.find(&owner);
    return found == badges().byOwner.end() || found->second->disposed() ? nullptr : found->second;
}

void ZeltVipPanel::disposeFormChace(const DisplayObject& owner) { badges().byOwner.erase(&owner); }

void ZeltVipPanel::belongTo(DisplayObject& owner, const Ref<DisplayObject>& name) {
    badges().byOwner[&owner] = this;
    // The key is an address that a later object could get again, so the entry must go when the
    // owner ends.
    owner.scope().atEnd([all = Ref(&badges()), key = &owner] { all->byOwner.erase(key); });
    if (!name) return;
    constexpr double GAP = 4;
    place(name->x(), name->y() + std::floor((name->height() - height()) / 2));
    // With a badge 40 wide the room is 44: a name at 100 with width 200 moves to 144 with width
    // 156, and its right edge stays at 300.
    const double room = (isYear->visible() ? width() : level->width()) + GAP;
    name->x(name->x() + room);
    name->width(name->width() - room);
    if (name->parent()) name->parent()->add(this);
}

} // namespace zizod
