/*
 * Keeps the tree of scene objects, works out which of them are active, and carries their
 * components from attachment to their end. A change of activity first updates the flags of the
 * whole subtree and then runs the hooks, so that hooks see a consistent tree. Siblings are held as
 * plain pointers, so an object is unlinked before it ends. Destroy only puts the object on a
 * queue, while DestroyNow does the work.
 */
#include "engine/scene/SceneObject.h"

#include "engine/core/Strings.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <fmt/core.h>

namespace engine {

void detail::ThrowMissingComponent(const SceneObject& object, const std::type_info& type) {
    throw JsonError(fmt::format("'{}' has no {}", object.Name(), TypeName(type)));
}

void detail::ThrowUnbound(const std::type_info& type, size_t candidates) {
    if (candidates == 0) throw JsonError("not bound");
    throw JsonError(
        fmt::format("not bound, and its object has {} components of the type {}", candidates, TypeName(type)));
}

Ref<SceneObject> SceneObject::CreateWith(std::shared_ptr<Transform> transform, std::string name,
                                         Ref<SceneObject> parent, bool active) {
    const auto object = std::make_shared<SceneObject>();
    object->name = std::move(name);
    object->id = ++detail::World::Get().lastObjectId;
    detail::World::Get().objects.emplace(object->id, object);
    // Attach copies the owner and the transform into the component, so both have to be set before
    // it.
    object->owner = object;
    object->transform = transform;
    object->Attach(transform);
    object->LinkTo(parent.Get());
    // Comes after the linking, because activity in the hierarchy depends on the parent.
    object->SetActive(active);
    return object;
}

std::string SceneObject::Describe() const {
    return parent ? parent->Describe() + "/" + name : name;
}

void SceneObject::SetLayer(Layer value) {
    layer = value;
    // The watchers are those of this object's transform; SetLayerRecursively reaches the
    // children's through their own SetLayer.
    for (PoseWatcher* watcher : transform->watchers)
        watcher->OnLayerChanged();
}

void SceneObject::SetLayerRecursively(Layer value) {
    SetLayer(value);
    for (const auto& child : children)
        child->SetLayerRecursively(value);
}

void SceneObject::SetActive(bool active) {
    if (active == activeSelf) return;
    activeSelf = active;
    NotifyParent();
    RefreshActivity();
}

void SceneObject::RefreshActivity() {
    std::vector<Ref<Component>> changed;
    CollectActivityChanges(changed);
    RunActivityHooks(changed);
}

void SceneObject::RunActivityHooks(const std::vector<Ref<Component>>& changed) {
    // Hooks may switch objects again, so each call looks at the state as it is by then.
    for (const Ref<Component>& component : changed) {
        // Every component passes this loop before one is started in the next, so an OnEnabled can
        // count on the others in the list having been through their creation.
        if (!component->IsActive()) component->StopAllRoutines();
        component->CreateIfDue();
    }
    for (const Ref<Component>& component : changed)
        component->SyncRunning();
}

void SceneObject::CollectActivityChanges(std::vector<Ref<Component>>& changed) {
    const bool active = activeSelf && (!parent || parent->activeInHierarchy);
    // Children depend on this flag and on their own switches, so if it stays the same, nothing
    // below changes either. Switching on a child of an inactive object therefore collects nothing.
    if (active == activeInHierarchy) return;
    activeInHierarchy = active;
    if (!active) ++deactivations;
    // An object's components go in before those of its children, so hooks run from the top down.
    changed.insert(changed.end(), components.begin(), components.end());
    for (const auto& child : children)
        child->CollectActivityChanges(changed);
}

void SceneObject::SetParent(Ref<SceneObject> newParent, bool keepWorldPose) {
    // Giving the same parent again changes nothing, not even the place among the siblings.
    if (newParent.Get() == parent) return;
    if (newParent && newParent->IsInside(this)) throw std::logic_error("an object cannot become its own descendant");
    // Taken while the old parent is still linked, since the world pose depends on it.
    const Transform::WorldPose pose = transform->World();
    Unlink();
    LinkTo(newParent.Get());
    if (keepWorldPose) {
        const Vec3 parentScale = parent ? parent->transform->WorldScale() : Vec3(1);
        // A world scale of 6 under a parent scale of 2 gives a local scale of 3. The product is
        // zero as soon as one axis is, and then the local scale stays as it was, to avoid a
        // division by zero.
        if (parentScale.x * parentScale.y * parentScale.z != 0) transform->SetLocalScale(pose.scale / parentScale);
        transform->SetRotation(pose.rotation);
        transform->SetPosition(pose.matrix[3]);
    }
    // Moving between an active and an inactive parent changes the activity of the subtree without
    // a call of SetActive.
    RefreshActivity();
}

std::vector<SceneObject*>& SceneObject::Siblings() const {
    return parent ? parent->children : detail::World::Get().roots;
}

void SceneObject::LinkTo(SceneObject* newParent) {
    // Has to come first: Siblings picks the list by the parent, and for null it is the world's
    // roots.
    parent = newParent;
    Siblings().push_back(this);
    transform->parent = parent ? parent->transform.Get() : nullptr;
    transform->MarkStale();
    transform->OnParentChanged();
    NotifyParent();
}

void SceneObject::Unlink() {
    // Both this and NotifyParent go through the parent, so it is cleared after them. Until LinkTo
    // is called, the object is in no list of siblings.
    Siblings().erase(Siblings().begin() + SiblingIndex());
    NotifyParent();
    parent = nullptr;
    transform->parent = nullptr;
}

void SceneObject::NotifyParent() const {
    if (parent) parent->transform->OnChildrenChanged();
}

bool SceneObject::IsInside(Ref<SceneObject> ancestorOrSelf) const {
    // An object counts as inside itself, which is how SetParent also refuses to make an object its
    // own parent.
    return ancestorOrSelf.Get() == this || (parent && parent->IsInside(ancestorOrSelf));
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
    return {children.begin(), children.end()};
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return int(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    const auto from = siblings.begin() + SiblingIndex();
    const auto to = siblings.begin() + std::clamp(index, 0, int(siblings.size()) - 1);
    if (from == to) return;
    // Both rotations move one entry and keep the order of the rest. In A B C D, moving A to index
    // 2 gives B C A D; moving D to index 1 gives A D B C.
    if (from < to) std::rotate(from, from + 1, to + 1);
    if (from > to) std::rotate(to, from, from + 1);
    NotifyParent();
}

void SceneObject::SetAsLastSibling() {
    // One past the last index, which SetSiblingIndex clamps.
    SetSiblingIndex(int(Siblings().size()));
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
    Ref<SceneObject> object = owner;
    for (const std::string_view step : Split(path, "/")) {
        const auto& candidates = object->children;
        // Looks at direct children only, inactive ones included; among equal names the first
        // sibling wins.
        const auto found = std::ranges::find_if(candidates, [&](const auto& child) { return child->name == step; });
        if (found == candidates.end()) return {};
        object = *found;
    }
    return object;
}

Ref<SceneObject> SceneObject::FindDescendant(std::string_view descendantName) const {
    for (const auto& child : children) {
        if (child->name == descendantName) return child;
        // Goes depth first: a match deep inside the first child is found before a second child
        // that has the name itself.
        if (const Ref<SceneObject> found = child->FindDescendant(descendantName)) return found;
    }
    return {};
}

bool SceneObject::VisitSubtree(bool includeInactive, detail::ComponentVisit visit, void* context) const {
    for (const auto& component : components) {
        if (visit(component.get(), context)) return true;
    }
    for (const auto& child : children) {
        // Only the children's own switches are checked, so the object where the search starts is
        // visited even when it is inactive. A true result passes up through all levels and ends
        // the search.
        if ((includeInactive || child->activeSelf) && child->VisitSubtree(includeInactive, visit, context)) return true;
    }
    return false;
}

void SceneObject::Attach(std::shared_ptr<Component> component) {
    component->owner = owner;
    component->transform = transform;
    components.push_back(component);
    // On an inactive object this and the next call do nothing; RunActivityHooks makes up for them
    // on activation.
    component->CreateIfDue();
    component->SyncRunning();
}

void SceneObject::Destroy() {
    // The exchange lets only the first call through, so repeated calls do not queue the object
    // again.
    if (!std::exchange(doomed, true)) detail::World::Get().doomedObjects.emplace_back(this);
}

void SceneObject::DestroyAfter(float gameSeconds) {
    Start(After(gameSeconds, [this] { Destroy(); }));
}

void SceneObject::DestroyChildren() {
    // Destroy only queues, so the list does not change under this loop.
    for (const auto& child : children)
        child->Destroy();
}

void SceneObject::KeepAcrossScenes() {
    SetParent({});
    keptAcrossScenes = true;
}

void SceneObject::SayFarewell() {
    // The list is gathered before the first farewell, so a hook that changes the tree does not
    // disturb the loop. Inactive objects are included, as their components may have been created
    // earlier.
    for (const Ref<Component>& component : GetComponentsInChildren<Component>(true))
        component->SayFarewell();
}

void SceneObject::DestroyNow() {
    // EndSubtree takes the object out of the world's map, so this holds it until the method
    // returns.
    const auto keepAlive = shared_from_this();
    doomed = true;
    // Hooks for switching off and for the farewell run while the subtree is still linked, so they
    // can reach parents and siblings. Only then is it taken apart.
    SetActive(false);
    SayFarewell();
    Unlink();
    EndSubtree();
}

void SceneObject::EndSubtree() {
    const auto keepAlive = detail::World::Get().objects.extract(id);
    // Reaches components that hooks attached after the farewell to the subtree; for the others the
    // leaving flag makes it a no-op.
    SayFarewellToOwnComponents();
    while (!children.empty()) {
        SceneObject* child = children.back();
        // Removes the child from this list, which is what brings the loop to its end.
        child->Unlink();
        child->EndSubtree();
    }
    // The transform is first in the list, and goes last: the others may still use it as they end.
    while (!components.empty()) {
        // Moved out first, so that the component is off the list yet still alive during EndLife.
        const auto component = std::move(components.back());
        components.pop_back();
        component->EndLife();
    }
    EndLife();
}

void SceneObject::SayFarewellToOwnComponents() {
    // Counts by index because OnDestroyed may attach a component and make the vector grow; the new
    // one then gets its farewell too.
    for (size_t i = 0; i < components.size(); ++i)
        components[i]->SayFarewell();
}

void SceneObject::RemoveNow(Component& component) {
    // The transform cannot be removed alone, as the object's own methods use it without a check.
    if (&component == transform.Get()) return;
    component.SayFarewell();
    component.EndLife();
    // Comes last because it gives up the object's hold on the component, which the calls above
    // still need.
    std::erase_if(components, [&](const auto& other) { return other.get() == &component; });
}

} // namespace engine
