#pragma once

#include "engine/core/DateTime.h"

#include <map>

/// The account keeps a subscription's dates by product id, as UTC texts without a zone mark.
namespace data::SubscriptionDates {

using Table = std::map<std::string, std::string>;

/// Nothing for a missing or unreadable entry.
std::optional<engine::DateTime> Read(const Table& table, const std::string& sku);
void Write(Table& table, const std::string& sku, engine::DateTime utc);

} // namespace data::SubscriptionDates
