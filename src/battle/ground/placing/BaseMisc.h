#pragma once

#include "battle/ground/placing/DeckItem.h"
#include "battle/ground/placing/ItemMotion.h"

namespace engine {
class ParticleSystem;
}

namespace battle {

/// The base of the board items that are not towers: roads, extra fields and extra ranges.
class BaseMisc : public DeckItem {
public:
    Event<Ref<BaseMisc>> Destroyed;

    data::MiscType MiscType() const { return miscType; }
    /// Plays the removal, and then destroys the item.
    void RemoveMisc();

    void OnDestroyed() override;

protected:
    void ShrinkAndDestroy();

    Ref<Transform> view;
    OptionalRef<ParticleSystem> placingParticle;
    data::MiscType miscType = data::MiscType::None;
    RemovalMotion removal;
    FIELDS(view, placingParticle, miscType, removal)
};

} // namespace battle
