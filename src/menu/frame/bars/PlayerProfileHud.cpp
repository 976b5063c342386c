/*
 * Shows the profile block and plays an experience gain on its slider. `UpdateView` or
 * `PreparePendingXpAnimation` puts the bar at the state before a waiting gain without using the
 * gain up; `PlayPendingXpAnimation` then takes it, clears it and fills the bar level by level.
 * `ShowLevelState` stops a fill in progress before it sets the bar, so an old fill cannot
 * overwrite the new state.
 */
#include "menu/frame/bars/PlayerProfileHud.h"

#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/PlayerName.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/enums/FeatureType.h"
#include "data/progression/PlayerLevel.h"
#include "data/progression/PlayerXpService.h"
#include "data/save/ProgressionData.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/frame/bars/ProfileTiles.h"
#include "menu/frame/bars/SubscribeButtonInfo.h"

namespace menu {

REGISTER_COMPONENT(PlayerProfileHud)

void PlayerProfileHud::OnCreated() {
    profilePopupButton->onClick.Subscribe(this, [] {
        app::PlaySfx(EClipType::StandardBtn);
        app::NavigationManager::Instance()->ShowPopup(app::UIScreenName::PlayerProfilePopUp);
    });
}

void PlayerProfileHud::UpdateView() {
    subscribeInfoButton->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::Subscription));
    // Must come before the choice below: it writes the current level, which
    // `PreparePendingXpAnimation` then replaces with the old one when a gain is waiting.
    RefreshTexts();
    if (AppData::Instance()->lastLevelData.hasPlayedChapter) return PreparePendingXpAnimation();
    ShowCurrentProgress();
}

void PlayerProfileHud::RefreshTexts() {
    userNameText->SetText(app::PlayerDisplayName());
    playerLevelText->SetText(NumberUtils::FormatAmount(CurrentProgression().playerLevel.currentLevel));
    const int newest = std::min(CurrentProgression().lastUnlockedChapter, AppData::Instance()->MaxChapterCount());
    lastChapterUnlockText->SetText(ChapterCaption(newest));
}

void PlayerProfileHud::ShowCurrentProgress() {
    const PlayerLevel& level = CurrentProgression().playerLevel;
    ShowLevelState(level.currentLevel, level.experience);
}

void PlayerProfileHud::ShowLevelState(int level, int experience) {
    xpSliderSequence.Stop();
    // A cost of 0 would leave the slider an empty range, so the maximum is at least 1.
    playerXpSlider->SetRange(0, static_cast<float>(std::max(PlayerXpService::CalculateLevelCost(level), 1)));
    playerXpSlider->SetValue(static_cast<float>(experience));
    playerLevelText->SetText(NumberUtils::FormatAmount(level));
}

void PlayerProfileHud::PreparePendingXpAnimation() {
    const std::optional<XpGainResult> gain = PlayerXpService::TryGetLastXpGainResult();
    if (!gain) return ShowCurrentProgress();
    ShowLevelState(gain->OldLevel, gain->OldExperience);
}

Task<> PlayerProfileHud::PlayPendingXpAnimation() {
    const std::optional<XpGainResult> gain = PlayerXpService::TryGetLastXpGainResult();
    if (!gain) co_return UpdateView();
    // Cleared before playing, so that the same gain cannot play twice; `PlayGain` works on its own
    // copy.
    PlayerXpService::ClearLastXpGainResult();
    const TaskHandle animation = Start(PlayGain(*gain));
    co_await animation.Join();
}

Task<> PlayerProfileHud::PlayGain(XpGainResult gain) {
    ShowLevelState(gain.OldLevel, gain.OldExperience);
    constexpr int kMostLevelsShown = 10;
    // From level 3 with 2 level-ups, the bars of 3 and 4 fill to their cost, and the last fill
    // goes to `RemainingXp` on the bar of 5. At most ten full bars play: with 15 level-ups the
    // loop ends at level 13, and `ShowCurrentProgress` then jumps to the saved level.
    for (int level = gain.OldLevel; level < gain.OldLevel + std::min(gain.LevelUps, kMostLevelsShown); ++level) {
        co_await WaitFor(FillTo(PlayerXpService::CalculateLevelCost(level)));
        ShowLevelState(level + 1, 0);
    }
    co_await WaitFor(FillTo(gain.RemainingXp));
    ShowCurrentProgress();
    RefreshTexts();
    if (xpFillCompleteDelay > 0) co_await RealSeconds(xpFillCompleteDelay);
}

Tween PlayerProfileHud::FillTo(int experience) {
    // Kept so that `ShowLevelState` can stop it, and returned so that `PlayGain` can wait for it.
    xpSliderSequence = TweenUtils::DOValue(playerXpSlider, static_cast<float>(experience), xpFillAnimationDuration,
                                           {.ease = Ease::OutCubic, .useUnscaledTime = true});
    return xpSliderSequence;
}

void PlayerProfileHud::SetInteractable(bool interactable) {
    profilePopupButton->SetInteractable(interactable);
    subscribeInfoButton->SetInteractable(interactable);
}

bool PlayerProfileHud::IsInteractable() const {
    return profilePopupButton->Interactable() && subscribeInfoButton->IsInteractable();
}

Ref<Transform> PlayerProfileHud::XpTarget() const {
    return playerXpSlider->GetTransform();
}

} // namespace menu
