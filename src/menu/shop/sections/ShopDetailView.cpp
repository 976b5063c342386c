#include "menu/shop/sections/ShopDetailView.h"

#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/shop/sections/BubblePlacement.h"
#include "menu/shop/sections/ChanceItemView.h"

namespace menu {

REGISTER_COMPONENT(ShopDetailView)

namespace {

constexpr float kScaleSeconds = 0.2f;

} // namespace

void ShopDetailView::OnBound() {
    closeButton->onClick.Subscribe(this, &ShopDetailView::Hide);
}

void ShopDetailView::InitView() {
    root->SetActive(false);
    while (std::ssize(itemList) < maxItemCount)
        itemList.push_back(chanceItemView.Instantiate<ChanceItemView>(content));
    panel->SetLocalScale(Vec3(0));
    targetTransform = {};
}

void ShopDetailView::UpdateView(const std::vector<Reward>& rewards, Ref<Transform> target) {
    targetTransform = target;
    prvPosition = target->Position();
    for (size_t i = 0; i < itemList.size(); ++i) {
        itemList[i]->InitView();
        if (i < rewards.size()) itemList[i]->UpdateView(rewards[i]);
    }
    if (rewards.size() > itemList.size())
        Log::Warning(fmt::format("The shop's details leave out {} rewards.", rewards.size() - itemList.size()));
    root->SetActive(true);
    TweenUtils::DOKill(panel);
    TweenUtils::DOScale(panel, 1.0f, kScaleSeconds, {.ease = Ease::OutBack});
}

void ShopDetailView::OnFrame() {
    if (!targetTransform) return;
    const Vec3 position = targetTransform->Position();
    PlaceBubble(panel->Owner(), position);
    if (glm::distance(position, std::exchange(prvPosition, position)) > threshold) Hide();
}

void ShopDetailView::Hide() {
    targetTransform = {};
    TweenUtils::DOKill(panel);
    TweenUtils::DOScale(panel, 0.0f, kScaleSeconds, {.ease = Ease::OutBack}).OnComplete(this, [this] {
        root->SetActive(false);
    });
}

} // namespace menu
