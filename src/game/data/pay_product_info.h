#pragma once

#include <string>

namespace zizod {

/// One product that is sold for real money through the channel.
struct PayProductInfo {
    std::string id; ///< What `CoopSdk::pay` takes.
    std::string name;
    std::string desc;  ///< Empty for a hidden product.
    std::string price; ///< The amount, without its currency.
    int icon = 0;
    bool recommend = false;
    bool needHide = false;
    std::string channelKey; ///< The channel's own name for it.
};

} // namespace zizod
