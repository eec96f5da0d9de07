#pragma once

#include "display/search.h"
#include "features/online.h"
#include "practice/veteran.h"

namespace zizod {

/// The veteran of the practice world, logged in and with all data loaded. The stage is empty: the test opens what it
/// is about.
struct PlayerFixture : Online, Veteran {
    explicit PlayerFixture(const std::string& account = "veteran") { enter(account); }

    /// Waits for all replies, for the screens that they open, and for what those ask in turn.
    void comeToRest();
    /// The main city, without its adverts.
    void showCity();

    void tapAndWait(const char* path) {
        tapOn(path);
        comeToRest();
    }

    /// Changes the account at the gateway, and loads it again.
    void prepare(const std::function<void(practice::Visit&)>& change) {
        server.gateway.change(change);
        server.settle();
        PlayerDataReady::start();
        server.settle();
    }

    /// The words in what `search::first` finds for the path.
    static std::string wordsIn(const char* path) {
        const auto object = search::first(path);
        return object ? std::string(trimmed(search::words(object))) : "(nothing is named " + std::string(path) + ")";
    }

    /// Does what a line of the gateway's console says, and waits for the pushes.
    void console(const std::string& line) {
        server.gateway.command(line);
        server.settle();
    }
};

} // namespace zizod
