#pragma once

#include "base/disposable.h"
#include "features/tutorial/newbie_pointer.h"
#include "messages/tables.h"
#include "ui/scenes.h"

namespace zizod {

enum class Stance;

/// One group of the tutorial: a list of steps, each of which is asked in every frame until it answers true. The first
/// is the trigger, asked for as long as no other group runs. So a step looks first and acts last:
///
///     [this] { return cityShown(ladderGate) && pointAt(cityShown()->getChallengeBtn()); },
///     [this] { return openedWindow<ChallengeWinII>() && say(); },
///
/// What acts answers false as long as its control is missing; only `ring` doesn't wait for it. The server's tables have
/// a row for each step, with the words that it says. A guide is made anew for each attempt, so its fields are the notes
/// of one attempt; what it has switched off is switched on again when it ends, however that happens.
class Guide : public Disposable {
public:
    using Step = std::function<bool()>;

    /// Seconds for which it may show the player nothing, neither hand nor words nor video, before it begins again.
    static constexpr double PATIENCE = 6;

protected:
    explicit Guide(std::vector<Step> steps) : steps_(std::move(steps)) {}

    // What a step does. All answer true when it is done.

    /// Opens the dialogue box with the step's words. The next step waits until it is `silent`.
    bool say();
    /// The same, or with some of the words, where the speaker would hide what he speaks of: he stays small and aside.
    bool explain();
    bool explain(const std::string& words);
    static bool silent();
    /// Leaves nothing touchable but a control, or a part of it in its own coordinates, and shows the hand there until
    /// the player has tapped it. The next step waits for what the tap brings.
    bool pointAt(Ref<DisplayObject> control, std::optional<Rect> part = {});
    /// Shows a drag from one place to another, and masks nothing.
    bool showDrag(Ref<DisplayObject> from, Ref<DisplayObject> to);
    /// Puts a hand that hides nothing into a screen, which it outlives the guide in: whoever knows the name removes it.
    static bool leaveHand(Ref<Container> parent, const std::string& name, Point at);
    /// Rings a control until the next touch anywhere, and masks nothing. The ring may outlive the guide.
    static bool ring(Ref<DisplayObject> control);
    /// Plays the animated lesson of that number, which then shrinks into a control. The next step waits until it is
    /// `watched`.
    bool showVideo(int number, Ref<DisplayObject> shrinksInto = {});
    static bool watched();
    /// Takes hand, mask and dialogue box away.
    static bool clear();

    // Switches, which go back to where they were when the guide ends.

    /// Whether the stage takes touches.
    bool touch(bool on);
    /// Whether the city celebrates what has been unlocked.
    bool celebrations(bool on);
    /// Whether the town scrolls.
    bool scrolling(bool on);
    /// Any other: `undo` runs at the end, or when the task is cancelled.
    Task undoAtEnd(std::function<void()> undo) { return scope().atEnd(std::move(undo)); }

    // How it ends before its last step. These answer false, and nothing more is asked of this attempt.

    /// It has nothing to teach any more, and is saved.
    bool finish();
    /// It begins again at its trigger.
    bool beginAgain();

    /// Saves it now, so that it doesn't come back should the player leave before the end.
    bool save();
    /// The row of the step that is being asked.
    const StaticNewbieStep& row() const { return *row_; }

    /// 0 waits for ever. For a lesson whose player may take his time, and still sees what he is to do.
    double patience = PATIENCE;

private:
    friend class NewbieEngine;
    enum class End { none, finished, again };

    /// The player has gone where it can't go on, and others have their turn: it begins again at once.
    virtual bool deserted() const;
    bool speak(const std::string& words, Stance stance);
    /// Ends it. After its last step, words and hand stay until the player has dealt with them; before, they go with it.
    void leave();

    std::vector<Step> steps_;
    size_t index_ = 0;
    Ref<StaticNewbieStep> row_;
    Task touch_, celebrations_, scrolling_;
    Weak<WindowBase> box_;
    End end_ = End::none;
    double waited_ = 0;
    bool saved_ = false;
};

} // namespace zizod
