#pragma once

#include "channel/game_coop_sdk.h"

namespace zizod {

struct CreateOrderIdDto;

/// The kit of a channel that has accounts of its own and sells for real money. The server checks the sign-in and makes
/// an order for each product, the channel takes the payment, and the goods come as pushes.
class PayingCoopSdk : public GameCoopSdk {
public:
    void gameLogin() override { verifyLogin(loginSdkId(), loginJsonData); }
    Value loginData() override { return loginJsonData; }
    void paylist(std::vector<PayProductInfo> products) override { products_ = std::move(products); }
    std::vector<PayProductInfo> paylist() override { return products_; }
    void pay(const std::string& productId) override;

protected:
    /// The server knows the channel by this number.
    PayingCoopSdk(int sdkId, const Value& loginData) : loginJsonData(Value::map(loginData.members())), sdkId_(sdkId) {}

    /// On phones, the attributes of these names in the element `coop` of "config.xml" replace the channel's number.
    int loginSdkId() const;
    int paySdkId() const;

    /// What goes with the lookup, the creation and the login of the role from now on.
    static void keepClientInfo(const Value& info);
    std::string clientInfo() override;
    /// Tells the server where to send push notices, unless the token is empty.
    static void subscribe(const std::string& token);
    /// The channel has signed the player out, or another one in.
    void signInAgainWhenActive();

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

    /// What the channel said at the sign-in.
    Value loginJsonData;

private:
    int sdkId_;
    std::vector<PayProductInfo> products_;
};

} // namespace zizod
