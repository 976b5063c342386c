/*
 * Runs one flash timer for each character id and writes its strength to the renderers bound to
 * that id. A hit only sets the timer; OnFrame then counts the hold down at full strength, then the
 * fade, and Show passes a changed strength on. Slot 0 stays unused, so that 0 can mean no id.
 */
#include "battle/enemies/visuals/CharacterDamageTexture.h"

#include "data/AppData.h"
#include "data/design/battle/BattleResources.h"
#include "engine/render/model/MeshRenderer.h"

namespace battle {

namespace {
constexpr float kShortestFlash = 0.001f;
constexpr float kHoldShare = 0.7f;
} // namespace

REGISTER_COMPONENT(CharacterDamageTexture)

void CharacterDamageTexture::OnCreated() {
    // Without AppData the component's own field values stay in force.
    if (const Ref<AppData> appData = AppData::Instance()) {
        const CharacterDamageConfig& config = *appData->characterDamageConfig;
        maxCharacters = config.maxCharacters;
        holdDuration = config.holdDuration;
        fadeDuration = config.fadeDuration;
        hitColor = config.hitColor;
    }
    // A negative count would turn into a huge size, so it becomes 0, and then no id is valid.
    flashes.resize(std::max(maxCharacters, 0));
}

void CharacterDamageTexture::Hit(int id) {
    Restart(id, holdDuration, fadeDuration, "[Damage] ");
}

void CharacterDamageTexture::Hit(int id, float totalDuration) {
    // One second gives 0.7 of hold and 0.3 of fade. Zero or less becomes 0.001, which still shows
    // for one frame.
    const float total = std::max(totalDuration, kShortestFlash);
    Restart(id, total * kHoldShare, total * (1 - kHoldShare), "");
}

void CharacterDamageTexture::Restart(int id, float hold, float fade, std::string_view logPrefix) {
    if (!IsValid(id)) {
        BetterDebug::LogWarning(
            fmt::format("{}CharacterDamageTexture: ID {} is outside texture range.", logPrefix, id));
        return;
    }
    flashes[id].hold = hold;
    // `fade` counts down, while `fadeLength` keeps the full length to divide by.
    flashes[id].fade = flashes[id].fadeLength = fade;
}

void CharacterDamageTexture::ClearHit(int id) {
    if (!IsValid(id)) return;
    flashes[id].hold = flashes[id].fade = 0;
    Show(flashes[id], 0);
}

void CharacterDamageTexture::Bind(int id, Ref<MeshRenderer> renderer) {
    if (!IsValid(id)) return;
    std::vector<Ref<MeshRenderer>>& renderers = flashes[id].renderers;
    // Binding the same model to an id again must not list it twice.
    if (std::ranges::find(renderers, renderer) == renderers.end()) renderers.push_back(renderer);
    // The alpha is 1 here because Show multiplies the configured alpha into the strength.
    renderer->flashColor = {hitColor.r, hitColor.g, hitColor.b, 1};
}

int CharacterDamageTexture::IdOf(Ref<MeshRenderer> renderer) const {
    for (int id = 1; IsValid(id); ++id) {
        if (std::ranges::count(flashes[id].renderers, renderer) > 0) return id;
    }
    return 0;
}

void CharacterDamageTexture::OnFrame() {
    for (Flash& flash : flashes) {
        float intensity = 0;
        if (flash.hold > 0) {
            flash.hold -= Time::Delta();
            intensity = 1;
        } else if (flash.fade > 0) {
            flash.fade -= Time::Delta();
            // With 0.1 left of a 0.25 fade the strength is 0.4.
            intensity = Clamp01(flash.fade / std::max(flash.fadeLength, kShortestFlash));
        }
        // A resting id compares 0 with 0, and so touches no renderer.
        if (intensity != flash.intensity) Show(flash, intensity);
    }
}

void CharacterDamageTexture::Show(Flash& flash, float intensity) const {
    flash.intensity = intensity;
    for (const Ref<MeshRenderer>& renderer : flash.renderers) {
        if (renderer) renderer->flash = intensity * hitColor.a;
    }
}

} // namespace battle
