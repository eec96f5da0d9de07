#pragma once

#include <functional>
#include <list>
#include <unordered_map>
#include <utility>

namespace zizod {

/// Keeps keys in the order of their last use and evicts the oldest while an outside test says that a budget is
/// exceeded. It has no limit of its own.
template<class Key, class Data> class LRUCache {
public:
    LRUCache(std::function<bool()> overBudget, std::function<void(const Key&)> onEvicted)
        : overBudget_(std::move(overBudget)), onEvicted_(std::move(onEvicted)) {}

    /// Marks the key as just used. Room is made before a new key enters, so it never evicts itself.
    void refresh(const Key& key, Data data = {}) {
        if (!places_.contains(key)) refreshUntilFit();
        refreshWithoutRemove(key, std::move(data));
    }

    /// A key that is already held keeps the data with which it came.
    void refreshWithoutRemove(const Key& key, Data data = {}) {
        if (const auto place = places_.find(key); place != places_.end())
            return newestFirst_.splice(newestFirst_.begin(), newestFirst_, place->second);
        newestFirst_.emplace_front(key, std::move(data));
        places_.emplace(key, newestFirst_.begin());
    }

    void refreshUntilFit() {
        while (overBudget_ && overBudget_() && removeCacheElement()) {
        }
    }

    /// Evicts the oldest key; false when there is none.
    bool removeCacheElement() {
        if (newestFirst_.empty()) return false;
        const Key oldest = newestFirst_.back().first;
        forget(oldest);
        if (onEvicted_) onEvicted_(oldest);
        return true;
    }

    /// Takes a key out without reporting it as evicted.
    void forget(const Key& key) {
        if (const auto place = places_.extract(key)) newestFirst_.erase(place.mapped());
    }

    /// Null for a key that isn't held. Reading doesn't count as a use.
    const Data* getData(const Key& key) const {
        const auto place = places_.find(key);
        return place == places_.end() ? nullptr : &place->second->second;
    }

    void clearCache() {
        places_.clear();
        newestFirst_.clear();
    }

private:
    using Entries = std::list<std::pair<Key, Data>>;

    std::function<bool()> overBudget_;
    std::function<void(const Key&)> onEvicted_;
    Entries newestFirst_;
    std::unordered_map<Key, typename Entries::iterator> places_;
};

} // namespace zizod
