#pragma once

#include "foundation/Prelude.h"

namespace foundation {
class PoolableObject;
}

namespace battle {

ENUM(ItemScoreType, Xp = 0, Coin = 1)

/// A pooled icon that bursts out of a killed enemy and flies to the battle header, on real time.
class ItemScoreView : public Component {
public:
    /// `onFinish` runs when the icon lands, and not at all if it is put away before.
    void Spawn(Vec3 worldPosition, std::function<void()> onFinish);

    void OnBound() override;

private:
    Task<> Fly(std::function<void()> onFinish);
    Ref<Transform> GetTarget() const;
    static Vec3 GetRandomVector();

    ItemScoreType itemScoreType = ItemScoreType::Xp;
    Ref<Transform> scoreImage;
    FIELDS(itemScoreType, scoreImage)

    Ref<PoolableObject> _poolableObject;
};

} // namespace battle
