#pragma once

#include "platform/analytics/EventParameters.h"

#include <initializer_list>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace analytics {

/// The data of an analytics event: texts by key, kept in the order in which they were added.
class AnalyticData {
public:
    using Entry = std::pair<std::string, std::string>;

    AnalyticData() = default;
    AnalyticData(std::initializer_list<Entry> initial);
    AnalyticData(const std::map<std::string, std::string>& map);

    /// Adds the key when it is missing.
    std::string& operator[](const std::string& key);
    const std::vector<Entry>& Entries() const { return entries; }
    platform::EventParameters ToParameters() const;

private:
    std::vector<Entry> entries;
};

} // namespace analytics
