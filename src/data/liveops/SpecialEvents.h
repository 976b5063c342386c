#pragma once

#include "data/liveops/ActiveEvents.h"

namespace data {

/// Which of the seasonal events in the remote list are running.
class SpecialEvents {
public:
    /// Waits for the clock to be online, then accepts the running events of the stored list.
    Task<> Reload();
    /// Replaces the state by the events that this build may run at `now`.
    void Accept(const std::vector<std::optional<EventDto>>& events, DateTime now, int64_t buildNumber);

    bool IsActive(EventType type) const;
    /// The type of the last running event.
    EventType LastType() const { return _eventType; }
    const std::vector<EventDto>& CurrentActiveEvents() const { return currentActiveEvents; }

private:
    EventType _eventType = EventType::None;
    std::vector<EventDto> currentActiveEvents;
};

} // namespace data
