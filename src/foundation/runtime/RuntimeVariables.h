#pragma once

#include "engine/assets/Content.h"
#include "foundation/Prelude.h"

#include <algorithm>
#include <any>

namespace engine {
class Button;
class RectTransform;
} // namespace engine

// Assets through which a scene object publishes a part of itself to code that holds no link to it. Each is a file
// under content/runtime, mostly just "{}", and is held as `Asset<SORuntimeVarButton>`. Nothing saves their values.
namespace foundation {

template <class T>
struct SORuntimeVarBase {
    T Value = T();
    FIELDS()
};

using SORuntimeVarButton = SORuntimeVarBase<OptionalRef<Button>>;
using SORuntimeVarRectTransform = SORuntimeVarBase<OptionalRef<RectTransform>>;
using SORuntimeVarTransform = SORuntimeVarBase<OptionalRef<Transform>>;

/// Spare: a number.
struct SORuntimeVarInt : SORuntimeVarBase<int> {
    FIELDS(Value)
};

/// Spare: anything.
struct SORuntimeVarObject : SORuntimeVarBase<std::any> {
    void SetValueDebug(std::any value) { Value = std::move(value); }
};

/// Spare: a list to which any number of scene objects add themselves.
template <class T>
struct SORuntimeSet {
    /// In the order of adding.
    std::vector<T> List;
    FIELDS()

    bool Contains(const T& item) const { return std::ranges::find(List, item) != List.end(); }
    /// Takes out its first occurrence.
    void Remove(const T& item) {
        const auto found = std::ranges::find(List, item);
        if (found != List.end()) List.erase(found);
    }
};

using SORuntimeSetTransform = SORuntimeSet<Ref<Transform>>;

/// Reads an asset in the next frame; throws when there is none at the path.
template <class T>
Task<Asset<T>> LoadAssetAsync(std::string path) {
    co_await NextFrame();
    if (!Content::Exists(path + ".json")) throw std::runtime_error("There is no asset '" + path + "'");
    co_return Asset<T>(path);
}

} // namespace foundation
