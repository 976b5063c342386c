/*
 * Links rewards to the header's counters so that a presentation can count them up.
 * `GrantAndAttach` holds the counters across a grant that it makes itself;
 * `PrepareFromGrantedRewards` works backwards from balances that already include the rewards.
 * Either can leave entries with open holds, which `ReleaseCurrencyPresentations` gives up once per
 * entry.
 */
#include "menu/frame/bars/RewardPresentationCoordinator.h"

#include "data/CurrentSave.h"
#include "foundation/services/AppServiceLocator.h"
#include "menu/frame/bars/HeaderUI.h"

namespace menu {

RewardPresentationCoordinator& RewardPresentationCoordinator::Instance() {
    return AppServiceLocator::Require<RewardPresentationCoordinator>();
}

CurrencyCaptureSession RewardPresentationCoordinator::BeginCurrencyCapture() const {
    return CurrencyCaptureSession(HeaderUI::Find());
}

RewardItems RewardPresentationCoordinator::GrantAndAttach(ChestRewardDTO& presentation,
                                                          const std::function<RewardItems()>& grantRewards) const {
    // The capture must start before the grant, as it records the balances to count from. If the
    // grant throws, its destructor releases the counters.
    CurrencyCaptureSession capture = BeginCurrencyCapture();
    presentation.rewards = grantRewards ? grantRewards() : RewardItems();
    capture.AttachTo(presentation);
    return presentation.rewards;
}

void RewardPresentationCoordinator::PrepareFromGrantedRewards(ChestRewardDTO& presentation) const {
    std::vector<CurrencyPresentationDTO>& entries = presentation.currencyPresentations;
    const Ref<HeaderUI> header = HeaderUI::Find();
    // Existing entries already stand for holds, so preparing them again would take more holds than
    // are given up.
    if (presentation.rewardFactory || !entries.empty() || !header || !FindHub()) return;

    for (const RewardItemDTO& item : presentation.rewards) {
        const CurrencyType currency = GetHeaderCurrencyType(item.rewardType);
        if (item.amount <= 0 || currency == CurrencyType::None) continue;
        auto entry = std::ranges::find(entries, currency, &CurrencyPresentationDTO::currencyType);
        if (entry == entries.end()) {
            const int64_t balance = Hub().GetCurrencyBalance(currency);
            entry = entries.insert(entries.end(), {currency, balance, balance});
        }
        // With 150 coins in the balance, coin rewards of 30 and 20 share one entry that goes from
        // 100 to 150.
        entry->startAmount -= item.amount;
    }
    // Holds wait until each start amount is final, and one per entry matches its single release.
    for (const CurrencyPresentationDTO& entry : entries)
        header->BeginDeferredCurrencyPresentation(entry.currencyType, entry.startAmount);
}

void RewardPresentationCoordinator::ReleaseCurrencyPresentations(ChestRewardDTO& presentation) {
    const Ref<HeaderUI> header = HeaderUI::Find();
    for (CurrencyPresentationDTO& entry : presentation.currencyPresentations) {
        // Holds stack, so releasing an entry twice could take away another presentation's hold.
        // The flag is set even without a header.
        if (std::exchange(entry.isReleased, true) || !header) continue;
        header->ReleaseDeferredCurrencyPresentation(entry.currencyType, entry.targetAmount);
    }
}

CurrencyType RewardPresentationCoordinator::GetHeaderCurrencyType(RewardType rewardType) {
    switch (rewardType) {
    case RewardType::Coin:
    case RewardType::CoinToken:
    case RewardType::CoinHours:
    case RewardType::OfflineCoinHours:
        return CurrencyType::Coin;
    case RewardType::Gem:
        return CurrencyType::Gem;
    default:
        return CurrencyType::None;
    }
}

} // namespace menu
