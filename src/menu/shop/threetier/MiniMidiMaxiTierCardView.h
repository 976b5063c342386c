#pragma once

#include "data/enums/ShopTypes.h"
#include "data/rewards/Reward.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace app {
class RewardView;
}

namespace menu {

class MiniMidiMaxiService;

/// One bundle of the three-tier offer, with its rewards and its price.
class MiniMidiMaxiTierCardView : public Component {
public:
    MiniMidiMaxiTierId TierId() const { return tierId; }
    bool IsValid(std::string& error) const;
    void Initialize(std::shared_ptr<MiniMidiMaxiService> offerService);
    /// The price, the coin rate and the language can all change between two showings.
    void Refresh();
    void SetInteractable(bool interactable);
    Ref<Button> PurchaseButton() const { return purchaseButton; }

private:
    void BindRewards(const std::vector<Reward>& rewards);

    MiniMidiMaxiTierId tierId = MiniMidiMaxiTierId::Mini;
    Ref<Text> titleText, priceText;
    Ref<Image> background;
    std::vector<Ref<app::RewardView>> rewardViews;
    Ref<Button> purchaseButton;
    FIELDS(tierId, titleText, priceText, background, rewardViews, purchaseButton)

    std::shared_ptr<MiniMidiMaxiService> service;
};

} // namespace menu
