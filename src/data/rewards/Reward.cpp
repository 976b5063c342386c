#include "data/rewards/Reward.h"

#include "menu/shop/subscriptions/SubscriptionManager.h"

namespace data {

int Reward::GetPrivilegeAmount() const {
    const float share = static_cast<float>(menu::SubscriptionManager::StackedPrivilege()) / 100.0f;
    return RoundToInt(share * static_cast<float>(Amount));
}

} // namespace data
