/*
 * Gathers quads into a batch and draws it with OpenGL ES in one call. `frame` and `pass` both go
 * through `run`, which binds and clears a target, lets `paint` fill it and returns to the target
 * before. For each quad `cut` settles the scissor, then `add` finds its texture and appends it. A
 * batch is drawn with the texture, blend, scissor, shader and target of the moment, so whatever
 * changes one of these must call `flush` first.
 */
#include "display/gpu/renderer.h"

#include "platform/window.h"

#include <GLES3/gl3.h>

namespace zizod {
namespace {

constexpr size_t MOST_QUADS = 0x10000 / 4; // Indices have 16 bits.

std::pair<GLenum, GLenum> factorsOf(Blend blend) {
    switch (blend) {
    case Blend::none: return {GL_ONE, GL_ZERO};
    case Blend::screen: return {GL_ONE, GL_ONE_MINUS_SRC_COLOR};
    case Blend::multiply: return {GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA};
    case Blend::mask: return {GL_ZERO, GL_SRC_ALPHA};
    case Blend::erase:
    case Blend::maskInverted: return {GL_ZERO, GL_ONE_MINUS_SRC_ALPHA};
    case Blend::normal:
    case Blend::add: break;
    }
    return {GL_ONE, GL_ONE_MINUS_SRC_ALPHA};
}

void makeIndices() {
    std::vector<uint16_t> indices;
    // Two triangles share the corners 1 and 2 of each quad; the second quad gives 4, 5, 6, 5, 7,
    // 6. The pattern never changes, so the buffer is filled once and stays bound for `flush`.
    for (size_t quad = 0; quad < MOST_QUADS; ++quad)
        for (const size_t corner : {0, 1, 2, 1, 3, 2}) indices.push_back(static_cast<uint16_t>(quad * 4 + corner));
    GLuint buffer = 0;
    glGenBuffers(1, &buffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, std::ssize(indices) * 2, indices.data(), GL_STATIC_DRAW);
}

/// The vertices stay in our memory: a software driver then reads them where they are, without a copy.
void describeVertices(const GpuQuad* quads) {
    const auto attribute = [quads](GLuint index, GLint size, GLenum type, size_t offset) {
        glEnableVertexAttribArray(index);
        // Bytes are normalised, so a colour byte of 255 reaches the shader as 1; floats go as they
        // are.
        glVertexAttribPointer(index, size, type, type != GL_FLOAT, sizeof(GpuVertex),
                              reinterpret_cast<const char*>(quads) + offset);
    };
    attribute(0, 2, GL_FLOAT, offsetof(GpuVertex, x));
    attribute(1, 3, GL_FLOAT, offsetof(GpuVertex, u));
    attribute(2, 4, GL_UNSIGNED_BYTE, offsetof(GpuVertex, colour));
}

} // namespace

std::string Renderer::driver() const { return reinterpret_cast<const char*>(glGetString(GL_RENDERER)); }

Renderer& Renderer::get() {
    // The constructor already calls GL, so graphics must be there before the static is made.
    NativeWindow::get().needGraphics();
    static Renderer renderer;
    return renderer;
}

Renderer::Renderer()
    : plain_("void main() { result = textureLod(picture, spot, 0.0) * tint; }"), white_{.width = 1,
                                                                                        .height = 1,
                                                                                        .pixels =
                                                                                            Pixels({0xFFFFFFFF})} {
    makeIndices();
    quads_.reserve(MOST_QUADS); // It never grows beyond that, so it stays where it is.
    describeVertices(quads_.data());
    glGenFramebuffers(1, &framebuffer_);
    glEnable(GL_BLEND);
    glDisable(GL_DITHER);
    const std::string driver = this->driver();
    inSoftware_ = driver.starts_with("llvmpipe") || driver.starts_with("softpipe");
}

void Renderer::frame(const Sheet* sheet, uint32_t colour, const std::function<void()>& paint) {
    const auto channel = [colour](int shift) { return static_cast<float>(colour >> shift & 0xFF) / 255; };
    const NativeWindow& window = NativeWindow::get();
    pages_.countFrame();
    // Without a sheet the target is the window itself.
    run({sheet, sheet ? sheet->width : window.width(), sheet ? sheet->height : window.height()},
        {channel(16), channel(8), channel(0), 1}, paint);
}

void Renderer::pass(const Sheet& sheet, const std::function<void()>& paint) {
    run({&sheet, sheet.width, sheet.height}, {}, paint);
}

void Renderer::run(const Target& target, std::array<float, 4> colour, const std::function<void()>& paint) {
    // Passes may nest. The destructor returns to the outer target even if `paint` throws, and dead
    // sheets are freed only when the outermost pass has ended, since an outer one may still need
    // them.
    struct Return {
        Renderer& renderer;
        Target outer;
        ~Return() {
            renderer.bind(outer);
            if (--openPasses_ == 0) Sheet::freeTheDead();
        }
    } const back{*this, target_};
    ++openPasses_;
    bind(target);
    // A scissor would limit the clearing too.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(colour[0], colour[1], colour[2], colour[3]);
    glClear(GL_COLOR_BUFFER_BIT);
    paint();
}

void Renderer::bind(const Target& target) {
    // What is waiting belongs to the old target, and so does the scissor, which is in its pixels.
    flush();
    target_ = target;
    scissor_.reset();
    glBindFramebuffer(GL_FRAMEBUFFER, target.sheet ? framebuffer_ : 0);
    if (target.sheet) glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, target.sheet->name, 0, 0);
    if (target.width == 0) return;
    glViewport(0, 0, target.width, target.height);
    use(plain_);
}

void Renderer::use(const Shader& shader) const {
    // GL counts the window's rows from the bottom; the negative height tells the shader to turn
    // the picture over.
    shader.use(target_.width, target_.sheet ? target_.height : -target_.height);
}

void Renderer::shade(const Shader& shader, const std::function<void()>& paint) {
    // Quads from before must go out with the plain shader, and those of `paint` before it returns.
    // A pass opened within `paint` would bring the plain shader back too early, through `bind`.
    flush();
    use(shader);
    paint();
    flush();
    use(plain_);
}

/// Most quads lie well inside their clip. They join the batch as long as its scissor doesn't cut them either.
void Renderer::cut(const Rect& covered, const Rect& clip) {
    const Rect whole = {0, 0, 1.0 * target_.width, 1.0 * target_.height};
    std::optional<Rect> wanted;
    // A quad that its clip would cut needs that clip as scissor. One that lies inside its clip
    // goes along with whatever scissor is set, if that leaves it whole: with one of 100 by 100 at
    // the origin, a quad at (20, 20) of size 10 joins the batch, while one at (150, 20) ends it
    // and lifts the scissor.
    if (!clip.holds(covered) && clip != whole)
        wanted = clip;
    else if (!scissor_ || scissor_->holds(covered))
        return;
    if (wanted == scissor_) return;
    flush();
    scissor_ = wanted;
}

void Renderer::add(Surface* surface, GpuQuad& quad, Blend blend) {
    // Quads without a surface take a single white pixel, so the same shader gives them their plain
    // colour.
    Surface& source = surface ? *surface : white_;
    // This may flush, so it must come before `texture_` and `blend_` change.
    const Sheet* sheet = sheetOf(source);
    // GL can't reliably read from the texture that it is drawing into.
    if (!sheet || sheet == target_.sheet) return;
    // Both have the same factors, so they needn't split a batch.
    if (blend == Blend::add) blend = Blend::normal;
    if (sheet->name != texture_ || blend != blend_ || quads_.size() == MOST_QUADS) flush();
    texture_ = sheet->name;
    blend_ = blend;

    const float perColumn = 1.0F / static_cast<float>(sheet->width), perRow = 1.0F / static_cast<float>(sheet->height);
    for (GpuVertex& vertex : quad) {
        // Turns pixels of the surface into parts of the sheet: 16 on a surface that begins at 64
        // is 80 of 256, or 0.3125. The caller's quad is changed, so it can't be added a second
        // time.
        vertex.u = (vertex.u + static_cast<float>(source.x)) * perColumn;
        vertex.v = (vertex.v + static_cast<float>(source.y)) * perRow;
        vertex.layer = static_cast<float>(source.layer);
    }
    quads_.push_back(quad);
}

/// Brings the surface to the card if it isn't there. Null when it has nothing to show.
const Sheet* Renderer::sheetOf(Surface& surface) {
    if (!surface.own && !pages_.holds(surface)) {
        if (surface.pixels.empty()) return nullptr;
        if (!pages_.place(surface)) {
            // The waiting quads still point at the pages, so they are drawn before the pages are
            // cleared for new content.
            flush();
            pages_.empty();
            pages_.place(surface);
        }
    }
    const Sheet& sheet = surface.own ? *surface.own : pages_.sheet();
    // Pixels are sent only when a quad needs them.
    if (surface.unsent) sendPixels(surface, sheet);
    return &sheet;
}

void Renderer::flush() {
    if (quads_.empty()) return;
    if (scissor_) {
        // The window's scissor counts from the bottom: at a height of 480, one from 20 to 120
        // begins at 360.
        const double y = target_.sheet ? scissor_->y : target_.height - scissor_->bottom();
        glEnable(GL_SCISSOR_TEST);
        glScissor(GLint(scissor_->x), GLint(y), GLsizei(scissor_->width), GLsizei(scissor_->height));
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    const auto [source, destination] = factorsOf(blend_);
    glBlendFunc(source, destination);
    glBindTexture(GL_TEXTURE_2D_ARRAY, texture_);
    // Four corners and six indices a quad. The null is an offset into the bound index buffer, so
    // the drawing starts at its first quad.
    glDrawRangeElements(GL_TRIANGLES, 0, static_cast<GLuint>(quads_.size() * 4 - 1),
                        static_cast<GLsizei>(quads_.size() * 6), GL_UNSIGNED_SHORT, nullptr);
    quads_.clear();
    ++drawCalls_;
}

Bitmap Renderer::read(const Sheet& sheet) {
    const Target outer = target_;
    // Binding draws what is waiting, so the picture is complete, and makes the sheet the one that
    // `glReadPixels` reads from.
    bind({&sheet, sheet.width, sheet.height});
    Bitmap picture = {sheet.width, sheet.height,
                      std::vector<uint32_t>(static_cast<size_t>(sheet.width) * sheet.height)};
    glReadPixels(0, 0, sheet.width, sheet.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    // Goes back to the target before, with the plain shader and no scissor.
    bind(outer);
    return picture;
}

} // namespace zizod
