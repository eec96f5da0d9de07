/*
 * Checks how objects join, leave and measure themselves in the tree of the stage. Listeners run in
 * the middle of a change and may change the tree again, so several tests look at what is left when
 * an add or a removal is upset from within. The others cover disposed objects, cycles, and the
 * difference between an object's own size and its bounds in some other space.
 */
#include "display/image.h"
#include "display/quad.h"
#include "display/stage_fixture.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

struct TreeTest : StageFixture {
    void record(Ref<DisplayObject> object, std::string name) {
        // Notes joining the stage as the name with a plus and leaving it with a minus, so that one
        // list shows the order across several objects.
        for (const std::string type : {"addedToStage", "removedFromStage"})
            object->addEventListener(scope, type, [=, this] { heard.push_back(name + (type[0] == 'a' ? "+" : "-")); });
    }
    std::vector<std::string> heard;
};

TEST_F(TreeTest, AContainerWhoseConstructorThrowsLeavesItsChildrenWithoutAParent) {
    struct Stillborn : Container {
        explicit Stillborn(Ref<DisplayObject> child) {
            add(child);
            // The child has a parent by now, but the destructor of a class whose constructor
            // throws never runs. Only that of the finished Container base does, and the child must
            // not be left pointing at it.
            throw std::runtime_error("A part is missing.");
        }
    };
    const auto child = make<Quad>(1, 1);
    EXPECT_THROW(make<Stillborn>(child), std::runtime_error);
    EXPECT_FALSE(child->parent());
}

TEST_F(TreeTest, AllDescendantsHearOfTheStageAfterTheTreeIsRightAndRaisingIsSilent) {
    const auto group = make<Container>();
    const auto leaf = make<Quad>(1, 1);
    group->add(leaf);
    record(group, "group");
    record(leaf, "leaf");
    // The group hears first, yet its leaf must count as on the stage already: the whole tree is
    // set right before anybody is told.
    group->addEventListener(scope, "addedToStage", [&] { EXPECT_TRUE(leaf->onStage()); });

    stage().add(group);
    show<Container>();
    // Adding a child again moves it to the top, from index 0 to 1 above the other container. It
    // never leaves the stage, so neither event may come a second time.
    stage().add(group);
    EXPECT_EQ(stage().indexOf(group), 1);
    group->dispose();

    EXPECT_THAT(heard, ElementsAre("group+", "leaf+", "group-", "leaf-"));
    EXPECT_TRUE(leaf->disposed());
    EXPECT_FALSE(leaf->parent());
}

TEST_F(TreeTest, AListenerMayTakeTheObjectAwayAgainOrDisposeIt) {
    const auto group = make<Container>();
    const auto leaf = make<Quad>(1, 1);
    group->add(leaf);
    record(leaf, "leaf");
    // The group is gone again before the leaf's turn, so the leaf must hear neither of joining nor
    // of leaving.
    group->addEventListener(scope, "addedToStage", [&] { group->removeFromParent(); });
    stage().add(group);
    EXPECT_THAT(heard, ElementsAre());
    EXPECT_FALSE(leaf->onStage());

    const auto moved = show<Quad>(1, 1);
    moved->addEventListener(scope, "removedFromStage", [&] { moved->dispose(); });
    // Moving the quad takes it off the stage first, and its listener disposes it there. The add
    // has to notice this and drop it, which leaves the leaf as the only child.
    group->add(moved);
    EXPECT_EQ(group->count(), 1);
}

TEST_F(TreeTest, AListenerThatAlwaysPutsTheObjectBackHasTheLastWord) {
    const auto clinging = show<Quad>(1, 1);
    clinging->addEventListener(scope, "removedFromStage", [&] { stage().add(clinging); });
    // The listener puts the quad back while this add is still under way, and the add must not then
    // overwrite the newer parent.
    make<Container>()->add(clinging);
    EXPECT_EQ(clinging->parent(), &stage());
}

TEST_F(TreeTest, ADisposedObjectKeepsItsValuesAndTakesNoOthers) {
    const auto group = show<Container>();
    group->add(make<Quad>(5, 5));
    group->x(3);
    group->dispose();

    group->x(9);
    group->add(make<Quad>(5, 5));
    stage().add(group);
    EXPECT_EQ(group->x(), 3);
    EXPECT_EQ(group->width(), 0);
    EXPECT_EQ(group->count() + stage().count(), 0);
}

TEST_F(TreeTest, NoObjectCanHoldItself) {
    const auto outer = show<Container>(), inner = make<Container>();
    outer->add(inner);
    // The group is refused before anything is changed, so inner still hangs where it was.
    EXPECT_THROW(inner->add(outer), std::invalid_argument);
    EXPECT_TRUE(inner->onStage());
}

TEST_F(TreeTest, MeasuredSizesSetTheScaleAndOwnSizesDont) {
    const auto image = make<Image>(plainTexture(40, 20));
    // A width of 0 makes the scale 0, so the next one must be reckoned from the picture's own 40:
    // 80 / 40 = 2. Height keeps the sign of a flipped picture: 60 / 20 = 3 becomes -3.
    image->width(0);
    image->width(80);
    EXPECT_EQ(image->scaleX(), 2);
    image->scaleY(-1);
    image->height(60);
    EXPECT_EQ(image->scaleY(), -3);

    const auto quad = make<Quad>(40, 20);
    quad->scale(2);
    EXPECT_EQ(quad->width(), 40);
    EXPECT_EQ(quad->bounds().width, 80);
}

TEST_F(TreeTest, BoundsCountHiddenAndClippedChildrenInAnySpace) {
    const auto group = show<Container>();
    const auto hidden = make<Quad>(10, 20);
    hidden->place(30, 0);
    hidden->visible(false);
    group->add(make<Quad>(10, 10));
    group->add(hidden);
    group->clipRect(Rect{0, 0, 5, 5});
    group->place(100, 100);
    group->scale(2);
    // The children reach from 0 to 40 and from 0 to 20, hidden and clipped parts included, and the
    // scale doubles that to 80 by 40.
    EXPECT_EQ(group->bounds(), (Rect{100, 100, 80, 40}));
    EXPECT_EQ(hidden->bounds(group->at(0)), (Rect{30, 0, 10, 20}));

    group->alignPivot(true);
    EXPECT_EQ(group->bounds(), (Rect{100, 100, 80, 40}));
    stage().fit({20, 0, 360, 640}, 720, 1280);
    // Half the size and 20 to the right: x is 100 / 2 + 20 = 70 and y is 100 / 2 = 50.
    EXPECT_EQ(group->bounds(&stage().front()), (Rect{70, 50, 40, 20}));
    // At scale 0 there is no way back from the stage into the group, so the child must be measured
    // without going through the stage.
    group->scale(0);
    EXPECT_EQ(hidden->bounds(group), (Rect{30, 0, 10, 20}));
}

} // namespace
} // namespace zizod
