#pragma once

#include "data/enums/CardTypes.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

namespace app {

class RewardInfoPopupView;

/// Decides what the reward bubble says and where it stands. Points are screen pixels.
class RewardInfoPopup : public Component {
public:
    void ShowPopup(RewardType type, Vec2 point, int amount);
    /// The contents of a chest.
    void ShowPopup(const RewardItems& rewards, Vec2 point);
    void ShowJokerPopup(JokerKind kind, RarityType rarity, Vec2 point);

private:
    void PlaceAt(Vec2 point);

    Ref<RewardInfoPopupView> view;
    /// In interface units.
    Vec2 offsetPosition{0, 120};
    FIELDS(view, offsetPosition)
};

} // namespace app
