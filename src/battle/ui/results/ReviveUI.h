#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Text;
} // namespace engine

namespace battle {

ENUM(ReviveType, None = 0, Ad = 1, Gem = 2, Token = 3)

/// The second chance after the main hall has fallen: an ad, gems or a token, under a countdown. Each opening has one
/// outcome; closing it or waiting too long loses the battle.
class ReviveUI : public Component {
public:
    static constexpr int ReviveTokenCost = 1;

    void InitView();
    bool CanRevive() const;
    void Show();
    /// Loses the battle, if the popup is open and the hall is still down.
    void OnTimerEnd();
    void PauseTimer() { isPaused = true; }
    void ResumeTimer();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateReviveButtons();
    void IgnoreFirstTouches();
    void RefreshNoAdBadge();
    Task<> CountDown();
    bool IsCovered() const;
    void OnClickReviveWithAd();
    void OnClickReviveWithGem();
    void OnClickReviveWithToken();
    void OfferGems();
    void Hide(ReviveType type);
    void Close();
    int GemCost() const;

    Ref<Image> timerCircle;
    Ref<Text> timerText;
    float reviveTime = 10;
    Ref<Button> AdReviveButton;
    Ref<Button> gemReviveButton;
    Ref<Button> tokenReviveButton;
    Ref<Text> gemCounterText;
    Ref<Text> reviveTokenCounterText;
    Ref<Button> closeButton;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> noAdBadge;
    FIELDS(timerCircle, timerText, reviveTime, AdReviveButton, gemReviveButton, tokenReviveButton, gemCounterText,
           reviveTokenCounterText, closeButton, canvasGroup, noAdBadge)

    bool isTimerRunning = false;
    bool isAdShown = false;
    bool isPaused = false;
    int _gemReviveCounter = 0;
    /// Tells an ad that was asked for in an earlier opening from one of this.
    int opening = 0;
};

} // namespace battle
