#pragma once

#include "features/tutorial/guide.h"

#include <map>

namespace zizod {

/// Runs the tutorial. In each frame it asks the step of the group that is being taught; while there is none, it asks
/// the groups that are still to come whether their moment is there. It reports each finished group to the server.
class NewbieEngine {
public:
    using Guides = std::map<int, std::function<Ref<Guide>()>>;

    static NewbieEngine& instance();
    static void onSessionEnd() { instance().stop(); }

    /// Begins anew with all groups that the player's record doesn't name as finished.
    void start();
    /// Nothing is taught any more. The running group leaves nothing behind, and comes again after the next `start`.
    void stop();
    /// Whether the group is still to come, or running.
    bool hasHandleGroup(int group) const { return guides_.contains(group); }
    /// The step at which a running group stands, from 1; 0 for any other.
    int stepOf(int group) const;
    /// Reports a group as finished, again and again until the server has heard it.
    void save(int group);

private:
    enum class Answer { notYet, done, over };

    void advance(double seconds);
    void askWaiting();
    /// Asks the guide's present step, and does what follows from it. An error ends the group for this login, so that
    /// it doesn't come again in every frame.
    Answer ask(int group, const Ref<Guide>& guide);
    void end(int group);
    void beginAgain(int group);
    bool isLost(const Guide& guide) const;

    std::map<int, Ref<Guide>> guides_; // A group that has ended has none.
    int running_ = 0;
    Scope scope_;
};

/// How each group is taught, by its number.
const NewbieEngine::Guides& allGuides();

} // namespace zizod
