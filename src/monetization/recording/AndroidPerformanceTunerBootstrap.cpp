#include "monetization/recording/AndroidPerformanceTunerBootstrap.h"

#include "foundation/Prelude.h"
#include "platform/DeviceInfo.h"
#include "platform/Platform.h"
#include "platform/analytics/PerformanceTuner.h"

namespace monetization::AndroidPerformanceTunerBootstrap {
namespace {

using platform::PerformanceTuner;

/// An object, so that it can own the subscription to the quitting event.
struct RunningTuner : Object {
    std::shared_ptr<PerformanceTuner> tuner;
};

RunState<RunningTuner> running;

void OnQuitting() {
    Application::OnQuit().Unsubscribe(&*running);
    const int result = std::exchange(running->tuner, nullptr)->Stop();
    if (result != PerformanceTuner::kOk) Log::Warning(fmt::format("[AndroidPerformanceTuner] Stop failed: {}", result));
}

} // namespace

void Initialize() {
    const auto tuner = Device().performanceTuner;
    if (running->tuner || !tuner || Device().device->system != platform::OperatingSystem::Android) return;
    const int result = tuner->Start();
    if (result != PerformanceTuner::kOk) {
        return Log::Warning(fmt::format("[AndroidPerformanceTuner] Start failed: {}", result));
    }
    running->tuner = tuner;
    Application::OnQuit().Subscribe(&*running, OnQuitting);
}

std::shared_ptr<PerformanceTuner> Tuner() {
    return running->tuner;
}

} // namespace monetization::AndroidPerformanceTunerBootstrap
