/*
 * Turns layer numbers and names into masks, which are then merged into a given mask or cut out of
 * it, and answers child and layer queries.
 */
#include "foundation/scene/SceneExtensions.h"

namespace foundation {

using namespace engine;

namespace {

constexpr int kLastLayer = 31;

// Keeps the low five bits: 32 gives layer 0, and -1 gives 31.
Layer LayerOf(int number) {
    return {number & kLastLayer};
}

// Compares the names of layers 0 to 30. An empty name skips the loop, so it cannot match an
// unnamed layer.
Layer LayerOf(std::string_view name) {
    for (int index = 0; index < kLastLayer && !name.empty(); ++index) {
        if (Layer{index}.Name() == name) return {index};
    }
    return {kLastLayer};
}

template <class T>
LayerMask MaskOf(std::initializer_list<T> layers) {
    LayerMask mask;
    for (const T& layer : layers)
        mask = mask | LayerMask::Of(LayerOf(layer));
    return mask;
}

} // namespace

std::vector<Ref<Transform>> GetAllChildren(Ref<Transform> parent) {
    std::vector<Ref<Transform>> all = parent->GetComponentsInChildren<Transform>(true);
    // The search can return the parent's own Transform too.
    std::erase(all, parent);
    return all;
}

bool IsInCullingMask(Ref<SceneNode> node, LayerMask cullingMask) {
    return cullingMask.Has(node->Owner()->GetLayer());
}

LayerMask WithLayers(LayerMask mask, std::initializer_list<int> layers) {
    return mask | MaskOf(layers);
}

LayerMask WithLayers(LayerMask mask, std::initializer_list<std::string_view> layerNames) {
    return mask | MaskOf(layerNames);
}

LayerMask WithoutLayers(LayerMask mask, std::initializer_list<int> layers) {
    // Layers 1, 2 and 3 without 2 and 5 leave 1 and 3.
    return mask & ~MaskOf(layers);
}

LayerMask WithoutLayers(LayerMask mask, std::initializer_list<std::string_view> layerNames) {
    return mask & ~MaskOf(layerNames);
}

bool LayerMaskExtension::Contains(LayerMask mask, int layer) {
    return mask.Has(LayerOf(layer));
}

} // namespace foundation
