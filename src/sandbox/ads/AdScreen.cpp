#include "sandbox/ads/AdScreen.h"

#include "engine/scene/Prefab.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

#include <cmath>

namespace sandbox {

REGISTER_COMPONENT(AdScreen)

engine::Ref<AdScreen> AdScreen::Open(bool rewarded, std::function<void()> close) {
    const auto screen = engine::Prefab("sandbox/Ad").Instantiate<AdScreen>();
    screen->Owner()->KeepAcrossScenes();
    screen->isRewarded = rewarded;
    screen->closeButton->onClick.Subscribe(screen.Get(), close);
    screen->continueButton->onClick.Subscribe(screen.Get(), close);
    return screen;
}

void AdScreen::ShowProgress(double secondsLeft, double duration) {
    const bool isOver = secondsLeft <= 0;
    countdown->SetText(isOver ? "" : std::to_string(int(std::ceil(secondsLeft))));
    progress->SetFillAmount(float(1 - secondsLeft / duration));
    waitHint->SetActive(isRewarded && !isOver);
    rewardHint->SetActive(isRewarded && isOver);
    continueButton->SetActive(isOver);
}

} // namespace sandbox
