#pragma once

#include "data/design/rewards/SeasonPassConfigSO.h"
#include "features/seasonpass/popups/SeasonPassPopup.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace features {

class SeasonPassOfferRewardPreview;

struct SeasonPassOfferPopupData : ScreenData {
    explicit SeasonPassOfferPopupData(SeasonPassTrack track) : Track(track) {}
    SeasonPassTrack Track;
};

/// Sells the Epic or the Legendary track through the store, and then activates it.
class SeasonPassOfferPopup : public SeasonPassPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::SeasonPassOfferPopup; }
    void Show(ScreenDataPtr data) override;
    void OnCreated() override;

private:
    /// What was paid for is activated even if the popup is gone by then.
    static Task<> ActivateAsync(Ref<SeasonPassOfferPopup> popup, SeasonPassTrack boughtTrack);
    void ShowPrice();
    void ShowPreviews(const SeasonPassConfigSO& config);
    void Purchase();
    void SetPurchasing(bool value);

    Ref<Image> popupBackground;
    Ref<Image> passEmblem;
    Color epicBackground;
    Color legendaryBackground;
    Sprite epicEmblem;
    Sprite legendaryEmblem;
    Ref<Text> titleText;
    Ref<Text> perkText;
    Ref<Text> originalPriceText;
    Ref<Text> priceText;
    Ref<SceneObject> discountBadge;
    Ref<Text> discountText;
    Ref<Button> purchaseButton;
    std::vector<Ref<SeasonPassOfferRewardPreview>> rewardPreviews;
    FIELDS_WITH_BASE(SeasonPassPopup, popupBackground, passEmblem, epicBackground, legendaryBackground, epicEmblem,
                     legendaryEmblem, titleText, perkText, originalPriceText, priceText, discountBadge, discountText,
                     purchaseButton, rewardPreviews)

    SeasonPassTrack track = SeasonPassTrack::Epic;
    /// From the tap until the store has refused or the track is active, also while the popup is closed.
    bool purchasing = false;
};

} // namespace features
