#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

#include <deque>

namespace menu {

/// Opens the popup of an offer pack: on request, and one after another for the packs that greet the player.
class OfferPackPopupManager : public SceneSingleton<OfferPackPopupManager> {
public:
    Event<> OnPopupClosedOrPurchasedEvent;

    /// Once, as the menu boots.
    void TryShowStartPack();
    /// `source` tells analytics where it was opened. A product without a pack is ignored.
    void ShowOfferPack(const std::string& sku, const std::string& source);
    void EnqueueOfferPacks(const std::vector<std::string>& skus);
    void ShowNextOfferPack();
    /// The product ids that greet the player.
    static std::vector<std::string> GetOfferPacks();
    void OnOnPopupClosedOrPurchasedEvent() { OnPopupClosedOrPurchasedEvent(); }

    void OnCreated() override;

private:
    Task<> ShowStartPackSequence();
    Task<> ShowNextOfferPackAfterDelay();

    std::deque<std::string> offerPackQueue;
};

} // namespace menu
