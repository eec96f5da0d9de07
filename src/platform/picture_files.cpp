/*
 * Reads PNG and JPEG pictures into bitmaps and writes bitmaps as PNG. The first bytes of a file
 * decide its format, and the size in its header is checked before room is made for the pixels.
 * Bitmaps hold colours multiplied by their alpha and PNG holds them straight, so PNG pixels are
 * converted on the way in and back on the way out.
 */
#include <png.h>
#include <turbojpeg.h>

#include "platform/bad_document.h"
#include "platform/bitmap.h"
#include "platform/owned.h"

namespace zizod {
namespace {

constexpr int64_t LONGEST_SIDE = 8192;

Bitmap roomFor(int64_t width, int64_t height, const std::string& name) {
    if (width <= 0 || height <= 0 || width > LONGEST_SIDE || height > LONGEST_SIDE)
        throw BadDocument(name, "unusable size " + std::to_string(width) + " by " + std::to_string(height));
    return {int(width), int(height), std::vector<uint32_t>(width * height)};
}

/// Applies `change(channel, alpha)` to the colours of every pixel that isn't opaque.
void changeColours(std::vector<uint32_t>& pixels, auto change) {
    for (auto& pixel : pixels) {
        // The bytes lie as red, green, blue, alpha, which puts alpha on top in a little-endian
        // word.
        const uint32_t alpha = pixel >> 24;
        if (alpha == 255) continue;
        // Clear pixels become 0 without a call, since the change that writePng passes divides by
        // alpha.
        pixel = alpha == 0 ? 0
                           : alpha << 24 | change(pixel >> 16 & 255, alpha) << 16 |
                                 change(pixel >> 8 & 255, alpha) << 8 | change(pixel & 255, alpha);
    }
}

Bitmap readPng(const Bytes& file, const std::string& name) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    const Owned<png_image, png_image_free> reading(&image);
    if (!png_image_begin_read_from_memory(&image, file.data(), file.size())) throw BadDocument(name, image.message);
    Bitmap picture = roomFor(image.width, image.height, name);
    image.format = PNG_FORMAT_RGBA;
    if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr))
        throw BadDocument(name, image.message);
    // Rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100.
    changeColours(picture.pixels, [](uint32_t colour, uint32_t alpha) { return (colour * alpha + 127) / 255; });
    return picture;
}

Bitmap readJpeg(const Bytes& file, const std::string& name) {
    const Owned<void, tjDestroy> decoder(tjInitDecompress());
    const auto check = [&](int result) {
        if (result != 0) throw BadDocument(name, tjGetErrorStr2(decoder.get()));
    };
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
    int width = 0, height = 0, sampling = 0, colourSpace = 0;
    check(tjDecompressHeader3(decoder.get(), bytes, file.size(), &width, &height, &sampling, &colourSpace));
    Bitmap picture = roomFor(width, height, name);
    check(tjDecompress2(decoder.get(), bytes, file.size(), reinterpret_cast<unsigned char*>(picture.pixels.data()),
                        width, 0, height, TJPF_RGBA, TJFLAG_LIMITSCANS));
    return picture;
}

} // namespace

Bitmap readPicture(const Bytes& file, const std::string& name) {
    if (file.starts_with("\x89PNG")) return readPng(file, name);
    if (file.starts_with("\xFF\xD8")) return readJpeg(file, name);
    throw BadDocument(name, "neither PNG nor JPEG");
}

Bytes writePng(const Bitmap& picture) {
    auto straight = picture.pixels;
    // The way back for the same pixel is (100 * 255 + 64) / 128 = 199, so a round trip can lose a
    // little. The cap matters where a colour is above its alpha: 130 at alpha 128 would give 259
    // and spill into the next channel.
    changeColours(straight,
                  [](uint32_t colour, uint32_t alpha) { return std::min(255u, (colour * 255 + alpha / 2) / alpha); });
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = picture.width;
    image.height = picture.height;
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    // Room for the largest file that this picture could make; size then comes back as the real
    // length.
    Bytes file(size, '\0');
    if (!png_image_write_to_memory(&image, file.data(), &size, 0, straight.data(), 0, nullptr))
        throw std::runtime_error(std::string("Can't write a PNG file: ") + image.message);
    file.resize(size);
    return file;
}

} // namespace zizod
