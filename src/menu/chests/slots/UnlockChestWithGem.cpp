#include "menu/chests/slots/UnlockChestWithGem.h"

#include "data/design/rewards/ChestResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"

namespace menu {
namespace {

constexpr float kOverlayAlpha = 0.8f;
constexpr float kMotionSeconds = 0.2f;

} // namespace

REGISTER_COMPONENT(UnlockChestWithGem)

void UnlockChestWithGem::InitView() {
    root->SetActive(false);
    panel->SetLocalScale(Vec3(0));
    TweenUtils::DOFade(blackOverlayImage, 0, 0);
    for (const Ref<Button>& button : exitButton) {
        button->onClick.Unsubscribe(this);
        button->onClick.Subscribe(this, &UnlockChestWithGem::Hide);
    }
    payGemButton->onClick.Unsubscribe(this);
    payGemButton->onClick.Subscribe(this, &UnlockChestWithGem::PayGem);
}

void UnlockChestWithGem::UpdateView(const ChestData& chest, std::function<void()> action, const std::string& price) {
    root->SetActive(true);
    TweenUtils::DOKill(panel);
    TweenUtils::DOFade(blackOverlayImage, kOverlayAlpha, kMotionSeconds);
    TweenUtils::DOScale(panel, 1, kMotionSeconds);
    chestIcon->SetSprite(chest.chestIcon);
    gemPriceAmount->SetText(price);
    payGemAction = std::move(action);
}

void UnlockChestWithGem::Hide() {
    payGemAction = {};
    TweenUtils::DOFade(blackOverlayImage, 0, kMotionSeconds);
    TweenUtils::DOScale(panel, 0, kMotionSeconds).OnComplete(this, [this] { root->SetActive(false); });
}

void UnlockChestWithGem::PayGem() {
    const auto pay = std::exchange(payGemAction, {});
    if (!pay) return;
    pay();
    Hide();
}

} // namespace menu
