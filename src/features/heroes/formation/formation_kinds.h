#pragma once

#include "features/heroes/data/formation_request.h"
#include "features/heroes/formation/line_up.h"
#include "game/price.h"
#include "ui/window.h"

namespace zizod {

/// A line-up that the player has confirmed in a window.
struct Departure {
    WindowBase& window;
    const FormationRequest& request;
    const LineUp& team;
};

/// In what the formation window's types differ.
struct FormationKind {
    enum Heroes { own, lent };
    enum Saving { whenEdited, always, never };
    enum Button { fight, keep };

    FormationType type;
    Heroes heroes; ///< The contest lends its heroes to all.
    Saving saving;
    Button button;
    /// What the button leads to, once the team is saved.
    void (*start)(const Departure&);
    /// The team that the window begins with.
    LineUp (*teamAtOpen)(const FormationRequest&);
    Price (*price)(const FormationRequest&) = nullptr; ///< What the button costs; none: nothing.

    static const FormationKind& of(FormationType type);
    /// The heroes to choose from, in their order.
    std::vector<Ref<PetDto>> roster() const;
};

} // namespace zizod
