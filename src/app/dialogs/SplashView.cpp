/*
 * Draws the splash picture, an icon and a progress bar. ShowSplash picks the picture before it
 * activates the root and starts the fade; ChooseBackground tries an advertised offer pack, then
 * the shop's default image, then the EventType::None background. Progress reports only raise a
 * target, which OnFrame follows, so the bar moves smoothly between sparse reports. OnBound must
 * run before an icon is applied, since it fills iconSlots.
 */
#include "app/dialogs/SplashView.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/FindBy.h"
#include "data/design/shop/ShopResources.h"
#include "data/save/UserProfile.h"
#include "engine/Application.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/tween/TweenUtils.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace app {
namespace {

constexpr float kFadeInSeconds = 0.2f;
constexpr float kBarGlideRate = 3;
constexpr const char* kLastBackgroundKey = "LastSplashBgType";

/// The splash is up before the trusted clock is synchronised, so the device's clock judges the expiry.
const OfferPack* FindAdvertisedPack(const OfferPackResources& offers) {
    const OfferPackSplashSaveData& saved = CurrentProfile().activeOfferPackSplash;
    if (!saved.HasData() || saved.IsExpired(Time::DeviceUtcNow())) return nullptr;
    const OfferPack* pack = offers.FindOfferPack(*saved.sku);
    // A pack with no picture at all counts as none, so the default image is tried instead.
    return pack && (pack->splashImage || pack->background) ? pack : nullptr;
}

} // namespace

REGISTER_COMPONENT(SplashView)

void SplashView::OnBound() {
    // The authored sprites are kept here because ApplyIcon overwrites them and later needs them as
    // defaults.
    iconSlots = {{SplashIconLocation::Top, {topIconImage, topIconImage->GetSprite()}},
                 {SplashIconLocation::Middle, {middleIconImage, middleIconImage->GetSprite()}},
                 {SplashIconLocation::Down, {downIconImage, downIconImage->GetSprite()}}};
}

void SplashView::OnFrame() {
    // Closes a share of the remaining gap each frame: a frame of 0.05 s gives 0.15, so from 0
    // towards 1 the bar goes to 0.15, then 0.2775.
    slider->SetValue(Lerp(slider->Value(), _overallProgress, Time::Delta() * kBarGlideRate));
}

void SplashView::InitView() {
    canvasGroup->SetAlpha(0);
    root->SetActive(false);
    slider->SetValue(0);
}

Tween SplashView::ShowSplash() {
    ChooseBackground();
    slider->SetValue(0);
    root->SetActive(true);
    return TweenUtils::DOFade(canvasGroup, 1, kFadeInSeconds, {.useUnscaledTime = true});
}

void SplashView::HideSplash() {
    root->SetActive(false);
}

void SplashView::SetProgress(float progress) {
    // Keeps the maximum, so a report of 0.4 after 0.6 leaves the target at 0.6.
    _overallProgress = std::max(_overallProgress, Clamp01(progress));
}

void SplashView::ChooseBackground() {
    const Ref<AppData> appData = AppData::Instance();
    const OfferPackResources none;
    const OfferPackResources& offers = appData ? appData->shopResources->offerPackResources : none;

    if (const OfferPack* pack = FindHub() ? FindAdvertisedPack(offers) : nullptr) {
        bgImage->SetSprite(pack->splashImage ? pack->splashImage : pack->background);
        ApplyIcon(pack->splashIconImage, pack->splashIconLocation);
    } else if (offers.defaultSplashImage) {
        bgImage->SetSprite(offers.defaultSplashImage);
        ApplyIcon(offers.defaultSplashIconImage, offers.defaultSplashIconLocation);
    } else {
        UpdateSplashBg(EventType::None);
        ApplyIcon({}, SplashIconLocation::Down);
    }
}

void SplashView::UpdateSplashBg(EventType type) {
    const EventBackGround* background = FindBy(eventBackGrounds, &EventBackGround::eventType, type);
    // Without an entry for the type, both the picture and the stored choice stay as they were.
    if (!background) return;
    Device().preferences->SetInt(kLastBackgroundKey, static_cast<int>(type));
    bgImage->SetSprite(background->sprite);
}

void SplashView::ApplyIcon(const Sprite& icon, SplashIconLocation location) {
    // With no icon, the given location is ignored and the Down slot shows its authored sprite.
    const SplashIconLocation shown = icon ? location : SplashIconLocation::Down;
    for (const auto& [place, slot] : iconSlots) {
        slot.image->SetActive(place == shown);
        if (place == shown) slot.image->SetSprite(icon ? icon : slot.defaultSprite);
    }
}

} // namespace app
