#pragma once

#include "foundation/Prelude.h"

namespace battle {

class DamageFeedback;
class ExplosionSpawner;

/// The way to floating texts, impacts and explosions, and the player's choice whether damage numbers are shown.
class FeedbackManager : public SceneSingleton<FeedbackManager> {
public:
    bool ShowDamageText() const;
    /// Stores the choice in the profile and the preferences too.
    void SetShowDamageFeedback(bool show);

    /// A floating text at once, whatever the player chose.
    void SpawnFloatingDamage(std::string_view text, Vec3 position, bool isCrit = false);
    /// A bullet's impact, and the text if numbers are shown.
    void SpawnDamageFeedback(std::string text, Vec3 position, bool isCrit);
    void SpawnExposion(Vec3 position);

    void OnCreated() override;

private:
    Ref<DamageFeedback> damageFeedback;
    Ref<ExplosionSpawner> explosionFeedback;
    FIELDS(damageFeedback, explosionFeedback)
};

} // namespace battle
