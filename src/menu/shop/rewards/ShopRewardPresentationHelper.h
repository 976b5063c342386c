#pragma once

#include "data/enums/CurrencyType.h"
#include "foundation/Prelude.h"

/// The feedback of coins or gems that the shop has already granted. It never throws.
namespace menu::ShopRewardPresentationHelper {

/// Icons fly from `start`, in screen pixels, to the header, whose counter counts up. `particleAmount` decides how many;
/// 0 leaves that to the amount.
void TryPlayCurrencyRewardFeedback(Vec3 start, CurrencyType currency, int amount, float particleAmount);
/// The origin when the card is gone.
Vec3 StartPointOf(Ref<SceneNode> card);

} // namespace menu::ShopRewardPresentationHelper
