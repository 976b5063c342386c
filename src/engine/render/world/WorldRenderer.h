#pragma once

#include "engine/render/world/Looks.h"
#include "engine/scene/Component.h"

#include <optional>

namespace engine {

class WorldPass;
struct LayerMask;

/// The base of everything that a camera draws. A disabled one is hidden.
class WorldRenderer : public Component {
public:
    /// Adds every enabled renderer on those layers to the pass, the farthest first.
    static void DrawAll(WorldPass& pass, LayerMask layers);

    ~WorldRenderer() override;
    virtual void Draw(WorldPass& pass) const = 0;
    void OnEnabled() override;
    void OnDisabled() override;

    /// Multiplies what it shows; its alpha fades it.
    Color color = Color::White();
    /// Brightens what lies behind instead of covering it.
    bool additive = false;
    /// See `DrawOrder`.
    int order = 0;
    bool onTop = false;
    StencilUse stencil = StencilUse::None;
    FIELDS(color, additive, order, onTop, stencil)

protected:
    DrawOrder Order() const { return {onTop, order, stencil}; }
    /// False spares an idle renderer the sorting.
    virtual bool HasAnythingToDraw() const { return true; }

private:
    void Unlist();

    std::optional<size_t> slot;
};

} // namespace engine
