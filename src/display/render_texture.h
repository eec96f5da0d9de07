#pragma once

#include <functional>

#include "display/painter.h"
#include "display/texture.h"

namespace zizod {

/// A texture that display objects are drawn into, whether they are on the stage or not.
class RenderTexture : public Texture {
public:
    /// A scale of -1 is the stage's.
    static Ref<RenderTexture> create(double width, double height, double scale = -1);
    RenderTexture(std::shared_ptr<Surface> surface, double scale) : Texture(std::move(surface), scale), scale_(scale) {}

    /// Clears it and runs one pass, in the texture's units. It may be called inside a `render`.
    void draw(const std::function<void(Painter&)>& pass);
    /// What it holds now.
    Bitmap read() const;

private:
    double scale_;
};

} // namespace zizod
