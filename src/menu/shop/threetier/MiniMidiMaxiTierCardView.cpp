#include "menu/shop/threetier/MiniMidiMaxiTierCardView.h"

#include "app/rewards/RewardView.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "menu/shop/threetier/MiniMidiMaxiRewardAmountFormatter.h"
#include "menu/shop/threetier/MiniMidiMaxiService.h"

namespace menu {

REGISTER_COMPONENT(MiniMidiMaxiTierCardView)

bool MiniMidiMaxiTierCardView::IsValid(std::string& error) const {
    if (!rewardViews.empty()) return true;
    error = Owner()->Name() + " must reference its reward views.";
    return false;
}

void MiniMidiMaxiTierCardView::Initialize(std::shared_ptr<MiniMidiMaxiService> offerService) {
    service = std::move(offerService);
    purchaseButton->onClick.Subscribe(this, [this] { service->Purchase(tierId); });
    purchaseButton->SetMeaning("money");
}

void MiniMidiMaxiTierCardView::Refresh() {
    const MiniMidiMaxiTierConfig* tier = service->Config().GetTier(tierId);
    if (!tier) return;
    titleText->SetText(LocalizeOrKey(tier->displayName));
    background->SetColor(tier->accentColor);
    priceText->SetText(service->GetPrice(tierId));
    BindRewards(service->GetRewards(tierId));
}

void MiniMidiMaxiTierCardView::BindRewards(const std::vector<Reward>& rewards) {
    for (size_t i = 0; i < rewardViews.size(); ++i) {
        if (i < rewards.size()) {
            rewardViews[i]->UpdateView(rewards[i], true, Vec2(0),
                                       "X" + MiniMidiMaxiRewardAmountFormatter::Format(rewards[i].Amount));
        } else {
            rewardViews[i]->Hide();
        }
    }
    if (rewards.size() > rewardViews.size())
        Log::Error(fmt::format("{} has {} reward views but tier {} requires {}.", Owner()->Name(), rewardViews.size(),
                               EnumName(tierId), rewards.size()));
}

void MiniMidiMaxiTierCardView::SetInteractable(bool interactable) {
    purchaseButton->SetInteractable(interactable);
}

} // namespace menu
