/*
 * Measures the free space at its first use and keeps the result, from which both the storage check
 * and the player's warning follow. All callers therefore get the same answer, even if space is
 * freed or filled in the meantime.
 */
#include "boot/AndroidStorageGuard.h"

#include "app/NavigationManager.h"
#include "engine/Application.h"
#include "foundation/Prelude.h"
#include "platform/Files.h"
#include "platform/Platform.h"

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
    // A failed query is kept as -1 too, and is not tried again.
    if (!state->_availableBytes) state->_availableBytes = MeasureFreeBytes();
    return *state->_availableBytes;
}

bool HasSufficientStorage() {
    // The first test is needed because -1 would fail the second. Exactly 104857600 bytes still
    // suffice.
    return AvailableBytes() == kUnknown || AvailableBytes() >= MinimumFreeBytes;
}

Task<> ShowWarningIfNeeded() {
    if (HasSufficientStorage() || state->_warningShown) co_return;
    // Set before the wait, so a second call made during it returns at once.
    state->_warningShown = true;
    Log::Error(
        fmt::format("[StorageGuard] Only {} bytes are available. Ads and analytics are disabled for this session.",
                    AvailableBytes()));
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    if (!navigation) co_return;
    const Signal read;
    navigation->ShowError("_MSG_OUT_OF_STORAGE", [read] { read.Raise(); });
    co_await read;
}

} // namespace boot::AndroidStorageGuard
