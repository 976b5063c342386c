#pragma once

#include "engine/scene/Component.h"
#include "foundation/Prelude.h"

namespace data {

/// Spare: tells its listeners when a unit's animation reaches the frame of the throw.
class ThrowAnimationEvent : public Component {
public:
    void Subscribe(Object& listener, std::function<void()> callback);
    void UnSubscribe(const Object& listener);
    /// For the animation to call.
    void Action();

private:
    Event<> action;
};

} // namespace data
