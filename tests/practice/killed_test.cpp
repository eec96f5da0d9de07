/*
 * Kills a playing gateway at different moments and checks that its folder then holds the state
 * after a whole request. An undisturbed run first records the files after the setup and after each
 * request. Then a child process plays the same requests in another folder and reports each by a
 * byte through a pipe, until the parent kills it. The files left must equal a recorded state, so
 * the same requests have to produce the same bytes in each run.
 */
#include "connector/actions/sns_action.h"
#include "connector/actions/sociaty_action.h"
#include "connector/actions/store_action.h"
#include "platform/temporary_storage.h"
#include "practice/archive.h"
#include "practice/realm_fixture.h"

#include <csignal>
#include <random>
#include <sys/wait.h>
#include <unistd.h>

namespace zizod::practice {
namespace {

using Requests = std::vector<std::pair<bool /*of Ann*/, GeneralRequest>>;
using Files = std::map<std::string, Bytes>;

/// A busy hour of two players. Most of what they ask for changes several accounts, or an account and their guild.
void play(const Path& folder, const std::function<void()>& saved) {
    // The gateway lives as long as this call, so saved runs while it is still open.
    Gateway gateway({.accounts = folder});
    OtherPlayer ann{gateway, "ann"}, bob{gateway, "bob"};
    gateway.command("set grade 40");
    gateway.command("give 2 90000");
    gateway.command("give 6 90000");
    const std::string annsId = ann.visit().id(), bobsId = bob.visit().id();
    const std::string guild = ann.replyTo(SociatyAction::createSociaty("晨星", 2))->id;
    // The order matters: Bob must be in the guild before he can drink or take a post, the two must
    // be friends before they send strength, and Bob can expel Ann only after she has made him
    // chairman.
    const Requests requests = {
        {false, SociatyAction::applyJoin(guild)},
        {true, SociatyAction::ratifyJoin(bobsId)},
        {true, SnsAction::sendInviteFriend("bob")},
        {false, SnsAction::replyInviteFriend(annsId, 1)},
        {true, SociatyAction::drink(3)},
        {false, SnsAction::presentStrength(annsId)},
        {true, SnsAction::acceptStrength(bobsId)},
        {false, StoreAction::buyPet(1)},
        {false, SociatyAction::drink(2)},
        {true, StoreAction::buyCapacity()},
        {true, SociatyAction::changePost(bobsId, 1)},
        {false, StoreAction::buyStrength()},
        {true, SociatyAction::attornChairman(bobsId)},
        {false, SociatyAction::expel(annsId)},
        {true, SnsAction::removeFriends(bobsId)},
    };
    // The first call reports the setup alone. With the 15 requests after it, saved runs 16 times.
    saved();
    for (const auto& [ofAnn, request] : requests) {
        const auto refusal = as<ErrorResponse>((ofAnn ? ann : bob).exchange(request));
        // The message is put together only if the check fails, so refusal is not dereferenced
        // while it is null.
        EXPECT_FALSE(refusal) << request.action << ": " << refusal->message;
        saved();
    }
}

Files filesIn(const Path& folder) {
    Files files;
    // The lock is left out, as it is no part of what was saved. An entry that cannot be read still
    // counts by its name.
    for (const auto& file : std::filesystem::directory_iterator(folder))
        if (const std::string name = file.path().filename(); name != "lock")
            files[name] = files::read(file.path()).value_or("(no file)");
    return files;
}

/// Plays in a process of its own, and kills that after so many requests, in the middle of the next one. Returns how
/// many it has done.
size_t playAndKill(const Path& folder, size_t requests, const std::function<void()>& linger) {
    std::array<int, 2> ends{};
    if (::pipe(ends.data()) != 0) throw std::runtime_error("no pipe");
    const pid_t player = ::fork();
    if (player == 0) {
        // Sends one byte, the zero that ends the empty string. After its last request the child
        // pauses instead of returning, or it would go on with the test as a second copy.
        play(folder, [&] { std::ignore = ::write(ends[1], "", 1); });
        ::pause();
    }
    ::close(ends[1]);
    // The parent has closed its own writing end. Otherwise the reading further down would not see
    // the end of the pipe once the child is dead.
    size_t done = 0;
    for (char byte = 0; done < requests && ::read(ends[0], &byte, 1) == 1;) ++done;
    linger();
    ::kill(player, SIGKILL);
    ::waitpid(player, nullptr, 0);
    // Picks up the bytes sent between the last count and the kill. Without them done would be too
    // small, and the files could be further on than the test allows.
    for (char byte = 0; ::read(ends[0], &byte, 1) == 1;) ++done;
    ::close(ends[0]);
    return done;
}

/// Some are killed at any moment, the others while they write. $ZIZOD_KILLS asks for more.
TEST(AKilledGateway, HasSavedEachRequestWhollyOrNotAtAll) {
    const TemporaryStorage disk;
    std::vector<Files> states;
    const auto start = std::chrono::steady_clock::now();
    play(disk.path() / "whole", [&] { states.push_back(filesIn(disk.path() / "whole")); });
    // The average time of a step on this machine, setup included. It scales the waiting times
    // below.
    const auto aRequest = (std::chrono::steady_clock::now() - start) / std::ssize(states);

    const char* wanted = std::getenv("ZIZOD_KILLS");
    // Has a fixed seed, so each run draws the same numbers.
    std::minstd_rand dice;
    for (int kill = 0; kill < (wanted ? std::atoi(wanted) : 6); ++kill) {
        const Path folder = disk.path() / std::to_string(kill);
        // Draws from 1 to 15 of the 16 recorded steps, so at least the setup is done and a request
        // remains to be interrupted.
        const size_t done = playAndKill(folder, 1 + dice() % (states.size() - 1), [&] {
            // Of three kills, the first comes after 0 to 99 hundredths of a step. The second waits
            // for "drafts" and the third for "complete" to appear, but for no longer than five
            // steps. The loop does not sleep, because those files may be there only briefly.
            const bool atWork = kill % 3 != 0;
            const Path sign = folder / (kill % 3 == 1 ? "drafts" : "complete");
            const auto limit = aRequest * (atWork ? 500 : dice() % 100) / 100;
            const auto start = std::chrono::steady_clock::now();
            while (std::chrono::steady_clock::now() - start < limit && !(atWork && files::exists(sign))) {
            }
        });
        { const Archive finishing(folder); }
        // Read after an Archive has been opened and closed on the folder, so an interrupted saving
        // is already settled.
        const Files left = filesIn(folder);
        // With done = 4 the files must equal states[3], the last step reported, or states[4], if
        // the next one was saved before its byte was sent. After the 16th there is no next state,
        // hence the check of the size.
        EXPECT_TRUE(left == states.at(done - 1) || (done < states.size() && left == states[done]))
            << "kill " << kill << " after " << done << " requests";

        Gateway again({.accounts = folder});
        EXPECT_TRUE(again.account("ann") && again.account("bob"));
        files::remove(folder);
    }
}

} // namespace
} // namespace zizod::practice
