#include "features/rewards/spinner/LuckySpinShop.h"

#include "features/rewards/spinner/LuckySpinRules.h"
#include "features/rewards/spinner/LuckySpinShopCard.h"
#include "foundation/ui/UiSafeDestroy.h"

#include <algorithm>

namespace features {

REGISTER_COMPONENT(LuckySpinShop)

void LuckySpinShop::OnEnabled() {
    for (const Ref<SceneObject>& card : cardPlaces->Children())
        UiSafeDestroy::DestroySceneObject(card);
    LuckySpinRules::FetchDailyAdDateTime();
    std::vector<LuckySpinShopData> packs = LuckySpinConfig::Shipped().luckySpinShopData;
    std::ranges::stable_partition(packs, [](const auto& pack) { return LuckySpinRules::ChancesLeft(pack) > 0; });
    for (const LuckySpinShopData& pack : packs)
        cardTemplate.Instantiate<LuckySpinShopCard>(cardPlaces)->Init(pack);
}

} // namespace features
