/*
 * Leads a component through its life. SyncRunning derives from the flags and the object's activity
 * whether the component should run, and calls a hook when that changes. CreateIfDue has to come
 * before it, since a component that was not created does not run. SayFarewell sets the leaving
 * flag, which blocks both for good.
 */
#include "engine/scene/Component.h"

#include "engine/assets/XmlFile.h"
#include "engine/scene/World.h"

namespace engine {

void SceneNode::Search(detail::Search search, detail::ComponentVisit visit, void* context) const {
    if (search == detail::Search::Children || search == detail::Search::ChildrenWithInactive) {
        owner->VisitSubtree(search == detail::Search::ChildrenWithInactive, visit, context);
        return;
    }
    // Goes from the object itself up to its root, so the nearest match is visited first.
    for (const SceneObject* object = &*owner; object; object = object->parent) {
        for (const auto& component : object->components) {
            if (visit(component.get(), context)) return;
        }
        if (search == detail::Search::Self) return;
    }
}

std::string Component::Describe() const {
    const std::string type = Object::Describe();
    return Owner() ? Owner()->Describe() + " (" + type + ")" : type;
}

void Component::ReadBody(const XmlElement& element) {
    element.ReportProblem("<" + element.name + "> holds only fields, whose elements are in lower case");
}

void Component::SetEnabled(bool value) {
    enabled = value;
    SyncRunning();
}

bool Component::IsActive() const {
    return Owner() && Owner()->IsActive();
}

void Component::SetActive(bool active) {
    Owner()->SetActive(active);
}

TaskHandle Component::StartRoutine(Task<> task) {
    return IsActive() ? Launch(std::move(task), true) : TaskHandle();
}

void Component::StopAllRoutines() {
    CancelTasks(true);
}

void Component::DestroyComponent() {
    detail::World::Get().doomedComponents.emplace_back(this);
}

void Component::SetFixedStepping(bool value) {
    // While the component is not running, only the flag changes; it is in no step list that would
    // need an update.
    if (std::exchange(hasStep[detail::kFixedStep], value) == value || !running) return;
    if (value) {
        detail::World::Get().Enlist(*this, detail::kFixedStep);
    } else {
        detail::World::Get().Delist(*this, detail::kFixedStep);
    }
}

void Component::Call(void (Component::*hook)()) {
    try {
        (this->*hook)();
    } catch (const std::exception& error) {
        LogFailure(this, error);
    }
}

void Component::CreateIfDue() {
    if (created || leaving || !IsActive()) return;
    // Set before the hook, so that a hook that leads back here does not run OnCreated twice.
    created = true;
    Call(&Component::OnCreated);
}

void Component::SyncRunning() {
    const bool shouldRun = created && enabled && !leaving && IsActive();
    if (shouldRun == running) return;
    // Stored before the hook, so that a nested call, such as SetEnabled from within OnEnabled,
    // compares with the new state.
    running = shouldRun;
    if (running) {
        detail::World::Get().StartStepping(*this);
        Call(&Component::OnEnabled);
    } else {
        detail::World::Get().StopStepping(*this);
        Call(&Component::OnDisabled);
    }
}

void Component::SayFarewell() {
    if (std::exchange(leaving, true)) return;
    // With leaving set, this can only stop the component, so OnDisabled comes before OnDestroyed
    // if it was running.
    SyncRunning();
    CancelTasks(false);
    if (created) Call(&Component::OnDestroyed);
}

} // namespace engine
