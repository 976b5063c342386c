#include "monetization/ads/AdPlacements.h"

namespace monetization::AdPlacements {

const char* FromZone(data::AdZoneType zone) {
    using Zone = data::AdZoneType;
    switch (zone) {
    case Zone::Revive:
        return Revive;
    case Zone::Gem:
        return Gem;
    case Zone::Coin:
        return Coin;
    case Zone::StandardChest:
        return StandardChest;
    case Zone::OpalChest:
        return OpalChest;
    case Zone::Daily:
        return Daily;
    case Zone::BoostChest:
        return BoostChest;
    case Zone::RemoveChest:
        return RemoveChest;
    case Zone::FreeEventSpinner:
        return FreeEventSpinner;
    case Zone::OfflineEarningQuick:
        return OfflineReward;
    case Zone::LuckyRoulette:
        return LuckyRoulette;
    default:
        return None;
    }
}

} // namespace monetization::AdPlacements
