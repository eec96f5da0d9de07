#pragma once

#include <optional>
#include <vector>

#include "display/display_object.h"

namespace zizod {

/// Holds other objects and draws them in order, later ones above. An empty `Ref` given to any function does nothing.
class Container : public DisplayObject {
public:
    ~Container() override;

    /// Puts it on top. A child that is already here is only raised, without events.
    void add(Ref<DisplayObject> child);
    /// The index is kept within the children there are.
    virtual void addAt(Ref<DisplayObject> child, int index);
    void remove(Ref<DisplayObject> child, bool dispose = false);
    void removeAll(bool dispose = false);

    int count() const { return static_cast<int>(children_.size()); }
    /// Empty when there is no such child.
    Ref<DisplayObject> at(int index) const;
    /// -1 when it is no child.
    int indexOf(Ref<DisplayObject> child) const;
    /// The first direct child of exactly that name.
    Ref<DisplayObject> find(std::string name) const;
    /// The living list: copy it before a loop that adds or removes.
    const std::vector<Ref<DisplayObject>>& children() const { return children_; }

    /// Nothing outside it is drawn or touched. It is given in the container's own coordinates and stays upright.
    std::optional<Rect> clipRect() const { return clip_; }
    void clipRect(std::optional<Rect> value);
    /// A touch group stands as the target for all it holds.
    bool touchGroup() const { return touchGroup_; }
    void touchGroup(bool value);

    Rect ownBounds() const override;
    Ref<DisplayObject> hit(Point own) override;
    void render(Painter& painter) override;

protected:
    /// Runs after a child has come, gone or changed its place in the order.
    virtual void childrenChanged() {}
    void releaseParts() override;

private:
    void collectTree(std::vector<Ref<DisplayObject>>& objects) override;
    void unlink(DisplayObject& child);
    static void tellStage(DisplayObject& top);

    std::vector<Ref<DisplayObject>> children_;
    std::optional<Rect> clip_;
    bool touchGroup_ = false;
};

} // namespace zizod
