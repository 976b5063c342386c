#include "boot/AndroidStorageGuard.h"

#include "app/text/DynamicTexts.h"
#include "engine/Application.h"
#include "foundation/Prelude.h"
#include "platform/Files.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace boot::AndroidStorageGuard {
namespace {

constexpr std::int64_t kUnknown = -1;

struct State {
    std::optional<std::int64_t> _availableBytes;
    bool _warningShown = false;
};
RunState<State> state;

std::int64_t MeasureFreeBytes() {
    try {
        return Device().files->FreeBytes();
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[StorageGuard] Could not query available storage: {}", error.what()));
        return kUnknown;
    }
}

} // namespace

std::int64_t AvailableBytes() {
    if (!state->_availableBytes) state->_availableBytes = MeasureFreeBytes();
    return *state->_availableBytes;
}

bool HasSufficientStorage() {
    return AvailableBytes() == kUnknown || AvailableBytes() >= MinimumFreeBytes;
}

void ShowWarningIfNeeded() {
    if (HasSufficientStorage() || state->_warningShown) return;
    state->_warningShown = true;
    Log::Error(
        fmt::format("[StorageGuard] Only {} bytes are available. Ads and analytics are disabled for this session.",
                    AvailableBytes()));
    Device().system->ShowToast(Localize("_MSG_OUT_OF_STORAGE"));
}

} // namespace boot::AndroidStorageGuard
