#pragma once

#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

#include <gmock/gmock.h>

namespace zizod {

/// A record that the function has filled.
template<class T, class Fill> Ref<T> filled(Fill fill) {
    auto record = make<T>();
    fill(*record);
    return record;
}

inline Ref<ListDto> listOf(std::vector<Value> items) {
    return filled<ListDto>([&](auto& list) { list.items = items; });
}

/// Notes which of some notifications are posted, in order.
struct Heard {
    explicit Heard(const std::vector<std::string>& names) {
        for (const auto& name : names) on(scope_, name, [this](Event& event) { hear(event); });
    }

    /// What has been posted since the last call.
    std::vector<std::string> take() { return std::exchange(posted, {}); }

    std::vector<std::string> posted;
    std::any lastData;

private:
    void hear(const Event& event) {
        posted.push_back(event.type);
        lastData = event.data;
    }

    Scope scope_;
};

/// A session of its own with a player of level 10, and empty static tables.
struct SignedIn : testing::Test {
    SignedIn() {
        forgetAll();
        player->id = "me";
        player->grade = 10;
        PlayerInfo::playerDto(player);
    }
    ~SignedIn() override { forgetAll(); }

    static ZizodConfigDto& constants() { return *GameInfo::instance().configDto; }

    Ref<ZizodPlayerDto> player = make<ZizodPlayerDto>();

private:
    static void forgetAll() {
        Session::renew();
        GameInfo::instance() = {};
    }
};

} // namespace zizod
