#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// Names a template by its path under content/templates, without the extension: `Prefab("towers/Cannon")`.
/// As a field it is written as that path, and may be left empty.
class Prefab {
public:
    Prefab() = default;
    explicit Prefab(std::string path) : path(std::move(path)) {}

    explicit operator bool() const { return !path.empty(); }
    const std::string& Path() const { return path; }
    bool Exists() const;

    /// Builds a copy with its authored local pose. Throws when there is no such template.
    Ref<SceneObject> Instantiate(Ref<SceneObject> parent = {}) const;
    /// The world pose is set before any hook runs.
    Ref<SceneObject> Instantiate(Vec3 position, Quat rotation, Ref<SceneObject> parent = {}) const;
    /// Its fields are bound, and no other hook runs until it is activated.
    Ref<SceneObject> InstantiateInactive(Ref<SceneObject> parent = {}) const;

    /// These give the component on the copy's root, and throw when it has none.
    template <class T>
    Ref<T> Instantiate(Ref<SceneObject> parent = {}) const {
        return Require<T>(Instantiate(parent));
    }
    template <class T>
    Ref<T> Instantiate(Vec3 position, Quat rotation, Ref<SceneObject> parent = {}) const {
        return Require<T>(Instantiate(position, rotation, parent));
    }

    bool operator==(const Prefab&) const = default;

private:
    template <class T>
    static Ref<T> Require(Ref<SceneObject> object) {
        const Ref<T> component = object->GetComponent<T>();
        if (!component) detail::ThrowMissingComponent(*object, typeid(T));
        return component;
    }

    std::string path;
};

ENGINE_DECLARE_CODEC(Prefab);

} // namespace engine
