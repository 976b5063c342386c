#pragma once

#include "engine/core/DateTime.h"

namespace foundation {

/// A time from the wire, ready to compare with UTC: one written with an offset was read as local time, and one
/// written without a zone is meant as UTC.
inline engine::DateTime UtcInstant(engine::DateTime time) {
    return time.Kind() == engine::DateTimeKind::Local ? time.ToUtc() : time.WithKind(engine::DateTimeKind::Utc);
}

} // namespace foundation
