#pragma once

#include "engine/scene/SceneObject.h"

// Small helpers on scene objects, components and layer masks. A `node` is an object, or a component on it.
namespace foundation {

template <class T>
bool HasComponent(engine::Ref<engine::SceneNode> node) {
    return static_cast<bool>(node->GetComponent<T>());
}

template <class T>
engine::Ref<T> GetOrAddComponent(engine::Ref<engine::SceneNode> node) {
    const engine::Ref<T> existing = node->GetComponent<T>();
    return existing ? existing : node->Owner()->AddComponent<T>();
}

/// Every descendant, active or not: a child, then its children, then the next child.
std::vector<engine::Ref<engine::Transform>> GetAllChildren(engine::Ref<engine::Transform> parent);

bool IsInCullingMask(engine::Ref<engine::SceneNode> node, engine::LayerMask cullingMask);

// Layer numbers count modulo 32, and an unknown name counts as layer -1.
engine::LayerMask WithLayers(engine::LayerMask mask, std::initializer_list<int> layers);
engine::LayerMask WithLayers(engine::LayerMask mask, std::initializer_list<std::string_view> layerNames);
engine::LayerMask WithoutLayers(engine::LayerMask mask, std::initializer_list<int> layers);
engine::LayerMask WithoutLayers(engine::LayerMask mask, std::initializer_list<std::string_view> layerNames);

namespace LayerMaskExtension {
bool Contains(engine::LayerMask mask, int layer);
}

} // namespace foundation
