#pragma once

#include "foundation/Prelude.h"

/// Measures the free space of the data folder once a run. On a nearly full device, the services that write caches and
/// logs are not started.
namespace boot::AndroidStorageGuard {

constexpr std::int64_t MinimumFreeBytes = 100 * 1024 * 1024;

/// Also true when the space could not be measured.
bool HasSufficientStorage();
/// -1 when the space could not be measured.
std::int64_t AvailableBytes();
/// Tells the player, once a run, if the space is short, and waits until they have read it. It needs the texts.
Task<> ShowWarningIfNeeded();

} // namespace boot::AndroidStorageGuard
