#pragma once

#include "foundation/events/IEvent.h"

namespace foundation {

/// The application's one event bus.
class EventSystem : public IEvent {
    Messenger& GetMessenger() override { return eventMessenger; }

    Messenger eventMessenger;
};

} // namespace foundation
