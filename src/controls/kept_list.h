#pragma once

#include "controls/list.h"

#include <algorithm>
#include <memory>
#include <variant>

namespace zizod {

/// Shows records in a list. A row is made when its record first comes into sight, filled at each display, and
/// disposed with the list. A new record with the same id takes over the row, so no two that are shown may share one;
/// without an `id`, rows go by address. `Row` is a view class, a plain `Container` for `showIcon` to fill, or a widget
/// that is made from the record.
template<class Record, class Row, class Id = int> class KeptList {
public:
    using Fill = std::function<void(const Ref<Row>&, const Ref<Record>&)>;

    KeptList() = default;
    KeptList(Ref<List> list, Flow flow, std::function<Id(const Record&)> id, Fill fill) : list_(std::move(list)) {
        kept_->id = std::move(id);
        kept_->fill = std::move(fill);
        list_->flow(flow);
        // Rows out of sight are no children of the list, and would keep their timers and listeners.
        list_->scope().atEnd([kept = kept_] { kept->endRows(); });
        show({});
    }

    /// Shows these records, in this order, and selects none. The list stays scrolled as it is.
    void show(std::vector<Ref<Record>> records) {
        std::erase_if(records, [](const auto& record) { return !record; });
        kept_->records = std::move(records);
        list_->rows(count(), [kept = kept_](int index) -> Ref<DisplayObject> { return kept->display(index); });
    }

    void add(Ref<Record> record) {
        if (!record) return;
        kept_->records.push_back(std::move(record));
        list_->inserted(count() - 1);
    }

    /// Takes the place of the record with its id, if that is shown.
    void update(Ref<Record> record) {
        const int index = record ? kept_->indexOf(kept_->keyOf(record)) : -1;
        if (index < 0) return;
        kept_->records[index] = std::move(record);
        list_->renew(index);
    }

    void drop(Id id) {
        const Key key = std::move(id);
        const int index = kept_->indexOf(key);
        if (const auto gone = kept_->rows.extract(key)) gone.mapped().row->dispose();
        if (index < 0) return;
        kept_->records.erase(kept_->records.begin() + index);
        list_->erased(index);
    }

    /// Fills the rows in sight again.
    void refresh() { list_->renewAll(); }

    /// Forgets the records and disposes their rows.
    void clear() {
        kept_->endRows();
        show({});
    }

    const std::vector<Ref<Record>>& records() const { return kept_->records; }

    /// None before its first display.
    Ref<Row> row(Id id) const {
        const auto found = kept_->rows.find(Key(std::move(id)));
        return found == kept_->rows.end() ? nullptr : found->second.row;
    }

    Ref<Record> selected() const {
        const int index = list_->selectedIndex();
        return index >= 0 && index < count() ? kept_->records[index] : nullptr;
    }

    void select(Id id) { list_->selectedIndex(kept_->indexOf(Key(std::move(id)))); }

    /// Runs after each tap on a row, which is then `selected()`.
    void onPick(std::function<void()> step) { list_->setEventListener(list_->scope(), "triggered", std::move(step)); }

private:
    using Key = std::variant<Id, const Record*>;

    /// Shared with the list, so that a `KeptList` may be moved into its member.
    struct Kept {
        struct Entry {
            Ref<Row> row;
            Ref<Record> record; // Held, so that its address isn't given to another record.
        };

        std::function<Id(const Record&)> id;
        Fill fill;
        std::vector<Ref<Record>> records;
        std::map<Key, Entry> rows;

        Key keyOf(const Ref<Record>& record) const { return id ? Key(id(*record)) : Key(record.get()); }

        int indexOf(const Key& key) const {
            const auto found = std::ranges::find(records, key, [this](const auto& record) { return keyOf(record); });
            return found == records.end() ? -1 : static_cast<int>(found - records.begin());
        }

        Ref<Row> display(int index) {
            const Ref<Record> record = records.at(index);
            const Key key = keyOf(record);
            const auto found = rows.find(key);
            const auto row =
                found != rows.end() && !found->second.row->disposed() ? found->second.row : makeRow(record);
            rows[key] = {row, record};
            if (fill) fill(row, record);
            return row;
        }

        void endRows() {
            for (const auto& [key, entry] : std::exchange(rows, {})) entry.row->dispose();
        }

        static Ref<Row> makeRow(const Ref<Record>& record) {
            if constexpr (std::constructible_from<Row, Ref<Record>>)
                return make<Row>(record);
            else
                return make<Row>();
        }
    };

    int count() const { return static_cast<int>(kept_->records.size()); }

    Ref<List> list_ = make<List>();
    std::shared_ptr<Kept> kept_ = std::make_shared<Kept>();
};

} // namespace zizod
