/*
 * Lets random actions loose on a few display objects and checks after each round that parents,
 * children and stage events still agree. act() makes one change; the listeners, tweens and tasks
 * it leaves behind call meddle(), which may act again from inside a running change. A budget of 12
 * actions a round ends that nesting. The generator keeps its default seed, so a failing sequence
 * repeats in the next run.
 */
#include "display/quad.h"
#include "display/stage_fixture.h"
#include "display/tween.h"
#include "platform/loop.h"
#include "platform/window.h"

#include <random>

namespace zizod {
namespace {

/// Changes the tree at random, also from inside listeners, tweens and touches, and checks that it stays whole.
struct MonkeyTest : StageFixture {
    static constexpr int SIDE = 40;

    ~MonkeyTest() override {
        // Clearing up may call listeners as well; with no budget left they change nothing. It
        // happens here, while the members that the listeners use still exist.
        budget = 0;
        objects = {};
        Stage::reset();
        Disposable::sweep();
    }

    int below(int limit) { return static_cast<int>(random() % limit); }
    Point somewhere() { return {1.0 * below(SIDE), 1.0 * below(SIDE)}; }

    Ref<DisplayObject> newObject() {
        const auto object = below(3) ? Ref<DisplayObject>(make<Container>()) : make<Quad>(SIDE / 2, SIDE / 2);
        // The name records the last stage event, which uncovers one told twice. The listener holds
        // a bare pointer, since a Ref in the object's own listener would keep the object alive.
        for (const std::string type : {"addedToStage", "removedFromStage"})
            object->addEventListener(object->scope(), type, [this, self = object.get()](Event& event) {
                const bool added = event.type == "addedToStage";
                EXPECT_EQ(self->onStage(), added);
                EXPECT_NE(self->name(), event.type) << "told twice";
                self->name(event.type);
                meddle();
            });
        object->addEventListener(object->scope(), "touch", [this] { meddle(); });
        return object;
    }

    void meddle() {
        while (budget > 0 && below(3)) act();
    }

    void act() {
        // This comes before the change, since a handler may call act() again before this call
        // ends.
        --budget;
        Ref<DisplayObject>& slot = objects[below(objects.size())];
        if (!slot || slot->disposed()) slot = newObject();
        // No reference is held here, so that objects also die in their own handlers.
        DisplayObject& object = *slot;
        const auto other = as<Container>(objects[below(objects.size())]);
        // An object must not go into its own descendant, so the stage is the parent instead, as it
        // is for an empty slot or one without a container.
        Container& parent = other && !other->isInside(object) ? *other : stage();
        const auto later = [this] { meddle(); };
        switch (below(16)) {
        case 0: return object.dispose();
        case 1: return object.removeFromParent();
        case 2: return parent.removeAll(below(2));
        case 3: slot = nullptr; return;
        case 4: return object.filter(below(2) ? Filter::glow(0, 1, 2) : nullptr);
        case 5: tween(parent.scope(), &object, 0.02).moveTo(below(9), below(9)).onStep(later).onEnd(later); return;
        case 6: after(object.scope(), 0, later); return;
        case 7: return below(4) ? FrameClock::get().removeTweens(&object) : cancelTouches();
        case 8:
        case 9: return sendTouch(Phase(below(5)), somewhere(), below(2));
        // The numbers 10 to 15 all come here, which makes adding the most frequent action.
        default: parent.addAt(&object, below(3));
        }
    }

    void check(const DisplayObject& object) {
        const DisplayObject* root = &object;
        for (int depth = 0; root->parent(); root = root->parent().get()) {
            ASSERT_LT(++depth, 1000) << "a ring";
            ASSERT_GE(root->parent()->indexOf(const_cast<DisplayObject*>(root)), 0);
        }
        EXPECT_EQ(object.onStage(), root == &stage());
        // For an object still in use the last event told must fit its place; one that was never
        // added has an empty name and is off the stage.
        if (object.disposed())
            EXPECT_FALSE(object.parent());
        else
            EXPECT_EQ(object.name() == "addedToStage", object.onStage());
    }

    std::minstd_rand random;
    std::array<Ref<DisplayObject>, 6> objects;
    int budget = 0;
};

TEST_F(MonkeyTest, TheTreeStaysWholeWhateverHandlersDoToIt) {
    NativeWindow::get().resize(SIDE, SIDE);
    const int errors = Loop::get().errorsReported();
    for (int round = 0; round < 20000 && !HasFailure(); ++round) {
        budget = 12;
        Loop::get().event([&] { act(); });
        step();
        for (const auto& object : objects)
            if (object) check(*object);
        if (round % 100 == 0) stage().capture();
    }
    EXPECT_EQ(Loop::get().errorsReported(), errors);
}

} // namespace
} // namespace zizod
