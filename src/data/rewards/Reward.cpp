/*
 * Works out a reward's subscription bonus as a rounded percentage: 20 percent of 50 gives 10.
 */
#include "data/rewards/Reward.h"

#include "data/store/SubscriptionManager.h"

namespace data {

int Reward::GetPrivilegeAmount() const {
    const float share = static_cast<float>(SubscriptionManager::StackedPrivilege()) / 100.0f;
    return RoundToInt(share * static_cast<float>(Amount));
}

} // namespace data
