#pragma once

#include "foundation/Prelude.h"

namespace engine {
class MeshRenderer;
}

namespace battle {

/// Puts a unit's character id on its models, so that they flash together when it is hit.
class CharacterShaderID : public Component {
public:
    /// Ids start from 1. It also ends a flash that is running.
    void Init(int id);
    void ApplyIDToRenderers();
    /// Without an id nothing flashes.
    void TakeDamage();
    void TakeDamage(float duration);
    int CharacterID() const { return characterID; }

    /// Logs the id that each of its models flashes with; 0 is none.
    void DebugRendererID() const;

    void OnCreated() override;

private:
    bool CanFlash() const;
    std::vector<Ref<MeshRenderer>> Renderers() const;

    int characterID = -1;
    bool applyIDOnAwake = false;
    bool includeChildren = true;
    bool logAppliedID = false;
    FIELDS(characterID, applyIDOnAwake, includeChildren, logAppliedID)
};

} // namespace battle
