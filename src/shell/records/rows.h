#pragma once

#include "messages/envelope.h"

#include <functional>
#include <vector>

namespace zizod {

/// The records of a list without its empty places, which any list from the server may have.
template<class Row> std::vector<Ref<Row>> present(const std::vector<Ref<Row>>& rows) {
    std::vector<Ref<Row>> kept;
    for (const auto& row : rows)
        if (row) kept.push_back(row);
    return kept;
}

/// Those items of a list reply that are a `Row`. A missing reply has none.
template<class Row> std::vector<Ref<Row>> itemsOf(const Ref<ListDto>& list) {
    return list ? list->itemsOf<Row>() : std::vector<Ref<Row>>();
}

/// The first record whose key has that value, or none: `firstWith(heroes, &PetDto::staticId, 11026)`.
template<class Row, class Key, class Wanted>
Ref<Row> firstWith(const std::vector<Ref<Row>>& rows, Key key, const Wanted& wanted) {
    for (const auto& row : rows)
        if (row && std::invoke(key, *row) == wanted) return row;
    return {};
}

/// Puts the record in the place of the first one with the same key. False when there is none.
template<class Row, class Key> bool replaceBy(Key key, std::vector<Ref<Row>>& rows, const Ref<Row>& record) {
    for (auto& row : rows) {
        if (!row || std::invoke(key, *row) != std::invoke(key, *record)) continue;
        row = record;
        return true;
    }
    return false;
}

} // namespace zizod
