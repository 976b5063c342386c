#pragma once

#include "engine/core/Cancellation.h"

namespace foundation::CancellationTokenExtensions {

/// Spare: cancels the source, if there is one, and gives none: `load = CancelLastLoad(load);`
inline std::optional<engine::CancellationSource> CancelLastLoad(std::optional<engine::CancellationSource> source) {
    if (source) source->Cancel();
    return std::nullopt;
}

} // namespace foundation::CancellationTokenExtensions
