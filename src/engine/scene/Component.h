#pragma once

#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/core/Ref.h"
#include "engine/core/Waits.h"
#include "engine/scene/CastMemory.h"

#include <array>

namespace engine {

class Component;
class SceneObject;
class Transform;
struct XmlElement;

namespace detail {
class World;

enum StepKind : uint8_t { kFrameStep, kLateStep, kFixedStep, kStepKinds };
enum class Search { Self, Parents, Children, ChildrenWithInactive };
/// Answers true to stop the search.
using ComponentVisit = bool (*)(Component* component, void* context);
} // namespace detail

/// What scene objects and components have in common: each can be asked about the object and its surroundings.
class SceneNode : public Object {
public:
    /// The scene object: for a component the one it sits on, for an object itself.
    Ref<SceneObject> Owner() const { return owner; }
    Ref<Transform> GetTransform() const { return transform; }

    template <class T>
    Ref<T> GetComponent() const {
        return First<T>(detail::Search::Self);
    }
    /// The searches upwards and downwards include the object itself.
    template <class T>
    Ref<T> GetComponentInParent() const {
        return First<T>(detail::Search::Parents);
    }
    template <class T>
    Ref<T> GetComponentInChildren(bool includeInactive = false) const {
        return First<T>(includeInactive ? detail::Search::ChildrenWithInactive : detail::Search::Children);
    }
    template <class T>
    std::vector<Ref<T>> GetComponents() const {
        return All<T>(detail::Search::Self);
    }
    template <class T>
    std::vector<Ref<T>> GetComponentsInChildren(bool includeInactive = false) const {
        return All<T>(includeInactive ? detail::Search::ChildrenWithInactive : detail::Search::Children);
    }

private:
    friend class SceneObject;
    void Search(detail::Search search, detail::ComponentVisit visit, void* context) const;
    template <class T>
    Ref<T> First(detail::Search search) const;
    template <class T>
    std::vector<Ref<T>> All(detail::Search search) const;
    template <class T>
    static T* Cast(Component* component);

    Ref<SceneObject> owner;
    Ref<Transform> transform;
};

/// A behaviour on a scene object. Templates can name it once its .cpp says `REGISTER_COMPONENT(Name)`.
/// An error in a hook is logged and ends only that call.
class Component : public SceneNode {
public:
    std::string Describe() const override;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    /// Enabled, on an object that is active in the hierarchy.
    bool IsActiveAndEnabled() const { return running; }
    /// Shorthands for the scene object's.
    bool IsActive() const;
    void SetActive(bool active);

    /// Like `Start`, but the task also ends when the object is deactivated; on an inactive object it never starts.
    TaskHandle StartRoutine(Task<> task);
    void StopAllRoutines();
    /// Removes this component alone at the end of the frame. `Owner()->Destroy()` removes the whole object.
    void DestroyComponent();

    /// Only for a component whose element holds elements of a format of its own. `element` lasts for the run, so
    /// what is parsed from it can be cached under its address. By default such elements are a fault.
    virtual void ReadBody(const XmlElement& element);
    /// The template's fields are set; also on an inactive object, and before any other hook.
    virtual void OnBound() {}
    /// The object is active for the first time. Every new component of a template gets this before any `OnEnabled`.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    /// Once, before the component's first step.
    virtual void OnFirstFrame() {}
    virtual void OnFixedStep() {}
    /// Shortly before `OnFixedStep`, to `Prefetch` what that will follow pointers to. Worth it only in a crowd.
    virtual void PrefetchFixedStep() const {}
    virtual void OnFrame() {}
    /// After every `OnFrame`, waiting task and tween.
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    /// Only for a component that was created. Its references still hold.
    virtual void OnDestroyed() {}
    virtual void OnAppFocus(bool /*hasFocus*/) {}
    virtual void OnAppPause(bool /*paused*/) {}
    virtual void OnAppQuit() {}

protected:
    /// For a component that every unit has and few need to step: `OnFixedStep` is not called while this is off.
    void SetFixedStepping(bool value);

private:
    friend class SceneNode;
    friend class SceneObject;
    friend class detail::World;
    template <class T>
    friend std::shared_ptr<T> MakeComponent();

    void Call(void (Component::*hook)());
    void CreateIfDue();
    void SyncRunning();
    void SayFarewell();

    bool enabled = true;
    bool created = false;
    bool running = false;
    bool hadFirstFrame = false;
    bool leaving = false;
    std::array<bool, detail::kStepKinds> hasStep{};
    std::array<int, detail::kStepKinds> stepSlot{};
    int componentKind = 0;
};

namespace detail {
// A hook that `T` only inherits is a member of `Component`. One that it has made private satisfies no concept.
using InheritedHook = void (Component::*)();
template <class T>
concept InheritsOnFrame = std::same_as<decltype(&T::OnFrame), InheritedHook>;
template <class T>
concept InheritsOnLateFrame = std::same_as<decltype(&T::OnLateFrame), InheritedHook>;
template <class T>
concept InheritsOnFixedStep = std::same_as<decltype(&T::OnFixedStep), InheritedHook>;
} // namespace detail

/// A component that is on no object yet. It notes which steps `T` has, so that only those are ever called.
template <class T>
std::shared_ptr<T> MakeComponent() {
    static const int kind = detail::NextComponentKind();
    std::shared_ptr<T> component(new T());
    static_cast<Component&>(*component).componentKind = kind;
    static_cast<Component&>(*component).hasStep = {!detail::InheritsOnFrame<T>, !detail::InheritsOnLateFrame<T>,
                                                   !detail::InheritsOnFixedStep<T>};
    return component;
}

template <class T>
T* SceneNode::Cast(Component* component) {
    static detail::CastMemory memory;
    const auto slowCast = [](void* any) -> void* { return dynamic_cast<T*>(static_cast<Component*>(any)); };
    return static_cast<T*>(memory.Cast(component, component->componentKind, slowCast));
}

template <class T>
Ref<T> SceneNode::First(detail::Search search) const {
    T* found = nullptr;
    const auto visit = [](Component* component, void* result) {
        return (*static_cast<T**>(result) = Cast<T>(component)) != nullptr;
    };
    Search(search, visit, &found);
    return found;
}

template <class T>
std::vector<Ref<T>> SceneNode::All(detail::Search search) const {
    std::vector<Ref<T>> found;
    const auto visit = [](Component* component, void* result) {
        if (T* match = Cast<T>(component)) static_cast<std::vector<Ref<T>>*>(result)->emplace_back(match);
        return false;
    };
    Search(search, visit, &found);
    return found;
}

} // namespace engine
