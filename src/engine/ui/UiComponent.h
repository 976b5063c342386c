#pragma once

#include "engine/ui/RectTransform.h"

namespace engine {

/// A component of an interface object.
class UiComponent : public Component {
public:
    /// Throws on an object that has a plain transform.
    RectTransform& GetRectTransform() const { return *GetTransform().As<RectTransform>(); }

protected:
    /// Has the layout that this object takes part in worked out again before the frame is drawn.
    void MarkLayoutDirty() const;

    template <class T>
    void SetAndMarkLayout(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MarkLayoutDirty();
    }
};

/// A component whose presence changes sizes or places.
class LayoutComponent : public UiComponent {
public:
    void OnEnabled() override { MarkLayoutDirty(); }
    void OnDisabled() override { MarkLayoutDirty(); }
};

/// The component, if it is there and switched on.
template <class T>
T* IfEnabled(const Ref<T>& component) {
    T* target = component.Get();
    return target && target->IsEnabled() ? target : nullptr;
}

} // namespace engine
