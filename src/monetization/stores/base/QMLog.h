#pragma once

#include <string_view>

/// The store adapters' log, which the purchasing configuration can switch off.
namespace monetization::QMLog {

void Log(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);

} // namespace monetization::QMLog
