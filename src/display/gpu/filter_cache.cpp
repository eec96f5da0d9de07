/*
 * Turns an object with a filter into a finished picture. The constructor measures what the object
 * draws, makes a texture with room for the filter's margin, and draws the object into it. A
 * `Darkroom` then takes that texture through the effects in order, each working on the picture
 * that the one before left. The last picture is kept together with its place, and with the shape
 * and scale by which `holds` tells whether it still fits.
 */
#include "display/gpu/filter_cache.h"

#include "display/gpu/renderer.h"
#include "display/render_texture.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

// The shader's `weights` has one place more than this, for the middle; change both together.
constexpr int MOST_TAPS = 16;

// With a strength other than 0 only the blurred alpha counts, and comes out in the quad's colour: where the object is,
// or for a strength below 0 where it isn't.
constexpr auto BLUR_SOURCE = R"(
uniform vec2 stride;
uniform int taps;
uniform float weights[17];
uniform float strength;
void main() {
    vec4 sum = texture(picture, spot) * weights[0];
    for (int i = 1; i <= taps; ++i) {
        vec3 away = vec3(stride * float(i), 0.0);
        sum += (textureLod(picture, spot + away, 0.0) + textureLod(picture, spot - away, 0.0)) * weights[i];
    }
    float cover = strength < 0.0 ? 1.0 - sum.a : sum.a;
    result = strength == 0.0 ? sum : tint * min(1.0, cover * abs(strength));
})";

// Added light has colour without alpha; it is treated as covering as much as it shines, and stays light.
constexpr auto COLOURS_SOURCE = R"(
uniform mat4 factors;
uniform vec4 offsets;
void main() {
    vec4 seen = texture(picture, spot);
    float cover = max(max(seen.a, seen.r), max(max(seen.g, seen.b), 0.0001));
    vec4 changed = clamp(factors * vec4(seen.rgb / cover, cover) + offsets, 0.0, 1.0);
    result = vec4(changed.rgb, seen.a / cover) * changed.a;
})";

/// Runs effects over a picture, each pass into a new texture of the same size.
class Darkroom {
public:
    Darkroom(Ref<Texture> picture, double scale) : picture(std::move(picture)), scale_(scale) {}

    void operator()(const Filter::Blur& blur) {
        // A blur across and then one down give the blur of a whole area with far fewer samples. An
        // axis without reach is skipped. `picture` is replaced only when its pass is over, so the
        // pass can read the old one.
        for (int round = 0; round < blur.rounds; ++round)
            for (const Point reach : {Point{blur.reach.x, 0}, Point{0, blur.reach.y}})
                if (reach != Point{}) picture = pass([&](Painter& painter) { drawBlurred(painter, *picture, reach); });
    }

    void operator()(const Filter::Halo& halo) {
        // The shader reads the sign of the strength as inside or outside and 0 as a plain blur, so
        // neither may get there as a strength.
        if (halo.strength <= 0) return;
        // Holds on to the sharp object, as the blurring replaces `picture`.
        const auto object = picture;
        const auto drawObject = [&](Painter& painter, Blend blend) {
            painter.push({}, 1, blend);
            painter.quad(object.get(), whole());
            painter.pop();
        };
        // All rounds but the last are plain blurs. The last is done by hand below, so that its
        // second half can also move, tint and strengthen the halo without a further pass.
        const Point reach = halo.blur.reach;
        (*this)(Filter::Blur{reach, halo.blur.rounds - 1});
        const auto across = pass([&](Painter& painter) { drawBlurred(painter, *picture, {reach.x, 0}); });
        picture = pass([&](Painter& painter) {
            painter.push(Matrix::moving(halo.offset.x, halo.offset.y), halo.alpha);
            // A blurred alpha of 0.3 at strength 2 covers 0.6. Inwards it counts from the other
            // side: 1 - 0.3 = 0.7, doubled and held at 1.
            drawBlurred(painter, *across, {0, reach.y}, halo.inner ? -halo.strength : halo.strength, halo.colour);
            painter.pop();
            // The halo is already in the texture, and the object's alpha now cuts it: here it
            // stays only within the object, for `cutOut` only outside.
            if (halo.inner) return drawObject(painter, Blend::mask);
            if (halo.object == Filter::Halo::cutOut) drawObject(painter, Blend::maskInverted);
            if (halo.object == Filter::Halo::shown) drawObject(painter, Blend::normal);
        });
        // The mask had to work on the halo alone, so a visible object needs one more pass, with
        // the light laid over it.
        if (!halo.inner || halo.object != Filter::Halo::shown) return;
        picture = pass([&](Painter& painter) {
            drawObject(painter, Blend::normal);
            painter.quad(picture.get(), whole());
        });
    }

    void operator()(const Filter::Colours& colours) {
        static const Shader shader(COLOURS_SOURCE);
        std::array<float, 16> factors{};
        std::array<float, 4> offsets{};
        for (size_t row = 0; row < 4; ++row) {
            // Of each five numbers four are factors and the fifth an offset, where 255 becomes 1.
            std::copy_n(&colours.matrix[row * 5], 4, &factors[row * 4]);
            offsets[row] = static_cast<float>(colours.matrix[row * 5 + 4] / 255);
        }
        picture = pass([&](Painter& painter) {
            Renderer::get().shade(shader, [&] {
                // Uniforms go to the shader in use, so they are set inside `shade`. GL_TRUE is
                // needed because the factors lie row by row, while GL expects columns.
                glUniformMatrix4fv(shader.uniform("factors"), 1, GL_TRUE, factors.data());
                glUniform4fv(shader.uniform("offsets"), 1, offsets.data());
                painter.quad(picture.get(), whole());
            });
        });
    }

    Ref<Texture> picture;

private:
    Corners whole() const { return cornersOf({0, 0, picture->width(), picture->height()}); }

    Ref<Texture> pass(const std::function<void(Painter&)>& paint) const {
        const auto result = RenderTexture::create(picture->width(), picture->height(), scale_);
        result->draw(paint);
        return result;
    }

    /// Along one axis, by a bell curve that has all but ended at `reach`.
    void drawBlurred(Painter& painter, const Texture& source, Point reach, double strength = 0,
                     uint32_t colour = 0) const {
        static const Shader shader(BLUR_SOURCE);
        // One of the two reaches is 0, so the sum is the length in pixels. A reach of 5 at scale 2
        // takes 10 taps a pixel apart; one of 20 takes 16 taps 2.5 pixels apart. At least one tap
        // keeps a reach of 0 from dividing by zero.
        const int taps = std::clamp(static_cast<int>(std::ceil((reach.x + reach.y) * scale_)), 1, MOST_TAPS);
        std::array<float, MOST_TAPS + 1> weights{};
        // The loop counts every weight twice, for both sides, but the middle is sampled once.
        // Starting at -1 takes its second 1 away again, so the picture keeps its brightness.
        float sum = -1;
        for (int i = 0; i <= taps; ++i) sum += 2 * (weights[i] = std::exp(-2.5F * float(i * i) / float(taps * taps)));
        for (float& weight : weights) weight /= sum;
        Renderer::get().shade(shader, [&] {
            // The stride is a part of the whole texture, not a number of pixels.
            glUniform2f(shader.uniform("stride"), float(reach.x / source.width() / taps),
                        float(reach.y / source.height() / taps));
            glUniform1i(shader.uniform("taps"), taps);
            glUniform1fv(shader.uniform("weights"), weights.size(), weights.data());
            glUniform1f(shader.uniform("strength"), float(strength));
            painter.quad(&source, whole(), colour);
        });
    }

    double scale_;
};

/// The pixels that the object really draws on: glows of texts, limbs of figures and particles lie outside all bounds.
std::optional<Rect> coveredBy(DisplayObject& object, const Matrix& toPixels, double scale) {
    constexpr double far = 1e6;
    // The clip is so wide that it cuts nothing off the measure.
    Painter measurer(nullptr, {-far, -far, 2 * far, 2 * far}, toPixels, scale);
    object.render(measurer);
    return measurer.measured();
}

} // namespace

FilterCache::FilterCache(DisplayObject& object, const Matrix& shape, double scale) : shape_(shape), scale_(scale) {
    // The object must have a filter; it is used below without asking.
    const Ref<Filter> filter = object.filter();
    const auto covered = coveredBy(object, shape.then(Matrix::scaling(scale, scale)), scale);
    // The shape and scale are already kept, so `holds` is true for the empty result too.
    if (!covered) return;
    // Works in pixels, with one to spare on each side, and begins on a whole one. At scale 2, with
    // a margin of 4, a span from 3 to 13.5 grows to -6 to 22.5: 29 pixels, or 14.5 units, from -3
    // on.
    const Rect wanted = covered->grown(filter->margin().x * scale + 1, filter->margin().y * scale + 1);
    const double left = std::floor(wanted.x), top = std::floor(wanted.y);
    const auto content = RenderTexture::create(std::ceil(wanted.right() - left) / scale,
                                               std::ceil(wanted.bottom() - top) / scale, scale);
    place_ = {left / scale, top / scale, content->width(), content->height()};
    content->draw([&](Painter& painter) {
        // Moves the corner of `place_` to the corner of the texture.
        painter.push(shape.then(Matrix::moving(-place_.x, -place_.y)));
        object.render(painter);
    });

    Darkroom darkroom(content, scale);
    for (const Filter::Effect& effect : filter->effects()) std::visit(darkroom, effect);
    picture_ = darkroom.picture;
}

} // namespace zizod
