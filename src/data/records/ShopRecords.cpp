/*
 * Tells whether a saved offer names a product, has run out or equals another.
 */
#include "data/records/ShopRecords.h"

#include "engine/core/Strings.h"

namespace data {

bool OfferPackSplashSaveData::HasData() const {
    return sku && !Trim(*sku).empty();
}

bool OfferPackSplashSaveData::IsExpired(DateTime now) const {
    // DateTime::Min() means no end time. At exactly endTime the offer still holds.
    return endTime != DateTime::Min() && now > endTime;
}

bool OfferPackSplashSaveData::Matches(const OfferPackSplashSaveData& other) const {
    return sku == other.sku && eventKey == other.eventKey && campaignId == other.campaignId && endTime == other.endTime;
}

} // namespace data
