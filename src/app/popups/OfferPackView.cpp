#include "app/popups/OfferPackView.h"

#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"

namespace app {
namespace {

constexpr float kFadeSeconds = 0.5f;

} // namespace

REGISTER_COMPONENT(OfferPackView)

void OfferPackView::InitView() {
    root->SetActive(false);
    for (const Ref<Button>& button : exitButtons) {
        button->onClick.Clear();
        button->onClick.Subscribe(this, &OfferPackView::Hide);
    }
    buyButton->onClick.Clear();
}

void OfferPackView::Hide() {
    TweenUtils::DOFade(backgroundImage, 0, kFadeSeconds).OnComplete(this, [this] { root->SetActive(false); });
    root->SetActive(false);
}

} // namespace app
