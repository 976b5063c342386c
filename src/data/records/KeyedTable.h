/*
 * Gives a map of counts a saved form as a list of pairs, by copying between the map and a
 * temporary Stored record.
 */
#pragma once

#include "foundation/Prelude.h"

namespace data {

/// Counts by key, stored as {"_serializedList": [{"Key": …, "Value": …}]}.
template <class K>
struct KeyedTable : std::map<K, int> {
    KeyedTable() = default;
    KeyedTable(std::map<K, int> counts) : std::map<K, int>(std::move(counts)) {}
};

} // namespace data

template <class K>
struct engine::Codec<data::KeyedTable<K>> {
    struct Entry {
        K Key{};
        int Value = 0;
        FIELDS(Key, Value)
    };
    struct Stored {
        std::vector<Entry> entries;
        FIELDS(Named("_serializedList", entries))
    };

    static void Read(data::KeyedTable<K>& table, const Json& json, FieldReader& reader) {
        Stored stored;
        Codec<Stored>::Read(stored, json, reader);
        // The last of several equal keys wins: (A, 2) and then (A, 5) leave 5. Keys that the JSON
        // lacks keep their counts, as the table is not cleared first.
        for (const Entry& entry : stored.entries)
            table[entry.Key] = entry.Value;
    }

    static Json Write(const data::KeyedTable<K>& table, JsonForm form) {
        Stored stored;
        for (const auto& [key, value] : table)
            stored.entries.push_back({key, value});
        return Codec<Stored>::Write(stored, form);
    }
};
