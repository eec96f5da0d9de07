#pragma once

#include <string>

namespace zizod {

/// A program that draws the renderer's quads. It lives as long as the graphics context does.
class Shader {
public:
    /// `fragment` defines `main`. It reads `picture`, `spot` and `tint`, and writes `result`, all premultiplied.
    explicit Shader(const std::string& fragment);

    /// Makes it the one that draws, into a target of this size. A negative height puts the first row at the top.
    void use(int width, int height) const;
    int uniform(const char* name) const;

private:
    unsigned program_;
    int toClip_;
};

} // namespace zizod
