#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace engine {

/// Turns the fingers into presses, clicks and drags on interface objects.
class PointerRouter {
public:
    /// Everything under a screen point that takes touches, topmost first.
    static std::vector<Ref<SceneObject>> RaycastAll(Vec2 screenPoint);
    static Ref<SceneObject> Raycast(Vec2 screenPoint);
    static bool IsOverInterface(Vec2 screenPoint) { return bool(Raycast(screenPoint)); }

    /// Ends every press that is under way with an up and no click, and every drag. Those fingers do nothing more.
    static void CancelPresses();
    /// While off, touches reach no interface object.
    static void SetEnabled(bool enabled);
    static bool IsEnabled();
    /// The object that was pressed last; a text field is edited while it is this one.
    static Ref<SceneObject> Selected();
    static void SetSelected(Ref<SceneObject> object);

    /// The nearest object from `start` upwards that has an enabled `Handler`.
    template <class Handler>
    static Ref<SceneObject> FindHandler(Ref<SceneObject> start) {
        while (start && HandlersOn<Handler>(start).empty())
            start = start->Parent();
        return start;
    }

    /// Calls a method on the object's enabled handlers: `Send(object, &IPointerUpHandler::OnPointerUp, event)`.
    template <class Handler, class Parameter, class Argument>
    static void Send(Ref<SceneObject> object, void (Handler::*method)(Parameter), Argument&& argument) {
        for (const Ref<Handler>& handler : HandlersOn<Handler>(object)) {
            if (handler) RunGuarded(object, [&] { (handler.Get()->*method)(argument); });
        }
    }

    template <class Handler>
    static std::vector<Ref<Handler>> HandlersOn(Ref<SceneObject> object) {
        std::vector<Ref<Handler>> handlers;
        if (!object) return handlers;
        for (const std::shared_ptr<Component>& component : object->ComponentList()) {
            auto* handler = dynamic_cast<Handler*>(component.get());
            if (handler && component->IsActiveAndEnabled()) handlers.emplace_back(handler);
        }
        return handlers;
    }

    /// Delivers this frame's touches; called by the engine.
    static void Update();
};

} // namespace engine
