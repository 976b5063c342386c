/*
 * Ties a unit's mesh renderers to one id of the shared CharacterDamageTexture and passes hits on
 * to it. The id has to be applied first, by Init or on creation; after that TakeDamage sends only
 * the id, and the timing happens over there. While the shared object is absent, nothing is bound
 * and nothing flashes.
 */
#include "battle/enemies/visuals/CharacterShaderID.h"

#include "battle/enemies/visuals/CharacterDamageTexture.h"
#include "engine/render/model/MeshRenderer.h"

namespace battle {

REGISTER_COMPONENT(CharacterShaderID)

void CharacterShaderID::OnCreated() {
    // The id is -1 by default, so a unit without a preset one waits for Init and logs no warning.
    if (applyIDOnAwake && characterID > 0) ApplyIDToRenderers();
}

void CharacterShaderID::Init(int id) {
    // A refused id leaves the earlier one and its bindings as they were.
    if (id < 1) {
        BetterDebug::LogError(Owner()->Name() + ": Character ID must start from 1.");
        return;
    }
    characterID = id;
    ApplyIDToRenderers();
}

void CharacterShaderID::ApplyIDToRenderers() {
    if (characterID < 1) {
        BetterDebug::LogWarning(fmt::format("{}: Cannot apply invalid character ID {}.", Owner()->Name(), characterID));
        return;
    }
    const Ref<CharacterDamageTexture> flashes = CharacterDamageTexture::Instance();
    if (!flashes) return;
    const auto renderers = Renderers();
    for (const Ref<MeshRenderer>& renderer : renderers)
        flashes->Bind(characterID, renderer);
    // Done after binding, so that the new models are set to 0 too and a reused id brings no old
    // flash along.
    flashes->ClearHit(characterID);
    if (!logAppliedID) return;
    BetterDebug::Log("[CharacterShaderID] {} ID {} applied to {} renderers.", Owner()->Name(), characterID,
                     renderers.size());
}

void CharacterShaderID::TakeDamage() {
    if (CanFlash()) CharacterDamageTexture::Instance()->Hit(characterID);
}

void CharacterShaderID::TakeDamage(float duration) {
    if (CanFlash()) CharacterDamageTexture::Instance()->Hit(characterID, duration);
}

void CharacterShaderID::DebugRendererID() const {
    const Ref<CharacterDamageTexture> flashes = CharacterDamageTexture::Instance();
    for (const Ref<MeshRenderer>& renderer : Renderers()) {
        BetterDebug::Log("{} / {} ID stored = {}", Owner()->Name(), renderer->Owner()->Name(),
                         flashes ? flashes->IdOf(renderer) : 0);
    }
}

std::vector<Ref<MeshRenderer>> CharacterShaderID::Renderers() const {
    // Searched anew on each call, so models added later are bound when the id is applied again.
    return includeChildren ? GetComponentsInChildren<MeshRenderer>(true) : GetComponents<MeshRenderer>();
}

bool CharacterShaderID::CanFlash() const {
    return characterID > 0 && CharacterDamageTexture::Instance();
}

} // namespace battle
