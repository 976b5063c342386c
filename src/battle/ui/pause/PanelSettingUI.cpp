/*
 * Runs the settings panel in battle: it wires the controls, scales the panel and fades its
 * overlay, and moves the game between Play and Pause. Opening and closing share one sequence,
 * which is stopped before it is replaced, so the newer motion takes over. Leaving goes through a
 * confirmation, for which the panel closes while the overlay and the pause stay. The
 * confirmation's callbacks then leave the battle, finish the close, or open the panel again.
 */
#include "battle/ui/pause/PanelSettingUI.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/settings/SettingSwitches.h"
#include "app/settings/ToggleView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameManager.h"
#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/roads/PathManager.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/save/UserProfile.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/config/BuildConfig.h"
#include "foundation/scene/MyScene.h"
#include "foundation/text/StringHelper.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

REGISTER_COMPONENT(PanelSettingUI)

void PanelSettingUI::InitView() {
    // Earlier handlers of this panel are dropped first, so that a repeated call would not make a
    // click act twice.
    for (const Ref<Button>& button : {homeButton, continueButton, closeButton, openStatsButton, outsideCloseButton})
        button->onClick.Unsubscribe(this);
    blackOverlayCanvasGroup->SetAlpha(0);
    blackOverlayCanvasGroup->SetActive(false);
    panel->SetActive(false);

    homeButton->onClick.Subscribe(this, &PanelSettingUI::AskToLeave);
    for (const Ref<Button>& button : {closeButton, continueButton, outsideCloseButton}) {
        // If the stats button also fills one of these fields, it must open the statistics without
        // closing the panel.
        if (button != openStatsButton) button->onClick.Subscribe(this, [this] { Hide(); });
    }
    openStatsButton->onClick.Subscribe(this, [] {
        app::NavigationManager::Instance()->ShowPopup(app::UIScreenName::DamageStatsPopup, {}, app::PopupMode::Stack);
    });

    // Without a sound manager none of the toggles is bound, the one for damage text included.
    if (!app::SoundManager::Instance()) return;
    BindSoundAndVibration(soundToggle, musicToggle, vibrationToggle);
    const Ref<FeedbackManager> feedback = FeedbackManager::Instance();
    if (!feedback) return;
    BindSetting(damageTextToggle, feedback->ShowDamageText(),
                [feedback](bool isOn) { feedback->SetShowDamageFeedback(isOn); });
}

void PanelSettingUI::Show(bool changeTheGameState) {
    chapterText->SetText(Localize(AppData::Instance()->GetCurrentLevelConfig().levelName));
    ShowBoardCounts();
    const Ref<GameManager> game = GameManager::Instance();
    // Only a game in Play is paused; other states are left as they are.
    if (changeTheGameState && game->GameState() == GameState::Play) game->SetState(GameState::Pause);
    versionText->SetText(AppVersion());
    panel->SetActive(true);
    panel->GetComponent<CanvasGroup>()->SetInteractable(true);
    blackOverlayCanvasGroup->SetActive(true);
    // The overlay starts clear and the panel at its start scale, even when the previous close was
    // cut short, so each opening looks the same.
    blackOverlayCanvasGroup->SetAlpha(0);
    panelView->SetLocalScale(Vec3(startScale));

    const float duration = useUIMotionConfig ? UIMotion::PopupEnterDuration() : showDuration;
    const TweenOptions motion{.ease = useUIMotionConfig ? UIMotion::PopupOpenEasing() : showEase};
    _panelSequence.Stop();
    // Unscaled time keeps the motion at its own pace whatever the game's time scale is.
    _panelSequence = Sequence::Create(this, {.useUnscaledTime = true})
                         .Chain(TweenUtils::DOScale(panelView, Vec3(1), duration, motion))
                         .Group(TweenUtils::DOFade(blackOverlayCanvasGroup, overlayAlpha, duration, motion));
}

// Where a manager does not exist, its count keeps the text it had.
void PanelSettingUI::ShowBoardCounts() {
    if (const auto towers = TurretManager::Instance())
        TowerCount->SetText(StringHelper::FormatLocalizeNumber(towers->Turrets().size(), "N0"));
    if (const auto paths = PathManager::Instance())
        RoadCount->SetText(StringHelper::FormatLocalizeNumber(paths->GetRoadCount(), "N0"));
}

void PanelSettingUI::Hide(bool killBlackOverlay, bool playSfx) {
    if (playSfx) app::PlaySfx(EClipType::StandardBtn);
    // The panel stays active until the closing motion ends, so its input is turned off now; a
    // second press could otherwise start another close. Show turns it on again.
    panel->GetComponent<CanvasGroup>()->SetInteractable(false);

    const float duration = useUIMotionConfig ? UIMotion::PopupExitDuration() : hideDuration;
    const TweenOptions motion{.ease = useUIMotionConfig ? UIMotion::PopupCloseEasing() : hideEase};
    _panelSequence.Stop();
    _panelSequence = Sequence::Create(this, {.useUnscaledTime = true});
    _panelSequence.Chain(TweenUtils::DOScale(panelView, Vec3(startScale), duration, motion));
    if (killBlackOverlay) _panelSequence.Group(TweenUtils::DOFade(blackOverlayCanvasGroup, 0, duration, motion));
    _panelSequence.OnComplete([this, killBlackOverlay] {
        // When the overlay is kept, it stays active at its current alpha behind the confirmation,
        // until a later full Hide fades it out.
        blackOverlayCanvasGroup->SetActive(!killBlackOverlay);
        panel->SetActive(false);
    });

    const Ref<GameManager> game = GameManager::Instance();
    // The game resumes at once, without waiting for the closing motion.
    if (killBlackOverlay && game->GameState() == GameState::Pause) game->SetState(GameState::Play);
}

// The pause from the first opening is still in force throughout, so returning to the panel passes
// false to Show. Staying in battle calls the full Hide, which clears the overlay and resumes the
// game.
void PanelSettingUI::AskToLeave() {
    Hide(false);
    app::AppUI::Instance()->ShowConfirmationPanel(
        "Warning", "_MSG_EXIT_GAME_CONFIRMATION", WhileAlive(this, [this] { LeaveBattle(); }),
        WhileAlive(this, [this] { Hide(); }), WhileAlive(this, [this] { Show(false); }), "Exit", "_STAY_IN_BATTLE");
}

// The abort is logged and the held item cancelled before the menu loads, while the battle's
// manager can still be reached.
void PanelSettingUI::LeaveBattle() {
    BattleBilling::Close();
    if (const auto game = GameManager::Instance()) {
        game->LogChapterAbort();
        game->CancelDeckItem();
    }
    MyScene::LoadMenu();
}

} // namespace battle
