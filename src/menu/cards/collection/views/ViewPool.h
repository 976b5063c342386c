#pragma once

#include "foundation/Prelude.h"

namespace menu {

/// Shows the first `count` views of a pool that only grows, making those that it lacks, and hides the rest.
template <class View>
void ShowFromPool(std::vector<Ref<View>>& pool, size_t count, const Prefab& viewTemplate, Ref<SceneObject> parent) {
    while (pool.size() < count)
        pool.push_back(viewTemplate.Instantiate<View>(parent));
    for (size_t i = 0; i < pool.size(); ++i)
        pool[i]->SetActive(i < count);
}

} // namespace menu
