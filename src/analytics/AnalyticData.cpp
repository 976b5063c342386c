/*
 * Keeps event texts in a vector searched key by key, so a key holds its first place while its text
 * can change. Data with a handful of keys is then copied out as the parameters a service takes.
 */
#include "analytics/AnalyticData.h"

#include <algorithm>

namespace analytics {

AnalyticData::AnalyticData(std::initializer_list<Entry> initial) {
    // Goes through operator[], so a repeated key overwrites: {a,1}, {b,2}, {a,3} becomes a=3, b=2.
    for (const auto& [key, value] : initial)
        (*this)[key] = value;
}

AnalyticData::AnalyticData(const std::map<std::string, std::string>& map) : entries(map.begin(), map.end()) {}

// The reference points into the vector, so adding another key may leave it dangling.
std::string& AnalyticData::operator[](const std::string& key) {
    const auto found = std::ranges::find(entries, key, &Entry::first);
    return found != entries.end() ? found->second : entries.emplace_back(key, "").second;
}

platform::EventParameters AnalyticData::ToParameters() const {
    return {entries.begin(), entries.end()};
}

} // namespace analytics
