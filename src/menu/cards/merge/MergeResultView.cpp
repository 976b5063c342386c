#include "menu/cards/merge/MergeResultView.h"

#include "app/NavigationManager.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/ui/UiSafeDestroy.h"
#include "menu/cards/collection/views/OwnedCardView.h"

namespace menu {

REGISTER_COMPONENT(MergeResultView)

namespace {

constexpr int kCardsInRow = 3;
/// Three rows, and the top of a fourth.
constexpr float kMaxListHeight = 1140;
constexpr float kLoneCardScale = 1.5f;

} // namespace

void MergeResultView::OnCreated() {
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void MergeResultView::TurretMergeUpdateView(const TurretItemPtr& card) {
    AddCards<TurretItem>({card}, tower);
}

void MergeResultView::AbilityMergeUpdateView(const AbilityItemPtr& card) {
    AddCards<AbilityItem>({card}, skill);
}

void MergeResultView::TurretMergeAllUpdateView(const Cards<TurretItem>& cards) {
    AddCards(cards, tower);
}

void MergeResultView::AbilityMergeAllUpdateView(const Cards<AbilityItem>& cards) {
    AddCards(cards, skill);
}

template <class Card>
void MergeResultView::AddCards(const Cards<Card>& cards, const Prefab& cardTemplate) {
    for (const CardPtr<Card>& card : cards) {
        if (!card) continue;
        const auto view = cardTemplate.Instantiate<OwnedCardView<Card>>(container);
        view->UpdateOnlyView(MakeViewData(card));
        cardViews.push_back(view->Owner());
    }
    FitToCards();
}

void MergeResultView::FitToCards() {
    const Ref<RectTransform> list = RectTransform::Of(container);
    const int columns = std::clamp(static_cast<int>(cardViews.size()), 1, kCardsInRow);
    const Ref<GridLayout> grid = container->GetComponent<GridLayout>();
    grid->SetConstraint(GridConstraint::FixedColumnCount, columns);
    const float scale = cardViews.size() == 1 ? kLoneCardScale : 1;
    for (const Ref<SceneObject>& view : cardViews)
        view->GetTransform()->SetLocalScale(Vec3(scale));
    Layout::RebuildNow(list);
    const float overhang = grid->CellSize().y * (scale - 1); // A lone card reaches out of its cell.
    RectTransform::Of(scrollView)->SetSize(kVertical, std::min(list->Size().y + overhang, kMaxListHeight));
    scrollView->SetVerticalNormalizedPosition(1);
}

void MergeResultView::Hide() {
    for (const Ref<SceneObject>& view : std::exchange(cardViews, {}))
        UiSafeDestroy::DestroySceneObject(view);
}

} // namespace menu
