#pragma once

#include "engine/render/world/WorldRenderer.h"

namespace engine {

class Mesh;

/// A shared mesh. As a field it is written as a path under content/models.
struct MeshAsset {
    MeshAsset() = default;
    explicit MeshAsset(std::string modelPath);
    explicit MeshAsset(std::shared_ptr<const Mesh> built) : shared(std::move(built)) {}

    explicit operator bool() const { return shared != nullptr; }

    std::string path;
    std::shared_ptr<const Mesh> shared;
};

ENGINE_DECLARE_CODEC(MeshAsset);

/// Draws a lit model. Its fields change this copy alone, and copies of one mesh are still one draw call.
class MeshRenderer : public WorldRenderer {
public:
    void ReadBody(const XmlElement& element) override;
    void Draw(WorldPass& pass) const override;

    MeshAsset mesh;
    /// The colours of the shapes painted "accent" and "accent2"; when unset, those of the nearest model above.
    std::optional<Color> accent;
    std::optional<Color> accent2;
    /// How far it turns to `flashColor`.
    float flash = 0;
    Color flashColor = Color::White();
    /// From 0, whole, to 1, burnt away.
    float dissolve = 0;
    /// The share of its height that is drawn, from the bottom.
    float fill = 1;
    /// At 1 it is unlit.
    float glow = 0;
    /// The radius of a blob shadow at its foot.
    float shadow = 0;
    FIELDS(mesh, accent, accent2, flash, flashColor, dissolve, fill, glow, shadow)
    /// Not shown while the model dissolves or fills.
    std::shared_ptr<const SurfaceCoat> coat;

private:
    Color Inherited(std::optional<Color> MeshRenderer::* field) const;
};

} // namespace engine
