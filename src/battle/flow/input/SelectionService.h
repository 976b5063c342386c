#pragma once

#include "engine/physics/Physics.h"
#include "foundation/Prelude.h"

namespace battle {

struct SelectionConfig {
    static constexpr const char* ASSET_NAME = "SelectionConfig";

    LayerMask _tileLayer, _groundLayer;
    FIELDS(_tileLayer, _groundLayer)
};

struct SelectableData {
    Vec3 HitPosition{0};
    Ref<engine::SceneObject> SceneObject;
};

/// Casts rays onto the board.
class ISelectionService {
public:
    virtual ~ISelectionService() = default;
    /// The point of the ground under the pointer.
    virtual std::optional<Vec3> DetectTilePosition() const = 0;
    /// The tile under the pointer.
    virtual std::optional<SelectableData> DetectSelectableTile() const = 0;
    virtual Ref<SceneObject> DetectTileObject(Vec3 origin, Vec3 direction) const = 0;
};

class SelectionService final : public ISelectionService {
public:
    void Initialization();
    std::optional<Vec3> DetectTilePosition() const override;
    std::optional<SelectableData> DetectSelectableTile() const override;
    Ref<SceneObject> DetectTileObject(Vec3 origin, Vec3 direction) const override;

private:
    SelectionConfig _selectionConfig;
};

} // namespace battle
