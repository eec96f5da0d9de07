#pragma once

#include "base/scope.h"
#include "connector/request.h"
#include "messages/backpack.h"

namespace zizod {

/// Items that give experience, fed to a hero or a piece of equipment one by one. What they do is known ahead of the
/// server, which hears of a whole batch. The heroes and the backpack change with its reply alone, and are fetched anew
/// after a failure.
class FeedBatch {
public:
    struct Eater {
        TextMap address; ///< Names him in the request.
        int exp = 0, updateExp = 0;
    };

    /// `answered` hears after each batch whether the server has taken it.
    FeedBatch(int32_t ZizodItemDto::*experience, Callback<bool> answered);

    void serve(Eater eater) { eater_ = std::move(eater); }
    const Eater& eater() const { return eater_; }

    /// Of the eater, with the batch.
    int experience() const;
    bool isFull() const { return experience() >= eater_.updateExp; }
    /// How many of an item the backpack holds without those in the batch.
    int left(int itemId) const;

    /// An answer is awaited, and nothing can be added.
    bool isSent() const { return batch_.sent; }
    /// Feeds one more, if the backpack holds any. A batch that has filled the eater or emptied a stack is sent.
    bool add(int itemId);
    void send();

private:
    struct Batch {
        TextMap address;
        Ref<ZizodPackItemDto> stack;
        int count = 0;
        bool sent = false;
    };

    int32_t ZizodItemDto::*const experience_;
    const Callback<bool> answered_;
    Eater eater_;
    Batch batch_;
    Scope scope_;
};

} // namespace zizod
