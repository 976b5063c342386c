#pragma once

#include "data/progression/PlayerLevel.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Slider;
class Text;
} // namespace engine

namespace menu {

class SubscribeButtonInfo;

/// The header's block with the player's name, level, newest chapter and experience. After a battle it holds the state
/// from before it, until it is told to play the gain.
class PlayerProfileHud : public Component {
public:
    void UpdateView();
    void PreparePendingXpAnimation();
    Task<> PlayPendingXpAnimation();
    void SetInteractable(bool interactable);
    bool IsInteractable() const;
    Ref<Transform> XpTarget() const;

    void OnCreated() override;

private:
    void RefreshTexts();
    void ShowCurrentProgress();
    void ShowLevelState(int level, int experience);
    Task<> PlayGain(XpGainResult gain);
    Tween FillTo(int experience);

    Ref<Text> userNameText, playerLevelText, lastChapterUnlockText;
    Ref<Button> profilePopupButton;
    Ref<SubscribeButtonInfo> subscribeInfoButton;
    Ref<Slider> playerXpSlider;
    float xpFillAnimationDuration = 1;
    float xpFillCompleteDelay = 0.5f;
    FIELDS(userNameText, playerLevelText, lastChapterUnlockText, profilePopupButton, subscribeInfoButton,
           playerXpSlider, xpFillAnimationDuration, xpFillCompleteDelay)

    Tween xpSliderSequence;
};

} // namespace menu
