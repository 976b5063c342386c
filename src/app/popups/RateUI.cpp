/*
 * Runs the rating popup: the stars pop in one after another, the player may pick fewer, and the
 * pick decides where the rate button leads. The field selectedStars ties the steps together: Show
 * clears it, SelectStars or the end of PopStarsIn fills it, and Rate reads it. The rate button
 * stays off until the pop-in ends, so that Rate finds a filled value.
 */
#include "app/popups/RateUI.h"

#include "app/NavigationManager.h"
#include "app/services/URLHolder.h"
#include "app/sound/SoundManager.h"
#include "engine/Application.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "platform/Platform.h"
#include "platform/SystemUi.h"

namespace app {
namespace {

constexpr int kFewestStarsForStore = 4;
constexpr float kFirstStarDelay = 0.2f;
constexpr float kStarInterval = 0.1f;
constexpr float kStarSeconds = 0.3f;
constexpr float kUnselectedAlpha = 0.1f;

} // namespace

REGISTER_COMPONENT(RateUI)

void RateUI::OnCreated() {
    laterButton->onClick.Subscribe(this, CloseTopPopup);
    rateButton->onClick.Subscribe(this, &RateUI::Rate);
    for (int i = 0; i < int(starButtons.size()); ++i)
        starButtons[i]->onClick.Subscribe(this, [this, i] { SelectStars(i + 1); });
}

void RateUI::Show(ScreenDataPtr) {
    selectedStars = 0;
    for (const Ref<Image>& star : stars) {
        // Running tweens are stopped first, or a fade left from the last showing would overwrite
        // the values set here.
        TweenUtils::DOKill(star->Owner());
        star->SetAlpha(1);
        star->GetTransform()->SetLocalScale(Vec3(0));
    }
    StopAllRoutines();
    StartRoutine(PopStarsIn());
}

void RateUI::Hide() {
    PlaySfx(EClipType::Cancel);
}

Task<> RateUI::PopStarsIn() {
    PlaySfx(EClipType::PopupShow);
    rateButton->SetInteractable(false);
    co_await RealSeconds(kFirstStarDelay);
    for (const Ref<Image>& star : stars) {
        TweenUtils::DOScale(star->GetTransform(), Vec3(1), kStarSeconds, {.useUnscaledTime = true});
        // Shorter than the 0.3 seconds a star takes to grow, so neighbours overlap. With five
        // stars the button turns on after 0.2 + 5 * 0.1 = 0.7 seconds.
        co_await RealSeconds(kStarInterval);
    }
    // A star tapped during the pop-in keeps its count; otherwise all stars count as chosen.
    if (selectedStars == 0) selectedStars = int(stars.size());
    rateButton->SetInteractable(true);
}

void RateUI::SelectStars(int count) {
    PlaySfx(EClipType::MiniButton);
    selectedStars = count;
    for (int i = 0; i < int(stars.size()); ++i) {
        TweenUtils::DOFade(stars[i], i < count ? 1 : kUnselectedAlpha, kStarSeconds, {.useUnscaledTime = true});
    }
}

void RateUI::Rate() {
    if (selectedStars >= kFewestStarsForStore) {
        Device().system->OpenLink(URLHolder::PlayStoreUrl());
        return;
    }
    URLHolder::OnContactUsClicked();
    PlaySfx(EClipType::BottonPositive);
    NavigationManager::Instance()->CloseAllPopups();
}

} // namespace app
