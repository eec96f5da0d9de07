#pragma once

#include "messages/tables.h"
#include "platform/files.h"
#include "wire/plain_values.h"

#include <map>

namespace zizod::practice {

/// The game's world, as the JSON files of practice/world/ tell it. It never changes. Each record that it hands out is
/// new and may be changed, but for the rows of the catalogues of items, gear and looks inside it, which all share.
class World : private RecordBuilder {
public:
    /// practice/world/ of the repository that this program was built from.
    static Path folder();
    /// Read at its first use.
    static const World& get();

    /// A file by its name without ".json".
    const Value& operator[](const std::string& file) const { return files_.at(file); }

    /// Makes a record of its JSON. One that names only its key takes the rest from its row.
    Value records(const Value& plain) const { return build(plain); }
    template<class T> Ref<T> record(const Value& plain) const { return as<T>(build(plain, &T::staticType())); }
    template<class T> Many<Ref<T>> list(const Value& plain) const {
        std::vector<Ref<T>> all;
        for (const Value& one : plain.items()) all.push_back(record<T>(one));
        return all;
    }

    /// The static tables as the client gets them.
    const DataCacheDto& tables() const { return *tables_; }
    /// An item, a currency, gear, a hero or a look by its catalogue id; heroes go before looks. Empty for none.
    Ref<PackUnitDto> unit(int staticId, int count) const;
    /// The info card of one of the other players as JSON, or none.
    const Value& card(const std::string& playerId) const;

    /// The JSON under a request's path in any of the files, or none.
    const Value& ready(const std::string& path) const;
    /// That as a reply. Empty where there is none for the path, or none for the request's first argument.
    Ref<GeneralResponse> readyReply(const std::string& path, const Value& firstArgument = {}) const;

private:
    /// The rows of one table, and the members by which a short record names one of them.
    struct Rows {
        std::vector<std::string> keys;
        std::map<std::string, Value> byKey;

        void add(const Value& row);
        const Value& find(const Value& plain) const;
        std::string keyOf(const Value& plain) const;
    };

    World();
    ~World() override;
    void readFiles();
    void indexRows();
    void buildTables();

    Ref<Record> start(const RecordType& type, const Value& plain) const override;
    const Value& row(const RecordType& type, const Value& plain) const;
    template<class T> Ref<T> shared(int id) const;
    void describeUnit(PackUnitDto& unit, int staticId) const;

    std::map<std::string, Value> files_, ready_, cards_;
    std::map<const RecordType*, Rows> rows_;
    mutable std::map<std::pair<const RecordType*, int>, Ref<Record>> shared_;
    Ref<DataCacheDto> tables_;
};

/// A `ListDto` of records or texts.
template<class Items> Ref<ListDto> listOf(const Items& items) {
    const auto list = make<ListDto>();
    list->items = std::vector<Value>(items.begin(), items.end());
    return list;
}

} // namespace zizod::practice
