#pragma once

#include <string>

/// Hands a link to the channel kit, which shares it. No answer comes back.
namespace zizod::ShareUtils {

inline constexpr auto DEFAULT_THUMB = "sharest/icon.png";

/// With `toBlog` the text serves as the title too. On iOS it needs the chat app, and says so when that is missing.
void shareLink(bool toBlog, const std::string& text, const std::string& link, const std::string& title = "",
               const std::string& thumbPath = DEFAULT_THUMB);

} // namespace zizod::ShareUtils
