/*
 * Tests how long objects, closures and listeners live, and what an event does when these change
 * while it is told. `Node` is a dispatcher that writes its end into a string and bubbles to a
 * parent set by hand. The tests drop references, end scopes or dispose nodes at awkward moments,
 * then compare the text that was gathered, whose order shows what ran and when.
 */
#include "base/clean_up.h"
#include "base/event.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

// `story` must outlive the node, which still writes to it when freed. `parent` holds no reference,
// so the test has to keep the parent alive.
struct Node : EventDispatcher {
    explicit Node(std::string* story = nullptr) : story(story) {}
    ~Node() override { tell("freed "); }
    void onDispose() override { tell("disposed "); }
    EventDispatcher* bubblesTo() const override { return parent; }
    void tell(const char* what) {
        if (story) *story += what;
    }
    std::string* story;
    Node* parent = nullptr;
};

TEST(Lifetime, AnObjectOutlivesTheEventInWhichItDied) {
    std::string story;
    auto node = make<Node>(&story);
    const Weak<Node> weak = node;
    node = nullptr;
    // Between the last release and the sweep the object still exists, yet a weak reference already
    // fails to lock.
    EXPECT_EQ(story, "");
    EXPECT_FALSE(weak.lock());
    Disposable::sweep();
    EXPECT_EQ(story, "disposed freed ");
    EXPECT_FALSE(weak.lock());
}

TEST(Lifetime, AnObjectThatIsHeldAgainLivesOn) {
    auto node = make<Node>();
    // The plain pointer stays good after the release only because nothing is freed before the
    // sweep. Holding the node again by then calls the sweep off for it.
    Node* plain = node.get();
    node = nullptr;
    node = plain;
    Disposable::sweep();
    EXPECT_FALSE(node->disposed());
}

TEST(Lifetime, ReachingForWhatIsNotThereNamesIt) {
    const Ref<Node> none;
    EXPECT_THROW(none->disposed(), std::logic_error);
    // `->` and `*` are both tried; the message is compared here because it has to name the missing
    // type.
    try {
        (*none).dispose();
        FAIL();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "There is no Node where one was expected");
    }
}

TEST(Lifetime, AClosureThatEndsItsOwnScopeStaysUntilItReturns) {
    Scope scope;
    auto held = std::make_shared<int>(7);
    const std::weak_ptr<int> watch = held;
    // The move makes the closure the only owner of the number, so `watch` tells exactly when the
    // closure is destroyed: not at `scope.end()`, but once the call has returned.
    const Callback<> call(scope, [&, held = std::move(held)] {
        scope.end();
        EXPECT_FALSE(watch.expired());
    });
    call();
    EXPECT_TRUE(watch.expired());
    // A callback made on a scope that has ended is inactive from the start.
    EXPECT_FALSE(Callback<>(scope, [] {}).active());
}

TEST(Lifetime, OnlyUnfinishedWorkIsUndone) {
    Scope scope;
    std::string undone;
    scope.atEnd([&] { undone += "a"; });
    scope.atEnd([&] { undone += "b"; }).finish();
    scope.atEnd([&] { undone += "c"; });
    // Undoing runs backwards, c before a, and skips b, which was finished. The scope then takes
    // new work again.
    scope.renew();
    EXPECT_EQ(undone, "ca");
    EXPECT_TRUE(scope.atEnd([] {}).active());
}

TEST(Lifetime, AnUndoThatThrowsLeavesNothingRunning) {
    const auto node = make<Node>();
    Scope listener;
    node->addEventListener(listener, "x", [] {});
    // Made before the throwing step and so undone after it: that it ends shows that the error
    // doesn't stop the rest.
    const Callback<> older(node->scope(), [] {});
    node->scope().atEnd([] { throw std::runtime_error("undo"); });
    // The handler is global, so the former one is put back once the node is disposed.
    const auto former =
        std::exchange(onCleanUpError, [](std::exception_ptr error) { EXPECT_EQ(errorText(error), "undo"); });
    node->dispose();
    onCleanUpError = former;
    EXPECT_FALSE(older.active());
    EXPECT_FALSE(node->hasEventListener("x"));
}

// The first event gives "1": `other` ends before its listener's turn, and the listener just added
// is not told yet. The second gives "1" and then "3", while the one added during it waits in turn.
// Together that is "113".
TEST(Events, ListenersMayChangeTheListWhileItIsTold) {
    const auto node = make<Node>();
    Scope scope, other;
    std::string heard;
    node->addEventListener(scope, "x", [&] {
        heard += "1";
        other.end();
        node->addEventListener(scope, "x", [&] { heard += "3"; });
    });
    node->addEventListener(other, "x", [&] { heard += "2"; });
    node->dispatchEventWith("x");
    node->dispatchEventWith("x");
    EXPECT_EQ(heard, "113");
}

// `setEventListener` leaves b alone, which belongs to another scope, and also a, which was added
// and not set. Only c gives way to d.
TEST(Events, SettingReplacesOnlyWhatTheSameScopeSet) {
    const auto node = make<Node>();
    Scope scope, other;
    std::string heard;
    node->addEventListener(scope, "x", [&] { heard += "a"; });
    node->setEventListener(other, "x", [&] { heard += "b"; });
    node->setEventListener(scope, "x", [&] { heard += "c"; });
    node->setEventListener(scope, "x", [&] { heard += "d"; });
    node->dispatchEventWith("x");
    EXPECT_EQ(heard, "abd");
}

TEST(Events, BubblingFollowsTheParentsAsTheyStoodAtTheStart) {
    const auto top = make<Node>(), middle = make<Node>(), leaf = make<Node>();
    middle->parent = top.get();
    leaf->parent = middle.get();
    Scope scope;
    std::string heard;
    // Disposing the leaf silences its second listener, and clearing `parent` comes too late to
    // change the path. So `middle` still hears the event and stops it before `top`.
    leaf->addEventListener(scope, "x", [&] {
        leaf->parent = nullptr;
        leaf->dispose();
    });
    leaf->addEventListener(scope, "x", [&] { heard += "leaf"; });
    middle->addEventListener(scope, "x", [&](Event& event) {
        heard += "middle";
        event.stopPropagation();
    });
    top->addEventListener(scope, "x", [&] { heard += "top"; });
    leaf->dispatchEventWith("x", true);
    EXPECT_EQ(heard, "middle");
}

TEST(Events, AStepThatExpectsAnotherKindIsAnError) {
    struct Special : Event {
        using Event::Event;
    };
    const auto node = make<Node>();
    int heard = 0;
    // The parameter's type is what the listener expects: a `Special` event reaches it, while a
    // plain one under the same name throws instead of being passed over.
    node->addEventListener(node->scope(), "x", [&](Special&) { ++heard; });
    Special special("x");
    node->dispatchEvent(special);
    EXPECT_THROW(node->dispatchEventWith("x"), std::bad_cast);
    EXPECT_EQ(heard, 1);
}

} // namespace
} // namespace zizod
