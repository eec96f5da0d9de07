#pragma once

#include <string_view>

#include "display/container.h"

namespace zizod {

/// Asks a view class for an object with empty fields, which the layout parser is about to fill.
struct Unbuilt {};

/// A container that was built from a layout, and the base of the generated view classes ("views/ui114.h").
class UISprite : public Container {
public:
    /// For names that are made at run time: `view->child<UITextField>("text" + std::to_string(i))`.
    template<class T = DisplayObject> Ref<T> child(std::string name) const { return as<T>(find(std::move(name))); }

    /// The `width` and `height` of its layout or template, in stage units; none when the layout doesn't say.
    std::optional<Point> designSize() const override { return designSize_; }

protected:
    /// Becomes the body of a prepared layout, or one of its templates. Throws when the layout isn't prepared.
    void buildFrom(std::string_view layout, std::string_view templateName);

    /// A view class stores the child in its field of that name.
    virtual void bindChild(std::string_view, const Ref<DisplayObject>&) {}
    /// The name of a field that should have been filled and is empty, if there is one.
    virtual const char* missingChild() const { return nullptr; }

private:
    friend class NodeBuilder;

    std::optional<Point> designSize_;
};

} // namespace zizod
