/*
 * Gives a tree node its place, size and matrix, and passes word of changes up to the root. Nearly
 * all the numeric setters end in `move`, which stores the value and marks the parents stale; the
 * matrix is computed afresh from those fields whenever it is asked for. Bounds and conversions
 * between spaces build on it, and writing a width or height works backwards to a scale. Once
 * disposed of, an object ignores writes.
 */
#include "display/display_object.h"

#include "display/gpu/filter_cache.h"
#include "display/stage.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

/// Only the game's stage is not in window pixels.
Matrix rootToWindow(const DisplayObject& root) {
    const auto* stage = dynamic_cast<const Stage*>(&root);
    return stage ? stage->toWindow() : Matrix{};
}

/// The scale along one axis at which the bounds get the wanted size. `along` and `across` are what the two axes add
/// to that size at a scale of 1.
double scaleFor(double size, double scale, double along, double across, double scaleAcross) {
    // For a size of 100, with 40 along and 20 across at scale 1, this gives (100 - 20) / 40 = 2.
    // Where the other axis alone already exceeds the size, the result is 0. The caller makes sure
    // that `along` isn't 0.
    const double wanted = std::max(0.0, std::abs(size) - across * std::abs(scaleAcross)) / along;
    // A mirrored object stays mirrored, and a negative size mirrors it; both together don't cancel
    // out.
    return (scale < 0 || size < 0) ? -wanted : wanted;
}

} // namespace

DisplayObject::DisplayObject() = default;

DisplayObject::~DisplayObject() = default;

void DisplayObject::move(double& field, double value) {
    // NaN and infinities are dropped here, before they can spoil the matrices of all that lies
    // below.
    if (field == value || disposed() || !std::isfinite(value)) return;
    field = value;
    // A hidden object needs no redraw when it moves; `visible` marks the parent once it is shown
    // again.
    if (visible_) changedInParent();
}

void DisplayObject::place(double x, double y) {
    move(x_, x);
    move(y_, y);
}

void DisplayObject::scale(double both) {
    move(scaleX_, both);
    move(scaleY_, both);
}

void DisplayObject::alignPivot(bool keepPlace) {
    const Rect own = ownBounds();
    const Point centre = {own.x + own.width / 2, own.y + own.height / 2};
    if (keepPlace) {
        // Must be read before the pivot changes. A 100 by 40 picture at (10, 10) with its pivot at
        // 0 goes to place (60, 30) and pivot (50, 20), so its corner stays at (10, 10).
        const Point there = matrix().apply(centre);
        place(there.x, there.y);
    }
    pivotX(centre.x);
    pivotY(centre.y);
}

void DisplayObject::alpha(double value) { move(alpha_, std::clamp(value, 0.0, 1.0)); }

void DisplayObject::visible(bool value) {
    if (visible_ == value || disposed()) return;
    visible_ = value;
    // Starts at the parent, because `changed` on an object that has just been hidden would stop at
    // the object itself.
    changedInParent();
}

void DisplayObject::touchable(bool value) {
    if (!disposed()) touchable_ = value;
}

void DisplayObject::name(std::string value) {
    if (!disposed()) name_ = std::move(value);
}

void DisplayObject::blendMode(Blend value) {
    if (blend_ == value || disposed()) return;
    blend_ = value;
    changed();
}

void DisplayObject::filter(Ref<Filter> value) {
    if (filter_ == value || disposed()) return;
    filter_ = std::move(value);
    // A replaced filter may keep the cache, since `changed` marks its picture stale; without a
    // filter there is no use for it.
    if (!filter_) filterCache_.reset();
    changed();
}

double DisplayObject::width() const { return bounds().width; }

double DisplayObject::height() const { return bounds().height; }

void DisplayObject::width(double value) {
    // The shares are the horizontal parts of the two axes as `matrix` turns them; `height` passes
    // the vertical ones.
    stretch(value, std::cos(skewY_ + rotation_), std::sin(skewX_ + rotation_), true);
}

void DisplayObject::height(double value) {
    stretch(value, std::sin(skewY_ + rotation_), std::cos(skewX_ + rotation_), false);
}

/// Brings one side of the bounds to a size. The shares tell how much of each of its own axes lies along that side.
void DisplayObject::stretch(double size, double shareOfX, double shareOfY, bool byX) {
    // A quarter turn leaves a cosine of about 6e-17 instead of 0, and dividing by that would give
    // an enormous scale.
    constexpr double NONE = 1e-9;
    const Rect own = ownBounds();
    const double ofX = own.width * std::abs(shareOfX), ofY = own.height * std::abs(shareOfY);
    // Width normally sets scaleX and height scaleY, unless that axis adds nothing to the side. A
    // 100 by 20 object turned a quarter gets width 50 from a scaleY of 2.5. When neither axis adds
    // anything, as with empty bounds, the scale stays.
    if (ofX > NONE && (byX || ofY <= NONE))
        scaleX(scaleFor(size, scaleX_, ofX, ofY, scaleY_));
    else if (ofY > NONE)
        scaleY(scaleFor(size, scaleY_, ofY, ofX, scaleX_));
}

Rect DisplayObject::bounds(Ref<DisplayObject> space) const {
    const Matrix matrix = space ? matrixTo(space.get()) : this->matrix();
    return matrix.apply(disposed() ? Rect{} : ownBounds());
}

Matrix DisplayObject::matrix() const {
    Matrix matrix = {scaleX_, 0, 0, scaleY_};
    if (rotation_ != 0 || skewX_ != 0 || skewY_ != 0) {
        const double turnOfX = skewY_ + rotation_, turnOfY = skewX_ + rotation_;
        matrix = {scaleX_ * std::cos(turnOfX), scaleX_ * std::sin(turnOfX), -scaleY_ * std::sin(turnOfY),
                  scaleY_ * std::cos(turnOfY)};
    }
    // Shifts the origin so that the pivot lands on the object's place: with scale 2, pivot 10 and
    // x 100 it is 80, and 80 + 2 * 10 is 100 again.
    matrix.x = x_ - pivotX_ * matrix.a - pivotY_ * matrix.c;
    matrix.y = y_ - pivotX_ * matrix.b - pivotY_ * matrix.d;
    return matrix;
}

Matrix DisplayObject::matrixTo(const DisplayObject* space) const {
    // Up to the first object that holds both, and down from there: a scale of 0 further up then does no harm.
    Matrix up;
    const DisplayObject* top = this;
    // Climbs until `top` also holds `space`; without a `space` it goes on to the root.
    while (!space || !space->isInside(*top)) {
        up = up.then(top->matrix());
        if (top->parent_) {
            top = top->parent_;
            continue;
        }
        if (!space) return up;
        const DisplayObject* otherRoot = space;
        while (otherRoot->parent_) otherRoot = otherRoot->parent_;
        // The two share no root. When both are on the stage, window pixels are their common
        // ground; otherwise the coordinates of both roots are taken as the same.
        if (!onStage_ || !space->onStage_) return up.then(space->matrixTo(nullptr).inverted());
        return up.then(rootToWindow(*top)).then(space->matrixTo(nullptr).then(rootToWindow(*otherRoot)).inverted());
    }
    // If `space` is `top` itself, the way up is all there is. Otherwise the way from `space` up to
    // `top` is inverted and appended.
    return top == space ? up : up.then(space->matrixTo(top).inverted());
}

Point DisplayObject::toStage(Point own) const { return matrixTo(nullptr).apply(own); }

Point DisplayObject::fromStage(Point point) const { return matrixTo(nullptr).inverted().apply(point); }

Ref<Container> DisplayObject::parent() const { return parent_; }

bool DisplayObject::isInside(const DisplayObject& ancestor) const {
    for (const DisplayObject* object = this; object; object = object->parent_)
        if (object == &ancestor) return true;
    return false;
}

void DisplayObject::removeFromParent(bool dispose) {
    if (parent_)
        parent_->remove(this, dispose);
    else if (dispose)
        this->dispose();
}

Ref<DisplayObject> DisplayObject::hit(Point own) { return ownBounds().contains(own) ? this : nullptr; }

void DisplayObject::changed() {
    for (DisplayObject* object = this; object; object = object->parent_) {
        object->stale_ = true;
        // The hidden object itself is marked, but nothing above it shows its look, so the pictures
        // up there stay good.
        if (!object->visible_) return;
    }
}

/// Its own filter's picture stays good when it only moves or fades.
void DisplayObject::changedInParent() {
    if (parent_)
        parent_->changed();
    else
        stale_ = true;
}

void DisplayObject::detach() { removeFromParent(); }

void DisplayObject::releaseParts() {
    // A listener may have put it back while it was leaving.
    removeFromParent();
    EventDispatcher::releaseParts();
    filterCache_.reset();
}

EventDispatcher* DisplayObject::bubblesTo() const { return parent_; }

void DisplayObject::collectTree(std::vector<Ref<DisplayObject>>& objects) { objects.emplace_back(this); }

} // namespace zizod
