#pragma once

#include <memory>
#include <vector>

namespace data {

/// The first row whose `field` equals `key`, or null: the lookup behind every design table.
template <class Rows, class Row, class Field, class Key>
auto FindBy(Rows& rows, Field Row::* field, const Key& key) -> decltype(&rows.front()) {
    for (auto& row : rows) {
        if (row.*field == key) return &row;
    }
    return nullptr;
}

/// The same over shared rows.
template <class Row, class Field, class Key>
std::shared_ptr<Row> FindSharedBy(const std::vector<std::shared_ptr<Row>>& rows, Field Row::* field, const Key& key) {
    for (const auto& row : rows) {
        if (row && (*row).*field == key) return row;
    }
    return nullptr;
}

} // namespace data
