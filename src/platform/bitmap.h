#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/text.h"

namespace zizod {

/// A picture in memory, rows from the top. A pixel's bytes are R, G, B, A (0xAABBGGRR), colours premultiplied by alpha.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels = {};

    /// A part of it; what lies outside the picture is transparent.
    Bitmap cut(int x, int y, int w, int h) const;

    /// Smoothly resized, to at least one pixel each way.
    Bitmap scaled(double factor) const;
};

/// Reads a PNG or JPEG file. Throws `BadDocument`, which tells `name`, when it is broken or absurdly large.
Bitmap readPicture(const Bytes& file, const std::string& name = "picture");

Bytes writePng(const Bitmap& picture);

} // namespace zizod
