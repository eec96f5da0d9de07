#pragma once

#include "practice/realm.h"

namespace zizod::practice {

/// The numbers by which requests name a channel.
constexpr int DEVELOPER_SDK = 8, APP_STORE_SDK = 9, WEB_PLATFORM_SDK = 10, PUBLISHER_SDK = 11;

/// The channel through which his account last signed in; 0 for none that the gateway has checked.
int channelOf(Visit& visit);
/// The house's channel sells nothing for money. Who has topped up all the same, by a command, counts as a customer.
bool mayTopUp(Visit& visit);

/// What a channel's platform tells the server behind the client's back: "paid/ORDER" or "member/ACCOUNT". False when
/// it names nothing that could be so.
bool platformReports(Realm& realm, const std::string& report);

} // namespace zizod::practice
