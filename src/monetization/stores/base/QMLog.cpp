/*
 * Writes a line to the engine's log at one of three levels, after asking the configuration on
 * every call whether `_logEnabled` is set.
 */
#include "monetization/stores/base/QMLog.h"

#include "monetization/stores/base/IABConfig.h"

namespace monetization::QMLog {

void Log(std::string_view text) {
    if (IABConfig::Load()._logEnabled) engine::Log::Info(text);
}

void LogWarning(std::string_view text) {
    if (IABConfig::Load()._logEnabled) engine::Log::Warning(text);
}

void LogError(std::string_view text) {
    if (IABConfig::Load()._logEnabled) engine::Log::Error(text);
}

} // namespace monetization::QMLog
