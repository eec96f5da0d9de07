#pragma once

#include <array>
#include <optional>
#include <vector>

#include "display/display_object.h"
#include "display/texture.h"

namespace zizod {

/// A corner of a quad: its place, the spot of the texture that it shows (0 to 1), and its alpha.
struct Vertex {
    double x = 0, y = 0, u = 0, v = 0, alpha = 1;

    bool operator==(const Vertex&) const = default;
};

/// Top left, top right, bottom left, bottom right.
using Corners = std::array<Vertex, 4>;

/// The corners that show `source`, by default the whole texture, in `place`.
Corners cornersOf(const Rect& place, const Rect& source = {0, 0, 1, 1});

class Renderer;

/// What `render` draws with. It keeps the matrix, alpha, blend mode and clip of the way down the tree.
class Painter {
public:
    /// Draws through `renderer` into `area` of its target. Without a renderer it only measures what would be drawn.
    Painter(Renderer* renderer, const Rect& area, const Matrix& matrix, double pixelsPerUnit);

    /// What follows is drawn through this matrix too, until `pop`.
    void push(const Matrix& matrix, double alpha = 1, Blend blend = Blend::normal);
    void pop();
    /// Cuts what follows to a rectangle of the present coordinates, until the next `pop`.
    void clip(const Rect& rect);

    /// The colour tints the texture; without a texture the quad is filled with it.
    void quad(const Texture* texture, const Corners& corners, uint32_t colour = 0xFFFFFF);
    /// Draws an object, child or not, with its alpha, blend mode and filter. A hidden one is left out.
    void draw(const Ref<DisplayObject>& object, const Matrix* inPlaceOfItsOwn = nullptr, double alpha = 1);

    /// From the present coordinates to the pixels of the target.
    const Matrix& matrix() const { return state_.matrix; }
    /// What lies outside this rectangle of the present coordinates is not seen.
    Rect inView() const { return state_.matrix.inverted().apply(state_.clip); }
    /// Pixels of the target in a unit of the root that is being drawn.
    double pixelsPerUnit() const { return pixelsPerUnit_; }
    /// The pixels that the quads so far would cover. Only a painter without a renderer knows them.
    std::optional<Rect> measured() const { return measured_; }

private:
    struct State {
        Matrix matrix;
        double alpha = 1;
        Blend blend = Blend::normal;
        Rect clip;
    };

    void drawFiltered(DisplayObject& object, const Matrix& own);

    Renderer* renderer_;
    double pixelsPerUnit_;
    State state_;
    std::vector<State> saved_;
    std::optional<Rect> measured_;
};

} // namespace zizod
