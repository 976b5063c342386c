#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Transform.h"

namespace engine {

/// A named node of the scene's tree: a transform, components and children.
class SceneObject final : public SceneNode {
public:
    template <class TransformType = Transform>
    static Ref<SceneObject> Create(std::string name, Ref<SceneObject> parent = {}, bool active = true) {
        return CreateWith(MakeComponent<TransformType>(), std::move(name), parent, active);
    }
    static Ref<SceneObject> CreateWith(std::shared_ptr<Transform> transform, std::string name, Ref<SceneObject> parent,
                                       bool active);

    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    /// Grows with each object made, so it gives a fixed order.
    int Id() const { return id; }
    /// The names from the root down, joined by slashes.
    std::string Describe() const override;
    Layer GetLayer() const { return layer; }
    void SetLayer(Layer value);
    void SetLayerRecursively(Layer value);

    bool IsActiveSelf() const { return activeSelf; }
    /// Active in the hierarchy: itself and all its parents.
    bool IsActive() const { return activeInHierarchy; }
    void SetActive(bool active);
    /// How often it has become inactive; see `ActiveRef`.
    uint32_t Deactivations() const { return deactivations; }

    Ref<SceneObject> Parent() const { return parent; }
    /// An empty parent makes it a root of the scene.
    void SetParent(Ref<SceneObject> newParent, bool keepWorldPose = true);
    bool IsInside(Ref<SceneObject> ancestorOrSelf) const;
    int ChildCount() const { return int(children.size()); }
    Ref<SceneObject> Child(int index) const { return children.at(index); }
    /// A copy, safe to walk while the tree changes.
    std::vector<Ref<SceneObject>> Children() const;
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling();
    /// By a path of child names: "Head/Barrel".
    Ref<SceneObject> Find(std::string_view path) const;
    /// The first object of that name anywhere below, active or not.
    Ref<SceneObject> FindDescendant(std::string_view descendantName) const;

    template <class T>
    Ref<T> AddComponent() {
        const std::shared_ptr<T> component = MakeComponent<T>();
        Attach(component);
        return component;
    }
    void Attach(std::shared_ptr<Component> component);

    /// Takes effect at the end of the frame.
    void Destroy();
    void DestroyAfter(float gameSeconds);
    void DestroyChildren();
    bool IsDoomed() const { return doomed; }
    /// Makes it a root that survives scene loads.
    void KeepAcrossScenes();

    /// The live lists, for the engine's walks that change nothing.
    const std::vector<SceneObject*>& ChildList() const { return children; }
    const std::vector<std::shared_ptr<Component>>& ComponentList() const { return components; }

private:
    friend class Component;
    friend class SceneNode;
    friend class Scenes;
    friend class detail::World;

    std::vector<SceneObject*>& Siblings() const;
    void LinkTo(SceneObject* newParent);
    void Unlink();
    void NotifyParent() const;
    void RefreshActivity();
    void CollectActivityChanges(std::vector<Ref<Component>>& changed);
    static void RunActivityHooks(const std::vector<Ref<Component>>& changed);
    bool VisitSubtree(bool includeInactive, detail::ComponentVisit visit, void* context) const;
    void SayFarewell();
    void SayFarewellToOwnComponents();
    void DestroyNow();
    void RemoveNow(Component& component);
    void EndSubtree();

    std::string name;
    int id = 0;
    Layer layer;
    bool activeSelf = false;
    bool activeInHierarchy = false;
    bool doomed = false;
    bool keptAcrossScenes = false;
    uint32_t deactivations = 0;
    SceneObject* parent = nullptr;
    std::vector<SceneObject*> children;
    std::vector<std::shared_ptr<Component>> components;
};

/// A reference to one spell of an object's activity: it lapses for good when the object is deactivated.
/// Hold pooled units so, and one that returns to its pool and comes back as a new unit is not mistaken for the old.
template <class T>
class ActiveRef {
public:
    ActiveRef() = default;
    ActiveRef(std::nullptr_t) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    ActiveRef(const Ref<U>& component) {
        if (!component) return;
        target = component;
        // Every component and every interface that one implements knows its transform; a cast would cost far more.
        const auto transform = component->GetTransform();
        object = transform ? transform->Owner() : nullptr;
        deactivations = object ? object->Deactivations() : 0;
    }
    template <class U>
        requires std::convertible_to<U*, T*>
    ActiveRef(U* component) : ActiveRef(Ref<U>(component)) {}

    explicit operator bool() const {
        const SceneObject* living = object.Get();
        return living && living->IsActive() && living->Deactivations() == deactivations && target;
    }
    /// Empty once it has lapsed.
    Ref<T> Lock() const { return *this ? target : Ref<T>(); }
    T* Get() const { return Lock().Get(); }
    T* operator->() const { return Lock().operator->(); }
    T& operator*() const { return *operator->(); }
    /// Equal when they name the same spell, also after it has ended.
    bool operator==(const ActiveRef& other) const {
        return target == other.target && deactivations == other.deactivations;
    }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    Ref<T> target;
    Ref<SceneObject> object;
    uint32_t deactivations = 0;
};

namespace detail {
[[noreturn]] void ThrowMissingComponent(const SceneObject& object, const std::type_info& type);
[[noreturn]] void ThrowUnbound(const std::type_info& type, size_t candidates);

template <class T>
Ref<T> ReadReference(const Json& json, FieldReader& reader) {
    SceneObject* object = reader.FindObject(json.AsString());
    if (!object) return {};
    if constexpr (std::is_same_v<T, SceneObject>) {
        return object;
    } else {
        const Ref<T> component = object->GetComponent<T>();
        if (!component) ThrowMissingComponent(*object, typeid(T));
        return component;
    }
}

/// The one component of the type on the object that is being read.
template <class T>
Ref<T> FindOnlyOne(FieldReader& reader) {
    size_t candidates = 0;
    // Every object has a transform, so a binding to another's that was forgotten would go unnoticed.
    if constexpr (!std::is_same_v<T, SceneObject> && !std::is_base_of_v<Transform, T>) {
        const std::vector<Ref<T>> found = reader.FindObject("#self")->template GetComponents<T>();
        if (found.size() == 1) return found.front();
        candidates = found.size();
    }
    ThrowUnbound(typeid(T), candidates);
}
} // namespace detail

/// A template binds a reference as "#id", "#id.innerId" or "#self": that object, or its first component of the type.
/// Where it is silent, a `Ref` takes the only component of its type on its own object.
template <class T>
struct Codec<OptionalRef<T>> {
    static void Read(Ref<T>& ref, const Json& json, FieldReader& reader) {
        ref = detail::ReadReference<T>(json, reader);
    }
    static Json Write(const Ref<T>&, JsonForm) { return {}; }
};

template <class T>
struct Codec<Ref<T>> {
    static constexpr bool kRequired = true;
    static void Read(Ref<T>& ref, const Json& json, FieldReader& reader) {
        ref = json.IsNull() ? detail::FindOnlyOne<T>(reader) : detail::ReadReference<T>(json, reader);
        if (!ref) throw JsonError("a required reference is empty");
    }
    static Json Write(const Ref<T>&, JsonForm) { return {}; }
};

} // namespace engine
