#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

/// Fades, greys, locks or lets touches through everything below it; each of the four on its own.
class CanvasGroup : public UiComponent {
public:
    /// What the groups on and above an object come to together.
    struct Effect {
        float alpha = 1;
        float grey = 0;
        bool interactable = true;
        bool blocksRaycasts = true;
    };
    static Effect EffectOn(Ref<SceneObject> object);
    Effect Applied(const Effect& inherited) const;

    float Alpha() const { return alpha; }
    void SetAlpha(float value) { alpha = Clamp01(value); }
    float Grey() const { return grey; }
    void SetGrey(float value) { grey = value; }
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value) { interactable = value; }
    bool BlocksRaycasts() const { return blocksRaycasts; }
    void SetBlocksRaycasts(bool value) { blocksRaycasts = value; }

private:
    float alpha = 1;
    float grey = 0;
    bool interactable = true;
    bool blocksRaycasts = true;
    bool ignoreParentGroups = false;
    FIELDS(alpha, grey, interactable, blocksRaycasts, ignoreParentGroups)
};

} // namespace engine
