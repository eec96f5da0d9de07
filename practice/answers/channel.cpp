/*
 * Plays the part of the sales channels: it takes sign-ins, opens orders, books payments and shows
 * prices in the unit a channel expects. A sign-in is kept in the realm and tells channelOf which
 * channel an account uses, and that choice shapes the prices in product lists. An order is kept
 * with its account and is booked through one function, whether the client reports the payment or
 * the platform does.
 */
#include "practice/answers/channel.h"

#include "connector/actions/login_action.h"
#include "connector/actions/other_action.h"
#include "connector/actions/sdk_action.h"
#include "messages/store.h"
#include "platform/bad_document.h"
#include "platform/json.h"
#include "practice/answers.h"
#include "practice/answers/progress.h"
#include "practice/answers/shop/top_up.h"

namespace zizod::practice {
namespace {

// Bounds what one account saves; createOrder drops the oldest order to stay within it.
constexpr size_t MOST_ORDERS = 100;

// An order starts open and ends either booked or cancelled. No step leads from one end to the
// other: book leaves a cancelled order alone, and cancelPay refuses a booked one.
struct Order : Record {
    static constexpr int OPEN = 0, BOOKED = 1, CANCELLED = 2;

    std::string sn;
    int32_t sdkId = 0, productId = 0, status = OPEN;
    RECORD(Order, Record, "practice.Order", sn, sdkId, productId, status)
};

struct Orders : Record {
    Many<Ref<Order>> all;
    RECORD(Orders, Record, "practice.Orders", all)
};

struct SignIn : Record {
    std::string account;
    int32_t sdkId = 0;
    RECORD(SignIn, Record, "practice.SignIn", account, sdkId)
};

/// The realm keeps them, since a sign-in comes before the account has a role.
struct SignIns : Record {
    // Holds one entry per account, because verifyLogin removes the earlier one before it adds the
    // new.
    Many<Ref<SignIn>> latest;
    RECORD(SignIns, Record, "practice.SignIns", latest)
};
SAVED_RECORDS(Orders, Order, SignIns, SignIn)

Value parsed(const std::string& json) {
    try {
        // Malformed text from the client becomes a refusal that it can show, and not an error of
        // the server.
        return readJson(json);
    } catch (const BadDocument&) {
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    }
}

/// There is no channel to ask, so whoever the sign-in data names is believed.
Ref<VerifySdkLoginDto> verifyLogin(Visit& visit, int sdkId, const std::string& json) {
    const Value data = parsed(json);
    const auto reply = make<VerifySdkLoginDto>();
    // The first key with a value wins: with an empty "sdkUid", a "userid" of 42 and some "openid",
    // the account is 42.
    for (const char* key : {"sdkUid", "userid", "openid"})
        if (reply->accountId.empty()) reply->accountId = data[key].toText();
    // With no name found the reply goes out without success being set, and no sign-in is recorded.
    if (reply->accountId.empty()) return reply;
    reply->success = true;
    reply->nickName = reply->accountId;
    reply->comeFrom = data[data.has("pf") ? "pf" : "comeFrom"].text();
    reply->access_token = "practice";

    const auto signIn = make<SignIn>();
    signIn->account = reply->accountId;
    signIn->sdkId = sdkId;
    auto& latest = visit.realm.state<SignIns>().latest;
    // channelOf takes the first match, so an old entry left in place would hide the new channel.
    std::erase_if(latest, [&](const auto& one) { return one->account == signIn->account; });
    latest.push_back(signIn);
    return reply;
}

/// The publisher counts in hundredths.
std::string priceInKit(int sdkId, const StaticPaymentItem& product) {
    // A price of "6" goes to the publisher's kit as "600", and to the others as "6".
    return sdkId == PUBLISHER_SDK ? numberText(100 * toNumber(product.needYuan)) : product.needYuan;
}

/// The rows may be the account's own, so they are replaced and not changed. A price is always taken from the world.
void priceForChannel(Visit& visit, ListDto& reply) {
    // This sees every ListDto that is sent, so lists that are empty or begin with something other
    // than a product are left alone.
    if (reply.items.empty() || !as<PaymentItemDto>(reply.items.front())) return;
    for (const auto& listed : paymentProducts(visit.world))
        for (const auto& row : reply.itemsOf<PaymentItemDto>()) {
            if (!row->item || row->item->id != listed->id) continue;
            row->item = make<StaticPaymentItem>(*row->item);
            // Worked out from the world's price and not from the row's, so a row that passes here
            // twice stays at "600" and doesn't grow to "60000".
            row->item->needYuan = priceInKit(channelOf(visit), *listed);
        }
}

Ref<StaticPaymentItem> productFor(const World& world, int sdkId, const std::string& sku) {
    const int system = sdkId == WEB_PLATFORM_SDK ? StaticPaymentItem::SkuType_Pc
                       : sdkId == APP_STORE_SDK  ? StaticPaymentItem::SkuType_Ios
                                                 : StaticPaymentItem::SkuType_Android;
    // The system must match as well as the sku, so the same sku listed for two systems finds the
    // right product.
    for (const auto& product : paymentProducts(world))
        if (product->skuType == system && product->skuValue == sku) return product;
    throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "商品不存在");
}

Ref<CreateOrderIdDto> createOrder(Visit& visit, int sdkId, const std::string& json) {
    auto& orders = visit.state<Orders>().all;
    const Value data = parsed(json);
    const auto product = productFor(visit.world, sdkId, data["goodsid"].toText());
    // The price is optional, but if sent it is compared as text, so it must be written just as
    // priceInKit writes it. Both refusals come before the order is made.
    if (data.has("ordermoney") && data["ordermoney"].toText() != priceInKit(sdkId, *product))
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "商品价格已变更，请重新登录");

    const auto order = make<Order>();
    order->sn = visit.newKey("o");
    order->sdkId = sdkId;
    order->productId = product->id;
    // At 100 orders the oldest goes, whatever its status. A payment reported for it later finds no
    // order.
    if (orders.size() >= MOST_ORDERS) orders.erase(orders.begin());
    orders.push_back(order);

    const auto reply = make<CreateOrderIdDto>();
    reply->sn = reply->orderNumber = reply->url_params = order->sn;
    reply->submit_time = std::to_string(visit.realm.clock.now());
    return reply;
}

Ref<Order> findOrder(Visit& visit, const std::string& sn) {
    const auto& orders = visit.state<Orders>().all;
    const auto found = std::ranges::find(orders, sn, &Order::sn);
    // Null means that this account has no such order; callers go on to refuse or to search
    // elsewhere.
    return found == orders.end() ? nullptr : *found;
}

/// However often its payment is reported, it is booked once. False for a cancelled one.
bool book(Visit& visit, Order& order) {
    if (order.status == Order::OPEN) {
        // The status changes before the goods are booked, so a second report skips this block and
        // still gets true.
        order.status = Order::BOOKED;
        for (const auto& product : paymentProducts(visit.world))
            if (product->id == order.productId) bookPayment(visit, *product);
    }
    return order.status == Order::BOOKED;
}

/// Only the developer's kit speaks for its orders through the client.
Order& clientsOrder(Visit& visit, const std::string& sn) {
    const auto order = findOrder(visit, sn);
    // An unknown order and one of another channel get the same refusal. Orders of other channels
    // are booked through platformReports.
    if (!order || order->sdkId != DEVELOPER_SDK) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "订单不存在");
    return *order;
}

void verifyPay(Visit& visit, int /*sdkId*/, const std::string& json) {
    if (!book(visit, clientsOrder(visit, parsed(json)["sn"].toText())))
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "订单已取消");
}

void cancelPay(Visit& visit, int /*sdkId*/, const std::string& sn) {
    // Cancelling an order twice is accepted and changes nothing the second time.
    Order& order = clientsOrder(visit, sn);
    if (order.status == Order::BOOKED) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "订单已完成");
    order.status = Order::CANCELLED;
}

bool reportPayment(Realm& realm, const std::string& sn) {
    // The report names no player, so the accounts are searched in turn, and the first that holds
    // the order decides the answer.
    for (Visit* visit : realm.accounts())
        if (const auto order = findOrder(*visit, sn)) return book(*visit, *order);
    return false;
}

bool reportMembership(Realm& realm, const std::string& account) {
    Visit* visit = realm.signedInAs(account);
    if (!visit) return false;
    visit->player().is_zelt_vip = true;
    // Lifts a level of 0 to 1 and leaves a level of 3 as it is, so a repeated report takes nothing
    // away.
    visit->player().zelt_vip_level = std::max(visit->player().zelt_vip_level, 1);
    return true;
}

Ref<CustomTokenDto> customToken(Visit& visit) {
    const auto reply = make<CustomTokenDto>();
    reply->token = "practice-" + visit.player().id;
    return reply;
}

const Feature channelAnswers("channel", [](Answers& answers) {
    answers.on(SdkAction::verifySdkLogin, verifyLogin);
    answers.on(SdkAction::createOrderId, createOrder);
    answers.on(SdkAction::verifySdkPay, verifyPay);
    answers.on(SdkAction::cancelPay, cancelPay);
    answers.on(LoginAction::subscribe, [](Visit&, const std::string& /*token*/) {});
    answers.on(OtherAction::customToken, customToken);
    answers.amend<ListDto>(priceForChannel);
});

} // namespace

int channelOf(Visit& visit) {
    const auto& latest = visit.realm.state<SignIns>().latest;
    const auto found = std::ranges::find(latest, visit.player().accountId, &SignIn::account);
    return found == latest.end() ? 0 : (*found)->sdkId;
}

bool mayTopUp(Visit& visit) { return channelOf(visit) != 0 || countOf(visit, Event::topup) > 0; }

bool platformReports(Realm& realm, const std::string& report) {
    // Splits at the first slash: "paid/o12" gives "o12". Without a slash find returns npos, the
    // addition wraps to 0 and the whole text is taken, but then neither prefix below matches and
    // the answer is false.
    const std::string subject = report.substr(report.find('/') + 1);
    if (report.starts_with("paid/")) return reportPayment(realm, subject);
    return report.starts_with("member/") && reportMembership(realm, subject);
}

} // namespace zizod::practice
