#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// A product for real money.
struct StaticPaymentItem : Record {
    static constexpr int32_t SkuType_Android = 0, SkuType_Ios = 1, SkuType_Pc = 2;

    int32_t id = 0;
    std::string needYuan;
    std::string description;
    int32_t logic = 0;
    std::string logicParam1;
    std::string logicParam2;
    int32_t getPoint = 0;
    int32_t icon = 0;
    bool recommend = false;
    int32_t skuType = 0;
    std::string skuValue;
    std::string name;
    std::string channelKey;
    RECORD(StaticPaymentItem, Record, "com.trelo.zizod.data.StaticPaymentItem", id, needYuan, description, logic,
           logicParam1, logicParam2, getPoint, icon, recommend, skuType, skuValue, name, channelKey)
};

/// A product as it is offered to this player; pushed when that changes.
struct PaymentItemDto : Record {
    static constexpr int32_t PaymentItemStatus_NULL = 0, PaymentItemStatus_DisableDesc = 1;

    Ref<StaticPaymentItem> item;
    int32_t status = 0;
    RECORD(PaymentItemDto, Record, "com.trelo.zizod.store.msg.PaymentItemDto", item, status)
};

/// The diamonds bought in all, after a top-up.
struct BuyPointNotify : Record {
    int32_t buyPoint = 0;
    RECORD(BuyPointNotify, Record, "com.trelo.zizod.payment.msg.BuyPointNotify", buyPoint)
};

/// What a bought product held.
struct BuySkuItemNotify : Record {
    Ref<PetOrItemDto> itemReward;
    RECORD(BuySkuItemNotify, Record, "com.trelo.zizod.payment.msg.BuySkuItemNotify", itemReward)
};

/// The server's check of a channel's sign-in.
struct VerifySdkLoginDto : GeneralResponse {
    bool success = false;
    std::string accountId;
    std::string comeFrom;
    std::string extra;
    int32_t aid = 0;
    std::string access_token;
    std::string nickName;
    RECORD(VerifySdkLoginDto, GeneralResponse, "com.trelo.zizod.sdk.msg.VerifySdkLoginDto", success, accountId,
           comeFrom, extra, aid, access_token, nickName)
};

/// A payment order that the server has made.
struct CreateOrderIdDto : GeneralResponse {
    std::string sn;
    std::string accessKey;
    std::string submit_time;
    std::string orderNumber;
    std::string url_params;
    RECORD(CreateOrderIdDto, GeneralResponse, "com.trelo.zizod.sdk.msg.CreateOrderIdDto", sn, accessKey, submit_time,
           orderNumber, url_params)
};

/// Answer to having a payment checked.
struct VerifyPayDto : GeneralResponse {
    std::string sn;
    RECORD(VerifyPayDto, GeneralResponse, "com.trelo.zizod.sdk.msg.VerifyPayDto", sn)
};

} // namespace zizod
