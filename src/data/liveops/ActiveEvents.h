#pragma once

#include "data/enums/EventType.h"
#include "foundation/Prelude.h"

namespace data {

/// The preference that holds the `ActiveEvents` last delivered.
inline constexpr const char* kActiveEventsPreference = "ActiveEvents";

/// A live event in the older, fixed form.
struct EventDto {
    DateTime StartTime;
    DateTime EndTime;
    EventType EventType = EventType::None;
    int BundleVersion = 0;
    std::optional<std::string> EventKey;

    FIELDS(StartTime, EndTime, EventType, BundleVersion, EventKey)
};

struct ActiveEvents {
    /// The list, and any entry of it, may be null in the remote text.
    std::optional<std::vector<std::optional<EventDto>>> events;

    FIELDS(events)
};

} // namespace data
