#pragma once

#include "foundation/events/EEventType.h"
#include "foundation/events/Messenger.h"
#include "foundation/services/ServiceProvider.h"

#include <tuple>

namespace foundation {

/// The event bus: app-wide signals between parts that hold no reference to each other. A listener is a method of an
/// `Object`, and ends with it.
///
///     events->ListenToEvent(EEventType::OnShareClick, this, &ShareGameStatManager::Share);
///     events->BroadcastEvent(EEventType::OnShareClick);
class IEvent {
public:
    static constexpr int STARTUP_EVENT_ID = -1000;

    struct Id {
        Id(int value) : value(value) {}
        Id(EEventType type) : value(static_cast<int>(type)) {}
        int value;
    };

    virtual ~IEvent() = default;

    template <class Owner, class Method>
    void ListenToEvent(Id messageId, Owner* owner, Method callEvent) {
        GetMessenger().AddListener(messageId.value, MakeListener(owner, callEvent));
    }
    template <class Owner, class Method>
    bool RemoveEventListener(Id messageId, Owner* owner, Method callEvent) {
        return GetMessenger().RemoveListener(messageId.value, MakeListener(owner, callEvent));
    }
    /// The values must be of exactly the types that the listeners take.
    template <class... Args>
    void BroadcastEvent(Id messageId, Args... inputValues) {
        const std::tuple<Args...> arguments(std::move(inputValues)...);
        GetMessenger().Broadcast(messageId.value, typeid(void(Args...)), &arguments);
    }

    template <class Owner>
    void ListenToStartupEvent(Owner* owner, void (Owner::*callEvent)(Service<IServiceProvider>)) {
        ListenToEvent(STARTUP_EVENT_ID, owner, callEvent);
    }
    void BroadcastStartupEvent(Service<IServiceProvider> provider) { BroadcastEvent(STARTUP_EVENT_ID, provider); }

private:
    virtual Messenger& GetMessenger() = 0;

    template <class Owner, class Base, class... Params>
    static Messenger::Listener MakeListener(Owner* owner, void (Base::*method)(Params...)) {
        const auto call = [owner, method](const void* arguments) {
            std::apply(std::bind_front(method, owner),
                       *static_cast<const std::tuple<std::decay_t<Params>...>*>(arguments));
        };
        return {typeid(void(std::decay_t<Params>...)), owner, engine::detail::KeyOf(method), call};
    }
};

} // namespace foundation
