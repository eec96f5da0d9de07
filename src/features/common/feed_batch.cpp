/*
 * Counts the items fed to one eater and spends them in a single request. The first add() ties the
 * batch to the eater's address and to a stack; send() marks it sent, which blocks add() until the
 * reply or a failure empties it. Until then experience() and left() answer as if the server had
 * already agreed.
 */
#include "features/common/feed_batch.h"

#include "base/text.h"
#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "game/data/back_pack_data_model.h"
#include "game/gain.h"
#include "rules/items.h"
#include "shell/on.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {

FeedBatch::FeedBatch(int32_t ZizodItemDto::*experience, Callback<bool> answered)
    : experience_(experience), answered_(std::move(answered)) {}

int FeedBatch::experience() const {
    // A batch still awaiting its answer may belong to the former eater, so the address decides
    // whether it counts. With 100 experience and three items of 60, the result is 280.
    if (batch_.count == 0 || batch_.address != eater_.address) return eater_.exp;
    return toWhole(eater_.exp + double(batch_.count) * *batch_.stack->item.*experience_);
}

int FeedBatch::left(int itemId) const {
    const int held = BackPackDataModel::getItemNum(itemId);
    return batch_.stack && batch_.stack->item->id == itemId ? std::max(held - batch_.count, 0) : held;
}

// A bar that is full already takes one more item: it was filled at a cap that has risen since.
bool FeedBatch::add(int itemId) {
    if (batch_.sent) return false;
    // If no stack is found the count stays 0, so the next call looks again.
    if (batch_.count == 0) batch_ = {eater_.address, BackPackDataModel::getZizodBackpackDto(itemId)};
    if (!batch_.stack) return false;
    ++batch_.count;
    if (isFull() || batch_.count >= std::min(batch_.stack->count, MOST_USED_AT_ONCE)) send();
    return true;
}

void FeedBatch::send() {
    if (batch_.count == 0 || std::exchange(batch_.sent, true)) return;
    const auto stack = batch_.stack;
    TextMap words = batch_.address;
    words["itemCount"] = std::to_string(batch_.count);
    // The batch is emptied before the reply is applied; otherwise left() would subtract the same
    // items from a backpack already reduced. That is why the stack is captured separately.
    ask(PlayerAction::useItem(stack->packId, stack->item->id, words),
        "使用: " + stack->item->name + ">>>" + words["itemCount"])
        .then(scope_, [this] { batch_ = {}; })
        .apply([stack](ItemLogicResult& reply) {
            post(PackListEvent::CHANGE_PACK_LIST, {stack, &reply});
            stow(reply.petOrItemDto);
        })
        .then(scope_, [this] { answered_(true); })
        .failed(scope_,
                [this] {
                    batch_ = {};
                    answered_(false);
                })
        .failed(Session::scope(), fetchHeroesAndBackpack); // Only the answer may have been lost.
}

} // namespace zizod
