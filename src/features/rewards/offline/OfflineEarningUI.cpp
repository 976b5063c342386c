/*
 * Puts the offline earnings into words and controls, from values that its owner passes in. It
 * keeps no clock: the time and cooldown shown are those of the last SyncTime and SyncCoolDown
 * calls, so the owner has to repeat them. The hourly rates are read from the earning models when
 * SyncFormula is called.
 */
#include "features/rewards/offline/OfflineEarningUI.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "economy/rewards/OfflineEarningModel.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "features/rewards/offline/EarningsList.h"
#include "foundation/text/NumberUtils.h"
#include "menu/frame/bars/SubscribeButtonInfo.h"

namespace features {
namespace {

std::string RateText(economy::EOfflineEarningReward kind) {
    const economy::OfflineEarningModel model(kind);
    return fmt::format("{} <color=green> + {}</color>/{}", NumberUtils::FormatAmount(model.GetAmountPerHour(), true),
                       NumberUtils::FormatAmount(model.PrivilegeAmount(), true), Localize("_TIMER_HOUR"));
}

std::string ElapsedText(TimeSpan elapsed, TimeSpan maximum) {
    // At the limit the running clock gives way to a fixed text, so the clock part below stays
    // under the maximum.
    if (elapsed >= maximum) return app::WithHashParams(Localize("_TITLE_MAX_HOUR"), {std::to_string(maximum.Hours())});
    return fmt::format("{:02}:{:02}:{:02}", elapsed.Hours(), elapsed.Minutes(), elapsed.Seconds());
}

std::string AwayText(TimeSpan elapsed, TimeSpan maximum) {
    if (elapsed < maximum) return Localize("_MSG_MAXIMUM_HOURS_EARNINGS");
    // Days and the hours beyond them: 50 hours away are given as 2 and 2.
    return app::WithHashParams(Localize("_MSG_YOU_WERE_AWAY"),
                               {std::to_string(elapsed.Days()), std::to_string(elapsed.Hours())});
}

} // namespace

REGISTER_COMPONENT(OfflineEarningUI)

void OfflineEarningUI::OnCreated() {
    closeButton->onClick.Subscribe(this, [this] {
        // The subscription element gets the first chance to handle the closing; the top popup is
        // closed here if that element is absent or declines.
        if (!subscribeButtonInfo || !subscribeButtonInfo->TryClosePopup()) app::CloseTopPopup();
    });
}

void OfflineEarningUI::OnEnabled() {
    app::PlaySfx(EClipType::PopupShow);
}

Ref<RectTransform> OfflineEarningUI::RewardPlace() const {
    return RectTransform::Of(rewards);
}

void OfflineEarningUI::SyncFormula() {
    coinRateText->SetText(RateText(economy::EOfflineEarningReward::Coin));
    xpRateText->SetText(RateText(economy::EOfflineEarningReward::Xp));
}

void OfflineEarningUI::SyncTime(TimeSpan elapsed, TimeSpan maximum) {
    // The span is negative if the device clock was set back behind the saved start; it is shown as
    // zero.
    elapsed = std::max(elapsed, TimeSpan{});
    sliderText->SetText(ElapsedText(elapsed, maximum));
    slider->SetMaxValue(static_cast<float>(maximum.TotalMinutes()));
    // Moves in whole minutes, like the payment: 90.9 minutes put the slider at 90.
    slider->SetValue(std::floor(static_cast<float>(elapsed.TotalMinutes())));
    offlineAmountText->SetText(AwayText(elapsed, maximum));
}

void OfflineEarningUI::SyncCoolDown(TimeSpan remaining) {
    const bool isCoolingDown = remaining > TimeSpan{};
    claimButton->SetInteractable(!isCoolingDown);
    claimButtonText->SetActive(!isCoolingDown);
    cooldownText->SetActive(isCoolingDown);
    // Total minutes rather than the minutes within the hour, so a full hour reads 60:00 and not
    // 00:00. The text is left alone once it is hidden.
    if (isCoolingDown)
        cooldownText->SetText(
            fmt::format("{:02}:{:02}", static_cast<int>(remaining.TotalMinutes()), remaining.Seconds()));
}

} // namespace features
