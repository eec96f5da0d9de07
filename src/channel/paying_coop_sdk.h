#pragma once

#include "channel/game_coop_sdk.h"

namespace zizod {

struct CreateOrderIdDto;

/// The kit of a channel that sells for real money. The server makes an order for the product, the channel takes the
/// payment, and the goods come as pushes.
class PayingCoopSdk : public GameCoopSdk {
public:
    void paylist(std::vector<PayProductInfo> products) override { products_ = std::move(products); }
    std::vector<PayProductInfo> paylist() override { return products_; }
    void pay(const std::string& productId) override;

protected:
    /// The server knows the channel by this number.
    explicit PayingCoopSdk(int sdkId) : sdkId_(sdkId) {}

    /// On phones, the attributes of these names in the element `coop` of "config.xml" replace the channel's number.
    int loginSdkId() const;
    int paySdkId() const;

    /// Adds what the channel's orders carry beside "goodsid".
    virtual void fillOrder(Value& order, const PayProductInfo& product) = 0;
    /// The keys that most channels want.
    static void addPrice(Value& order, const PayProductInfo& product, const std::string& payChannel);
    /// Whether the loading mask stays from the order until `verifyPay` or `cancelPay` has been answered.
    virtual bool masksPayment() const { return false; }
    /// The server has made the order; now the channel asks the player for the money.
    virtual void startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) = 0;

    // For a channel that tells the game, not the server, how a payment has ended. Both wait for the foreground.
    /// `verified` runs only when the server has accepted the payment; till then the channel must keep the order.
    void verifyPay(const std::string& orderId, const std::string& payChannel, const std::string& receipt,
                   std::function<void()> verified);
    void cancelPay(const std::string& orderId);

private:
    int sdkId_;
    std::vector<PayProductInfo> products_;
};

} // namespace zizod
