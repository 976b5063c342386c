/*
 * Relays a call of `Action` to the subscribed callbacks, each registered under its listener's
 * address, so unsubscribing takes the same object.
 */
#include "data/design/enemies/ThrowAnimationEvent.h"

namespace data {

REGISTER_COMPONENT(ThrowAnimationEvent)

void ThrowAnimationEvent::Subscribe(Object& listener, std::function<void()> callback) {
    action.Subscribe(&listener, std::move(callback));
}

void ThrowAnimationEvent::UnSubscribe(const Object& listener) {
    action.Unsubscribe(&listener);
}

void ThrowAnimationEvent::Action() {
    action();
}

} // namespace data
