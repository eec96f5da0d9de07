/*
 * Makes array textures, and gathers the names of those whose sheets have gone until `freeTheDead`
 * deletes them together.
 */
#include "display/gpu/sheet.h"

#include "platform/window.h"

#include <GLES3/gl3.h>

namespace zizod {
namespace {

// Each sheet shares ownership of this list, so one that is destroyed after the static at exit can
// still leave its name.
const std::shared_ptr<std::vector<unsigned>>& deadTextures() {
    static const auto names = std::make_shared<std::vector<unsigned>>();
    return names;
}

// Leaves the new texture bound to GL_TEXTURE_2D_ARRAY, in place of what was bound there.
GLuint makeTexture(int width, int height, int layers) {
    NativeWindow::get().needGraphics();
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D_ARRAY, name);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, 1, GL_RGBA8, width, height, layers);
    for (GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D_ARRAY, filter, GL_LINEAR);
    for (GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D_ARRAY, wrap, GL_CLAMP_TO_EDGE);
    return name;
}

} // namespace

Sheet::Sheet(int width, int height, int layers)
    : width(width), height(height), layers(layers), name(makeTexture(width, height, layers)), dead_(deadTextures()) {}

void Sheet::freeTheDead() {
    auto& names = *deadTextures();
    glDeleteTextures(static_cast<GLsizei>(names.size()), names.data());
    names.clear();
}

} // namespace zizod
