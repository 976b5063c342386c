#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BulletImpactSpawner;
class FloatingTextSpawner;

/// The sparks of a bullet's hit, and floating texts.
class DamageFeedback : public Component {
public:
    /// The sparks at once; the text a frame later, and only with `showDamageText`.
    void SpawnDamageImpact(std::string text, Vec3 position, bool isCrit);
    void SpwnFloatingDamge(std::string_view text, Vec3 position, bool isCrit);
    bool CanSpawnFloatingText(int maxActiveTexts) const;

    bool showDamageText = true;

private:
    Task<> SpawnTextNextFrame(std::string text, Vec3 position, bool isCrit);

    Ref<FloatingTextSpawner> textSpawner;
    Ref<BulletImpactSpawner> impactSpawner;
    FIELDS(textSpawner, impactSpawner, showDamageText)
};

} // namespace battle
