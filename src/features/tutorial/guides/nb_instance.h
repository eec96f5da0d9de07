#pragma once

#include "features/tutorial/guide.h"

namespace zizod {

/// A guide over the campaign's map. Each of these is a step, and leads to the screen on which the next one goes on.
class NbInstance : public Guide {
protected:
    using Guide::Guide;

    /// To the map, for a stage that the player can win next. It is the trigger: a stage that is passed ends the guide.
    bool toMap(int stage);
    /// The same for a guide that speaks first, and so waits for the player to be there.
    bool sayBefore(int stage);
    bool toStage(int stage);
    bool toFormation();
    bool toBattle();

    /// Calls the player home from the map. Who is in the city already needs no words.
    bool callHome();
    bool toCity();

    /// The king must be in the team.
    bool takeKing();

    /// The marks that stand in the city would draw his eye from the hand. They are back when the guide ends.
    void hideOtherMarks();

private:
    Task marks_;
};

/// Group 16: into the second stage.
struct SecondStageGuide : NbInstance {
    SecondStageGuide();
};

/// Group 30: into the third stage.
struct ThirdStageGuide : NbInstance {
    ThirdStageGuide();
};

/// Group 110: the elite map is open.
struct EliteGuide : NbInstance {
    EliteGuide();
};

/// Group 140: with the king into the stage that teaches active skills.
struct KingsStageGuide : NbInstance {
    KingsStageGuide();
};

} // namespace zizod
