#include "menu/shop/threetier/MiniMidiMaxiPopupView.h"

#include "data/store/IIapService.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/StringHelper.h"
#include "menu/MainSceneHandler.h"
#include "menu/shop/threetier/MiniMidiMaxiController.h"
#include "menu/shop/threetier/MiniMidiMaxiService.h"
#include "menu/shop/threetier/MiniMidiMaxiTierCardView.h"

#include <set>

namespace menu {

REGISTER_COMPONENT(MiniMidiMaxiPopupView)

namespace {

constexpr size_t kTierCount = 3;

} // namespace

bool MiniMidiMaxiPopupView::IsValid(std::string& error) const {
    std::set<MiniMidiMaxiTierId> tiers;
    for (const Ref<MiniMidiMaxiTierCardView>& card : tierCards) {
        if (!card->IsValid(error)) return false;
        tiers.insert(card->TierId());
    }
    if (tierCards.size() == kTierCount && tiers.size() == kTierCount) return true;
    error = Owner()->Name() + " must reference three unique tier cards.";
    return false;
}

void MiniMidiMaxiPopupView::Initialize(Ref<MiniMidiMaxiController> controller,
                                       std::shared_ptr<MiniMidiMaxiService> offerService,
                                       MiniMidiMaxiTextFormatter formatter) {
    service = std::move(offerService);
    textFormatter.emplace(formatter).TextsChanged().Subscribe(this, &MiniMidiMaxiPopupView::RefreshLocalizedText);
    IIapService::OnProductsListed.Subscribe(this, &MiniMidiMaxiPopupView::Refresh);
    closeButton->onClick.Subscribe(this, [controller] { controller->ClosePopup(); });
    buyAllButton->onClick.Subscribe(this, &MiniMidiMaxiPopupView::PurchaseAll);
    buyAllButton->SetMeaning("money");
    for (const Ref<MiniMidiMaxiTierCardView>& card : tierCards)
        card->Initialize(service);
    if (const MiniMidiMaxiTierConfig* all = service->Config().GetTier(MiniMidiMaxiTierId::All))
        buyAllButtonBackground->SetColor(all->accentColor);
}

void MiniMidiMaxiPopupView::Show(ScreenDataPtr) {
    if (!service) return;
    service->ActivateOnImpression();
    Refresh();
    const Ref<MainSceneHandler> menu = MainSceneHandler::Instance();
    menu->RestUnaskedPrice(buyAllButton);
    for (const Ref<MiniMidiMaxiTierCardView>& card : tierCards)
        menu->RestUnaskedPrice(card->PurchaseButton());
}

void MiniMidiMaxiPopupView::Refresh() {
    const bool isActive = service->LifecycleState() == MiniMidiMaxiLifecycleState::Active;
    for (const Ref<MiniMidiMaxiTierCardView>& card : tierCards) {
        card->Refresh();
        card->SetInteractable(isActive);
    }
    buyAllButton->SetInteractable(isActive);
    RefreshLocalizedText();
}

void MiniMidiMaxiPopupView::RefreshLocalizedText() {
    RefreshBuyAllText();
    // Not at once: reading the time may change the offer's state, which refreshes this popup.
    nextTick = 0;
}

void MiniMidiMaxiPopupView::RefreshBuyAllText() {
    buyAllButtonText->SetText(textFormatter->FormatBuyAll(service->GetPrice(MiniMidiMaxiTierId::All)));
}

void MiniMidiMaxiPopupView::PurchaseAll() {
    service->Purchase(MiniMidiMaxiTierId::All);
}

void MiniMidiMaxiPopupView::OnFrame() {
    if (!service || Time::RealNow() < nextTick) return;
    nextTick = Time::RealNow() + 1;
    RefreshTimerText();
}

void MiniMidiMaxiPopupView::RefreshTimerText() {
    const TimeSpan left = service->GetRemainingTime();
    timerText->SetText(left > TimeSpan{} ? textFormatter->FormatEndsIn(StringHelper::GetRemainingTimeString(left))
                                         : "");
}

} // namespace menu
