#pragma once

#include "messages/payment.h"
#include "practice/visit.h"

namespace zizod::practice {

/// The top-up products of all operating systems.
std::vector<Ref<StaticPaymentItem>> paymentProducts(const World& world);

/// Gives what a paid product brings, raises the VIP level, sends the pushes and reports `Event::topup` with the
/// product's `getPoint`. Each call books anew: whoever keeps the orders sees to it that one is booked once.
void bookPayment(Visit& visit, const StaticPaymentItem& product);

/// The player's row of the VIP table, for `vipPrivilege`. Its `lv` is his VIP level.
const StaticVip& vipRow(const Visit& visit);
/// What his VIP level grants of a `StaticVip::VipLogic_`; 0 for nothing.
int privilege(const Visit& visit, int logic);

} // namespace zizod::practice
