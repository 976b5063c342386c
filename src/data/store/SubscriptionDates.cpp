/*
 * Reads and writes single dates in a table of texts by product id.
 */
#include "data/store/SubscriptionDates.h"

namespace data::SubscriptionDates {

std::optional<engine::DateTime> Read(const Table& table, const std::string& sku) {
    const auto entry = table.find(sku);
    return entry != table.end() ? engine::DateTime::Parse(entry->second) : std::nullopt;
}

void Write(Table& table, const std::string& sku, engine::DateTime utc) {
    // Removing the kind keeps a zone mark out of the text. An earlier date of the same product is
    // replaced.
    table[sku] = utc.WithKind(engine::DateTimeKind::Unspecified).ToString();
}

} // namespace data::SubscriptionDates
