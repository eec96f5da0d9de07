#pragma once

#include "shell/gettext.h"

/// One function for each bitmap font. Each translates like `gettext`, leaves placeholders alone, and marks the text as
/// one whose characters that font should hold. Which font a field uses is said by its layout.
namespace zizod::BitmapFonts {

inline std::string anniuziti(std::string_view text) { return gettext(text); }      ///< Buttons.
inline std::string biaotiziti(std::string_view text) { return gettext(text); }     ///< Titles.
inline std::string changjinganniu(std::string_view text) { return gettext(text); } ///< Buttons of scenes.
inline std::string miaobianziti(std::string_view text) { return gettext(text); }   ///< Outlined.
inline std::string miaobianziti1(std::string_view text) { return gettext(text); }  ///< Outlined, for events.
inline std::string putong1(std::string_view text) { return gettext(text); }        ///< Plain.
inline std::string putong2(std::string_view text) { return gettext(text); }        ///< Plain, for gains.
inline std::string iconziti(std::string_view text) { return gettext(text); }       ///< On icons.
inline std::string heroiconziti(std::string_view text) { return gettext(text); }   ///< On hero icons.
inline std::string gntubiao(std::string_view text) { return gettext(text); }       ///< On function icons.

/// Passes the letters on that each font must have whatever the texts say: numbers, and the names of a hero's values.
void init();

} // namespace zizod::BitmapFonts
