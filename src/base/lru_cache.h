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
        : overBudget(std::move(overBudget)), onEvicted(std::move(onEvicted)) {}

    /// Marks the key as just used. Room is made before a new key enters, so it never evicts itself.
    void refresh(const Key& key, Data data = {}) {
        if (!places.contains(key)) refreshUntilFit();
        refreshWithoutRemove(key, std::move(data));
    }

    /// A key that is already held keeps the data with which it came.
    void refreshWithoutRemove(const Key& key, Data data = {}) {
        if (const auto place = places.find(key); place != places.end())
            return newestFirst.splice(newestFirst.begin(), newestFirst, place->second);
        newestFirst.emplace_front(key, std::move(data));
        places.emplace(key, newestFirst.begin());
    }

    void refreshUntilFit() {
        while (overBudget && overBudget() && removeCacheElement()) {
        }
    }

    /// Evicts the oldest key; false when there is none.
    bool removeCacheElement() {
        if (newestFirst.empty()) return false;
        const Key oldest = newestFirst.back().first;
        forget(oldest);
        if (onEvicted) onEvicted(oldest);
        return true;
    }

    /// Takes a key out without reporting it as evicted.
    void forget(const Key& key) {
        if (const auto place = places.extract(key)) newestFirst.erase(place.mapped());
    }

    /// Null for a key that isn't held. Reading doesn't count as a use.
    const Data* getData(const Key& key) const {
        const auto place = places.find(key);
        return place == places.end() ? nullptr : &place->second->second;
    }

    void clearCache() {
        places.clear();
        newestFirst.clear();
    }

private:
    using Entries = std::list<std::pair<Key, Data>>;

    std::function<bool()> overBudget;
    std::function<void(const Key&)> onEvicted;
    Entries newestFirst;
    std::unordered_map<Key, typename Entries::iterator> places;
};

} // namespace zizod
