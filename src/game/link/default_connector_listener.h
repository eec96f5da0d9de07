#pragma once

#include "base/scope.h"
#include "connector/connector_config.h"

namespace zizod {

/// Starts the login when the gateway has been joined, or logs the same player in again after a reconnection. A link
/// that is lost goes to the launcher while that is on display, and to an alert of the game afterwards.
class DefaultConnectorListener : public ConnectorListener {
public:
    /// It also comes when the join times out. It ends the link for good, so the player hears of that only once.
    void onClose() override;
    void onJoin(int clientId, const std::string& ip, int port) override;
    /// Shows a bare list of the gateway's services, for developers.
    void onQueryService(const std::string& serviceType, const std::string& serviceList) override;

private:
    Task queryTimeout_;
};

/// Starts the tutorial, then opens the battle that the player is in, or else the city unless the tutorial leads.
void openFirstScene();

} // namespace zizod
