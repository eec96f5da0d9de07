/*
 * Settles doubts by numbering the questions to the server. A question is a pair of requests, for
 * heroes and backpack, and is answered when neither is still open. It settles the doubts raised
 * before it was sent; while others remain, the newest question is followed by another. Doubts and
 * numbers lie in the session.
 */
#include "game/link/doubts.h"

#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "connector/connector_manager.h"
#include "connector/request_list.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/session.h"

namespace zizod {
namespace {

constexpr auto heroes = PetAction::myPets;
constexpr auto backpack = PlayerAction::backpack;

struct OpenDoubts {
    std::map<std::string, int> firstToTell; ///< By path: the first question whose answer will tell.
    int asked = 0;
};

/// Whether there are doubts, and no later question is on its way.
bool isNewest(int question) {
    const auto& [open, asked] = Session::get<OpenDoubts>();
    return !open.empty() && question == asked;
}

void told(int question) {
    // A question on its way may have been read before a later request was carried out, so it can't
    // settle that one. Example: A is raised and gets 1, question 1 goes out, then B gets 2. The
    // answer to 1 removes A and leaves B, so question 2 is asked.
    std::erase_if(Session::get<OpenDoubts>().firstToTell, [&](const auto& doubt) { return doubt.second <= question; });
    if (isNewest(question)) Doubts::askServer();
}

void refreshHeroes(MyPets& reply) {
    if (reply.pets) PetTeamData::updatePets(reply.pets->itemsOf<PackUnitDto>());
}

void refreshBackpack(ZizodBackpackDto& reply) {
    BackPackDataModel::backpackReceive(reply);
    post(PackListEvent::BACK_UPDATED);
}

/// Takes the answer whenever it comes. `answered` runs with it or with a refusal, and not at a time-out.
template<class Reply>
void inquire(const Request<Reply>& request, void (*keep)(Reply&), std::function<void()> answered,
             std::function<void()> timedOut) {
    const auto waiting = std::make_shared<bool>(true);
    const auto take = [=](Reply& reply) {
        keep(reply);
        answered();
    };
    const auto late = [=] {
        *waiting = false;
        timedOut();
    };
    // Runs after a time-out too, and the flag tells the two apart. A time-out counts as no answer,
    // but a late reply still does, through `take`.
    const auto refused = [=] {
        if (*waiting) answered();
    };
    // Not even counted: the mask of another request would wait for it.
    ConnectorManager::request(request, "",
                              {.onSuccess = take,
                               .onError = [] {},
                               .onTimeout = late,
                               .onSend = [](auto&, auto&) {},
                               .onClear = [] {},
                               .afterFailure = refused,
                               .onLate = take});
}

} // namespace

void Doubts::raise(const GeneralRequest& request) {
    // The questions themselves are never in doubt; `askServer` repeats them when they time out.
    const bool isQuestion = request.action == heroes().action || request.action == backpack().action;
    if (isQuestion || !PlayerInfo::playerDto()) return;
    auto& [open, asked] = Session::get<OpenDoubts>();
    const bool asking = !open.empty();
    // The question after the last one asked. A path that is raised again moves on to the later
    // number.
    open[request.action] = asked + 1;
    if (!asking) askServer();
}

bool Doubts::concern(const GeneralRequest& request) {
    return Session::get<OpenDoubts>().firstToTell.contains(request.action) && !isRepeatable(request.action);
}

// The counter stays, so that an answer to an old question can't pass for one to a new question.
void Doubts::forget() { Session::get<OpenDoubts>().firstToTell.clear(); }

void Doubts::askServer() {
    if (!PlayerInfo::playerDto()) return;
    const int question = ++Session::get<OpenDoubts>().asked;
    const auto left = std::make_shared<int>(2);
    const auto answered = [=] {
        if (--*left == 0) told(question);
    };
    // When both halves time out, the first raises the counter by asking again, and the second
    // finds itself outdated: one repetition, not two. Without open doubts there is none.
    const auto timedOut = [=] {
        if (isNewest(question)) askServer();
    };
    inquire(heroes(), refreshHeroes, answered, timedOut);
    inquire(backpack(), refreshBackpack, answered, timedOut);
}

} // namespace zizod
