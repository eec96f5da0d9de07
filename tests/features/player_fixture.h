#pragma once

#include "display/search.h"
#include "practice/gateway_fixture.h"
#include "shell/player_info.h"
#include "ui/screen_fixture.h"

#include <gmock/gmock.h>

namespace zizod {

/// The veteran of the practice world, logged in at a gateway in the test's own process, with the game's tables, all
/// data loaded and pushes arriving. The stage is empty: the test opens what it is about.
class PlayerFixture : public ScreenFixture {
public:
    PlayerFixture();
    ~PlayerFixture() override;

    static ZizodPlayerDto& player() { return *PlayerInfo::playerDto(); }
    /// The words in what `search::first` finds for the path, without the last line end.
    static std::string wordsIn(const char* path);

    /// Does what a line of the gateway's console says, and waits for the pushes.
    void console(const std::string& line);
    int timesAsked(const std::string& path) const;

    GatewayFixture server;
};

}
