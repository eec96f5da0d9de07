/*
 * Finds an installed font through Fontconfig, opens it with FreeType for drawing and with HarfBuzz
 * for measuring, and turns its glyphs into pixels. Text goes through shape() first, which gives
 * glyph numbers and places as shares of the font size; picture() takes such a number with a size
 * in pixels and draws it only when GlyphPages doesn't have it yet. Both libraries read the same
 * file and index, so a glyph number from one means the same glyph in the other. When the font
 * couldn't be opened, the shaper stays null and has() and shape() answer with nothing.
 */
#include "display/text/typeface.h"

#include "base/log.h"

#include <fontconfig/fontconfig.h>
#include <freetype/freetype.h>
#include <freetype/ftglyph.h>
#include <freetype/ftstroke.h>
#include <hb.h>

#include <cmath>

namespace zizod {
namespace {

// The release function is part of the type, so the deleter carries no state. unique_ptr skips the
// deleter for null, so a handle that was never made needs no check.
template<auto destroy> struct Destroy {
    void operator()(auto* handle) const { destroy(handle); }
};
template<class T, auto destroy> using Owned = std::unique_ptr<T, Destroy<destroy>>;

// HarfBuzz counts in whole numbers, so this sets how finely one font size is divided: an advance
// of 1024 leaves shape() as 0.5.
constexpr int SHAPING_UNITS = 2048;

struct FontFile {
    std::string path;
    int index = 0;
};

// Fontconfig gives its nearest match rather than insisting on the exact name. An empty path means
// that there was no match or that it had no file.
FontFile installedFont(const char* family, bool bold) {
    static const Owned<FcConfig, FcConfigDestroy> config(FcInitLoadConfigAndFonts());
    const Owned<FcPattern, FcPatternDestroy> wanted(FcPatternCreate());
    FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(family));
    FcPatternAddInteger(wanted.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
    FcDefaultSubstitute(wanted.get());

    FcResult result{};
    const Owned<FcPattern, FcPatternDestroy> match(FcFontMatch(config.get(), wanted.get(), &result));
    FcChar8* path = nullptr;
    if (!match || FcPatternGetString(match.get(), FC_FILE, 0, &path) != FcResultMatch) return {};
    // The path belongs to the match, so it is copied before the match is released on return.
    FontFile file{reinterpret_cast<const char*>(path)};
    // One file can hold several fonts. A match without an index leaves the 0 from FontFile.
    FcPatternGetInteger(match.get(), FC_INDEX, 0, &file.index);
    return file;
}

// Packs each pixel with red in the lowest byte and alpha in the highest. Modes other than BGRA and
// 8-bit grey give transparent pixels of the same size.
Bitmap pixelsOf(const FT_Bitmap& source) {
    Bitmap bitmap{int(source.width), int(source.rows)};
    bitmap.pixels.reserve(size_t(source.width) * source.rows);
    for (int y = 0; y < bitmap.height; ++y) {
        // The pitch is the step between rows in bytes and can exceed the width because of padding.
        const unsigned char* row = source.buffer + y * source.pitch;
        for (int x = 0; x < bitmap.width; ++x) {
            if (source.pixel_mode == FT_PIXEL_MODE_BGRA) {
                const unsigned char* pixel = row + 4 * x;
                bitmap.pixels.push_back(pixel[2] | pixel[1] << 8 | pixel[0] << 16 | uint32_t(pixel[3]) << 24);
            } else {
                // Coverage goes into all four bytes, which is white with premultiplied alpha: 0x80
                // becomes 0x80808080.
                bitmap.pixels.push_back(source.pixel_mode == FT_PIXEL_MODE_GRAY ? row[x] * 0x01010101u : 0);
            }
        }
    }
    return bitmap;
}

struct Drawn {
    Bitmap pixels;
    Point corner;
};

Drawn drawOutline(FT_Library library, FT_Face face, uint32_t index, int size, double rim) {
    FT_Glyph glyph = nullptr;
    // Embedded bitmaps are refused because the stroker needs an outline. FreeType returns nonzero
    // on an error, so the chain stops at the first failure.
    if (FT_Set_Pixel_Sizes(face, 0, size) || FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) ||
        FT_Get_Glyph(face->glyph, &glyph))
        return {};
    if (FT_Stroker stroker = nullptr; rim > 0 && !FT_Stroker_New(library, &stroker)) {
        // The radius is in 64ths of a pixel: a rim of 1.5 becomes 96.
        FT_Stroker_Set(stroker, std::lround(rim * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // The outer border alone gives a filled, grown letter instead of a hollow one. The last
        // argument frees the old glyph and puts the new one in its place.
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    const bool failed = FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true);
    // Ownership starts only here because the calls above may replace the glyph; a failed
    // conversion leaves the outline, which is released as well.
    const Owned<FT_GlyphRec, FT_Done_Glyph> owned(glyph);
    if (failed) return {};
    const auto& drawn = *reinterpret_cast<FT_BitmapGlyph>(glyph);
    // FreeType counts the top upwards from the baseline and the corner counts downwards, so a top
    // of 20 becomes -20.
    return {pixelsOf(drawn.bitmap), {double(drawn.left), double(-drawn.top)}};
}

/// Coloured fonts hold pictures of one size.
Drawn drawPicture(FT_Face face, uint32_t index, int size) {
    if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, index, FT_LOAD_COLOR)) return {};
    const Bitmap whole = pixelsOf(face->glyph->bitmap);
    if (whole.pixels.empty()) return {};
    // Pictures made for 100 pixels to the em get a scale of 0.2 at size 20.
    const double scale = double(size) / face->size->metrics.y_ppem;
    return {whole.scaled(scale),
            {std::round(face->glyph->bitmap_left * scale), std::round(-face->glyph->bitmap_top * scale)}};
}

} // namespace

// Members are destroyed in reverse order, so the face goes before the library that it came from;
// keep the library first.
struct Typeface::Handles {
    Owned<FT_LibraryRec_, FT_Done_FreeType> library;
    Owned<FT_FaceRec, FT_Done_Face> face;
    Owned<hb_font_t, hb_font_destroy> shaper;
    Owned<hb_buffer_t, hb_buffer_destroy> buffer{hb_buffer_create()};
};

// Each kind is opened on first use and then kept. A new kind needs a longer array as well as a
// family here.
Typeface& Typeface::get(Kind kind) {
    static std::optional<Typeface> opened[3];
    auto& typeface = opened[static_cast<int>(kind)];
    if (!typeface) typeface.emplace(kind == Kind::emoji ? "Noto Color Emoji" : "Noto Sans CJK SC", kind == Kind::bold);
    return *typeface;
}

Typeface::Typeface(const char* family, bool bold) : handles_(std::make_unique<Handles>()) {
    const FontFile file = installedFont(family, bold);
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    const bool failed = FT_Init_FreeType(&library) || FT_New_Face(library, file.path.c_str(), file.index, &face);
    // Taken over before the check, so the library is released even when only the face failed to
    // open.
    handles_->library.reset(library);
    if (failed) {
        logLine(std::string("font ") + family + ": " +
                (file.path.empty() ? "not installed" : "can't read " + file.path));
        return;
    }
    handles_->face.reset(face);
    const Owned<hb_blob_t, hb_blob_destroy> blob(hb_blob_create_from_file(file.path.c_str()));
    // HarfBuzz counts references: the font keeps this face and the face keeps the blob, so both
    // local handles may end here.
    const Owned<hb_face_t, hb_face_destroy> tables(hb_face_create(blob.get(), file.index));
    handles_->shaper.reset(hb_font_create(tables.get()));
    hb_font_set_scale(handles_->shaper.get(), SHAPING_UNITS, SHAPING_UNITS);
}

Typeface::~Typeface() = default;

bool Typeface::has(char32_t character) const {
    hb_codepoint_t glyph = 0;
    return handles_->shaper && hb_font_get_nominal_glyph(handles_->shaper.get(), character, &glyph);
}

bool Typeface::isColoured() const { return handles_->face && !FT_IS_SCALABLE(handles_->face); }

std::vector<Typeface::Shaped> Typeface::shape(std::u32string_view run) const {
    if (!handles_->shaper) return {};
    hb_buffer_t* buffer = handles_->buffer.get();
    // This also drops the direction and language, so they are set anew for each run.
    hb_buffer_clear_contents(buffer);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(run.data()), int(run.size()), 0, -1);
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_set_language(buffer, hb_language_from_string("zh-cn", -1));
    // Fills in only what is still unset, here the script.
    hb_buffer_guess_segment_properties(buffer);
    // Without ligatures a caret can stand between any two letters.
    const hb_feature_t noLigatures{HB_TAG('l', 'i', 'g', 'a'), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
    hb_shape(handles_->shaper.get(), buffer, &noLigatures, 1);

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, nullptr);
    constexpr double unit = 1.0 / SHAPING_UNITS;
    std::vector<Shaped> shaped;
    // After shaping, codepoint is a glyph number and cluster an index into the run. HarfBuzz's y
    // points up, so the offset changes its sign.
    for (unsigned i = 0; i < count; ++i)
        shaped.push_back({glyphs[i].codepoint, glyphs[i].cluster, places[i].x_advance * unit,
                          Point{places[i].x_offset * unit, -places[i].y_offset * unit}});
    return shaped;
}

const GlyphPicture& Typeface::picture(uint32_t glyph, int size, double rim) {
    // The rim is rounded to quarters and drawn from the key, so all rims that share an entry look
    // alike: 0.6 becomes 2 quarters and is drawn as 0.5.
    const GlyphPages::Key key{this, glyph, size, int(std::lround(rim * 4))};
    if (const GlyphPicture* known = GlyphPages::get().find(key)) return *known;
    FT_Face face = handles_->face.get();
    const Drawn drawn = isColoured() ? drawPicture(face, glyph, size)
                                     : drawOutline(handles_->library.get(), face, glyph, size, key.rimQuarters / 4.0);
    return GlyphPages::get().add(key, drawn.pixels, drawn.corner);
}

} // namespace zizod
