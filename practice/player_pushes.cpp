/*
 * Compares two states of a player and builds a push for each group of fields in which they differ.
 * A push is filled from the new state by matching field names, so it carries the whole group and
 * not just what changed.
 */
#include "practice/player_pushes.h"

#include "wire/record_type.h"

namespace zizod::practice {
namespace {

using Player = ZizodPlayerDto;

/// A push with each field that the player's record has under the same name.
template<class Push> Ref<Push> telling(const Player& player) {
    const auto push = make<Push>();
    // The player's own id is the one field matched under another name. A field that the player
    // lacks keeps its default.
    for (const Field& field : Push::staticType().fields)
        if (const Field* source = Player::staticType().field(field.name == "playerId" ? "id" : field.name))
            field.set(*push, source->get(player));
    return push;
}

} // namespace

std::vector<Ref<Record>> playerPushes(const Player& told, const Player& now) {
    // True as soon as one of the given members differs.
    const auto changed = [&](auto... field) { return ((told.*field != now.*field) || ...); };
    std::vector<Ref<Record>> pushes;
    if (changed(&Player::money, &Player::point, &Player::prestige, &Player::arenaPoint, &Player::friendPoint,
                &Player::score, &Player::contribute))
        pushes.push_back(telling<WealthNotify>(now));
    if (changed(&Player::exp, &Player::grade)) {
        const auto push = telling<ExpNotify>(now);
        // No comparison of names can supply this: from grade 4 to 5 it is true, for mere
        // experience false.
        push->upgrade = now.grade > told.grade;
        pushes.push_back(push);
    }
    if (changed(&Player::strength, &Player::maxStrength)) {
        const auto push = telling<StrengthNotify>(now);
        // The player's record has this under a different name, so `telling` would miss it.
        push->recoverTime = now.recoverStrengthTime;
        pushes.push_back(push);
    }
    if (changed(&Player::capability)) pushes.push_back(telling<CapabilityNotify>(now));
    return pushes;
}

Ref<LabelDto> labelRecord(int type, bool lit) {
    const auto label = make<LabelDto>();
    label->labelType = type;
    label->hasChange = lit;
    return label;
}

} // namespace zizod::practice
