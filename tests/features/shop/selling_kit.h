#pragma once

#include "game/coop_sdk.h"

namespace zizod {

/// A channel kit that keeps the products, and notes what it is asked to sell.
struct SellingKit : CoopSdk {
    /// Makes one the current kit until the session ends, with the products that the login has fetched.
    static Ref<SellingKit> install(std::string platform = "");

    Value loginData() override { return Value::map({{"pf", platform}}); }
    void paylist(std::vector<PayProductInfo> given) override { products = std::move(given); }
    std::vector<PayProductInfo> paylist() override { return products; }
    void pay(const std::string& productId) override { asked.push_back(productId); }
    void openVIP() override { asked.push_back("membership"); }

    std::string platform;
    std::vector<PayProductInfo> products;
    std::vector<std::string> asked;
};

} // namespace zizod
