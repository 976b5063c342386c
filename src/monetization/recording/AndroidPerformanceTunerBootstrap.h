#pragma once

#include <memory>

namespace platform {
class PerformanceTuner;
}

/// Spare: starts the platform's performance tuner on Android, and stops it when the game quits.
namespace monetization::AndroidPerformanceTunerBootstrap {

void Initialize();
/// Null unless it runs.
std::shared_ptr<platform::PerformanceTuner> Tuner();

} // namespace monetization::AndroidPerformanceTunerBootstrap
