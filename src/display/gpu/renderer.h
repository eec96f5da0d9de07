#pragma once

#include "display/blend.h"
#include "display/gpu/shader.h"
#include "display/gpu/texture_pages.h"
#include "platform/bitmap.h"

#include <array>
#include <functional>

namespace zizod {

/// Place and source are pixels, of the target and of the surface.
struct GpuVertex {
    float x, y, u, v, layer;
    uint32_t colour;
};
using GpuQuad = std::array<GpuVertex, 4>;

/// Gathers quads and sends them to the graphics card in as few calls as their order allows.
class Renderer {
public:
    /// Its first use opens the graphics context.
    static Renderer& get();

    /// Fills a sheet, or the window, with a colour and lets `paint` draw on it.
    void frame(const Sheet* sheet, uint32_t colour, const std::function<void()>& paint);
    /// The same over nothing. Passes may nest.
    void pass(const Sheet& sheet, const std::function<void()>& paint);
    static bool drawing() { return openPasses_ > 0; }

    /// Sees to it that the next quad, which covers that rectangle, is cut to `clip`.
    void cut(const Rect& covered, const Rect& clip);
    /// Without a surface the quad is plain. Its sources are changed.
    void add(Surface* surface, GpuQuad& quad, Blend blend);
    /// Draws what `paint` adds with another shader, whose uniforms it may set first.
    void shade(const Shader& shader, const std::function<void()>& paint);

    /// True where the processor does the work of a graphics card.
    bool inSoftware() const { return inSoftware_; }
    /// How the graphics driver describes itself.
    std::string driver() const;
    Bitmap read(const Sheet& sheet);
    /// Not while drawing. What is still shown is sent again with the next frame.
    void dropPictures() { pages_.empty(); }
    /// Since the start.
    int drawCalls() const { return drawCalls_; }

private:
    struct Target {
        const Sheet* sheet = nullptr;
        int width = 0, height = 0;
    };

    Renderer();
    void run(const Target& target, std::array<float, 4> colour, const std::function<void()>& paint);
    void bind(const Target& target);
    void use(const Shader& shader) const;
    const Sheet* sheetOf(Surface& surface);
    void flush();

    static inline int openPasses_ = 0;
    Shader plain_;
    TexturePages pages_;
    Surface white_;
    unsigned framebuffer_ = 0;
    Target target_;
    int drawCalls_ = 0;
    bool inSoftware_ = false;

    // The batch, and what its quads have in common.
    std::vector<GpuQuad> quads_;
    unsigned texture_ = 0;
    Blend blend_ = Blend::normal;
    std::optional<Rect> scissor_;
};

} // namespace zizod
