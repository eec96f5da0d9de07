/*
 * Builds a GL program from the vertex stage kept here and a fragment body from the caller, then
 * aims it at a target. The constructor compiles, links and looks up `toClip`, which `use` sets
 * before drawing. A stage that fails throws, so a finished Shader holds a linked program.
 */
#include "display/gpu/shader.h"

#include "platform/window.h"

#include <GLES3/gl3.h>

#include <array>
#include <stdexcept>

namespace zizod {
namespace {

constexpr auto VERTEX_SOURCE = R"(#version 300 es
layout(location = 0) in vec2 place;
layout(location = 1) in vec3 source;
layout(location = 2) in vec4 colour;
uniform vec4 toClip;
out vec3 spot;
out vec4 tint;
void main() {
    gl_Position = vec4(place * toClip.xy + toClip.zw, 0.0, 1.0);
    spot = source;
    tint = colour;
})";

// The caller's body is appended to this, since `#version` must come first. GLSL ES has no default
// precision here for floats or array samplers.
constexpr auto FRAGMENT_HEAD = R"(#version 300 es
precision highp float;
uniform mediump sampler2DArray picture;
in vec3 spot;
in vec4 tint;
out vec4 result;
)";

void attach(GLuint program, GLenum kind, const char* source) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        std::array<char, 1024> fault{};
        glGetShaderInfoLog(shader, fault.size(), nullptr, fault.data());
        throw std::runtime_error(std::string("The graphics driver refuses a shader: ") + fault.data());
    }
    glAttachShader(program, shader);
    // GL keeps an attached shader until its program lets it go.
    glDeleteShader(shader);
}

} // namespace

Shader::Shader(const std::string& fragment) {
    NativeWindow::get().needGraphics();
    program_ = glCreateProgram();
    attach(program_, GL_VERTEX_SHADER, VERTEX_SOURCE);
    attach(program_, GL_FRAGMENT_SHADER, (FRAGMENT_HEAD + fragment).c_str());
    glLinkProgram(program_);
    GLint linked = 0;
    glGetProgramiv(program_, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error("The graphics driver can't link a shader.");
    toClip_ = uniform("toClip");
}

void Shader::use(int width, int height) const {
    glUseProgram(program_);
    // Sets the program in use, so glUseProgram goes first. With 800 by -600, y = 0 gives 1, the
    // top, and y = 600 gives -1.
    glUniform4f(toClip_, 2.0F / static_cast<float>(width), 2.0F / static_cast<float>(height), -1, height < 0 ? 1 : -1);
}

int Shader::uniform(const char* name) const { return glGetUniformLocation(program_, name); }

} // namespace zizod
