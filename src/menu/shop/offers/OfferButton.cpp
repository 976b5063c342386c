#include "menu/shop/offers/OfferButton.h"

#include "app/sound/SoundManager.h"
#include "data/AppData.h"
#include "data/design/shop/OfferPack.h"
#include "data/design/shop/ShopResources.h"
#include "data/liveops/LiveOpsCampaignService.h"
#include "engine/core/RunState.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/offers/Countdown.h"

namespace menu {
namespace {

RunState<std::vector<std::string>> buttonsClicked;

} // namespace

REGISTER_COMPONENT(OfferButton)

void OfferButton::OnCreated() {
    button->onClick.Subscribe(this, &OfferButton::OpenOffer);
}

void OfferButton::UpdateView(const std::string& sku, const Sprite& picture) {
    const OfferPack* pack = AppData::Instance()->shopResources->offerPackResources.FindOfferPack(sku);
    if (!pack) {
        Log::Warning("Offer data not found for SKU: " + sku);
        return;
    }
    _offerSku = sku;
    badge->SetActive(IsBadgeEnabled());
    icon->SetSprite(picture ? picture : pack->icon);
    nameText->SetKey(pack->pack_name);
    buttonBackground->SetColor(pack->themeColor);
    particle->SetActive(pack->hasParticle);
    SetActive(true);
}

bool OfferButton::IsBadgeEnabled() const {
    return std::ranges::count(*buttonsClicked, _offerSku) == 0;
}

void OfferButton::ShowTimer() {
    timerText->SetText("");
    if (const auto end = LiveOpsCampaignService::TryGetCampaignEndTimeForOffer(_offerSku))
        StartRoutine(CountDown(timerText, *end));
}

void OfferButton::OpenOffer() {
    app::PlaySfx(EClipType::StandardBtn);
    badge->SetActive(false);
    if (IsBadgeEnabled()) buttonsClicked->push_back(_offerSku);
    MainSceneHandler::Instance()->ShowOfferPack(_offerSku, "OffersButton");
    onOpened();
    OnBadgeChanged();
}

} // namespace menu
