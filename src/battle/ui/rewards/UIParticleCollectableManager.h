#pragma once

#include "data/enums/MenuTypes.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

class ICurrencyHeader;

/// Makes collected rewards visible: small pictures spring from a point and are pulled into the counter that they add
/// to, in whichever header is on screen. There is one for the whole run. Positions are screen pixels.
class UIParticleCollectableManager : public SceneSingleton<UIParticleCollectableManager> {
public:
    Vec3 CenterPos() const { return centerTransform->Position(); }

    /// `attractorTarget` overrides the header's; `isMainMenu` only chooses the gems' target of last resort.
    void SpawnParticle(Vec3 position, UIParticleType type, float amount, bool isMainMenu = true,
                       Ref<Transform> attractorTarget = {});
    /// Ends when the last particle has arrived. A newer burst of the same type replaces it, and ends both waits.
    Task<> SpawnParticleAsync(Vec3 position, UIParticleType type, float amount, bool isMainMenu = true,
                              Ref<Transform> attractorTarget = {});
    Task<> SpawnXpParticleAndAnimateHeaderAsync(Vec3 position, float amount, bool isMainMenu = true,
                                                Ref<Transform> attractorTarget = {});
    void SpawnRewardParticle(Vec3 position, const RewardItemDTO& item, int amount);

    /// The burst that suits a reward; `None` for one that flies as its own picture.
    static UIParticleType ParticleTypeOf(const RewardItemDTO& item);
    static Ref<ICurrencyHeader> GetActiveHeader();

    void OnCreated() override;

private:
    Ref<ParticleSystem> EmitterOf(UIParticleType type) const;
    Ref<Transform> FindTarget(UIParticleType type, bool isMainMenu) const;
    void SpawnPictureBurst(Vec3 position, const RewardItemDTO& item, int amount);
    Ref<ParticleSystem> GetAvailableRewardParticle();

    Ref<ParticleSystem> coinParticleImage;
    Ref<ParticleSystem> gemParticleImage;
    Ref<SceneObject> rewardParticleParent;
    Prefab rewardItemParticleTemplate;
    Ref<Transform> rewardParticleTarget;
    Ref<ParticleSystem> gemParticleImage2;
    Ref<ParticleSystem> xpParticleImage;
    int rewardPoolSize = 20;
    Ref<Transform> centerTransform;
    Ref<Transform> gemGameplayTransform;
    Ref<Transform> gemMainMenuTransform;
    FIELDS(coinParticleImage, gemParticleImage, rewardParticleParent, rewardItemParticleTemplate, rewardParticleTarget,
           gemParticleImage2, xpParticleImage, rewardPoolSize, centerTransform, gemGameplayTransform,
           gemMainMenuTransform)

    std::vector<Ref<ParticleSystem>> rewardParticlePool;
    size_t nextRewardIndex = 0;
};

} // namespace battle
