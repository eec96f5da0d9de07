/*
 * Groups the product, purchase, sign-in and order records under the name paymentRecords.
 */
#include "messages/payment.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(paymentRecords, StaticPaymentItem, PaymentItemDto, BuyPointNotify, BuySkuItemNotify, VerifySdkLoginDto,
              CreateOrderIdDto, VerifyPayDto)

} // namespace zizod
