#pragma once

#include "foundation/Prelude.h"

namespace engine {
class MeshRenderer;
}

namespace battle {

/// Times the hit flashes of a battle, by character id, and shows them on the models that carry each id.
class CharacterDamageTexture : public SceneSingleton<CharacterDamageTexture> {
public:
    /// A new hit restarts the flash. Ids run from 1 to `maxCharacters` - 1.
    void Hit(int id);
    /// Holds for seven tenths of that time, and fades in the rest.
    void Hit(int id, float totalDuration);
    void ClearHit(int id);
    float Intensity(int id) const { return IsValid(id) ? flashes[id].intensity : 0; }
    /// From now on the model flashes with that id.
    void Bind(int id, Ref<MeshRenderer> renderer);
    /// 0 for a model that has none.
    int IdOf(Ref<MeshRenderer> renderer) const;

    void OnCreated() override;
    void OnFrame() override;

private:
    struct Flash {
        float hold = 0;
        float fade = 0;
        float fadeLength = 0;
        float intensity = 0;
        std::vector<Ref<MeshRenderer>> renderers;
    };

    bool IsValid(int id) const { return id > 0 && id < std::ssize(flashes); }
    void Restart(int id, float hold, float fade, std::string_view logPrefix);
    void Show(Flash& flash, float intensity) const;

    int maxCharacters = 256;
    float holdDuration = 0.25f;
    float fadeDuration = 0.25f;
    /// Its alpha is how far a model turns to it.
    Color hitColor{1, 0, 0, 1};
    FIELDS(maxCharacters, holdDuration, fadeDuration, hitColor)

    std::vector<Flash> flashes;
};

} // namespace battle
