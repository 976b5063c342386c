#include "menu/cards/collection/deck/DeckSwapSelection.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/cards/collection/CollectionTabUI.h"
#include "menu/cards/collection/deck/DeckEditing.h"
#include "menu/cards/collection/deck/SmallAbilityView.h"
#include "menu/cards/collection/deck/SwapCancelRaycastFilter.h"
#include "menu/cards/collection/lists/CollectionManager.h"
#include "menu/cards/collection/lists/SkillsCollection.h"
#include "menu/cards/collection/lists/TowersCollection.h"
#include "menu/cards/collection/views/UnlockedSkillView.h"
#include "menu/cards/collection/views/UnlockedTowerView.h"

namespace menu {

REGISTER_COMPONENT(DeckSwapSelection)

namespace {

constexpr float kWiggleDegrees = 1.5f;
constexpr float kShortestWiggle = 0.2f;
constexpr float kLongestWiggle = 0.3f;
constexpr float kFlightSeconds = 0.4f;

TurretItemPtr CardIn(const UnlockedTowerView& view) {
    return view.TurretItem();
}
AbilityItemPtr CardIn(const SmallAbilityView& slot) {
    return slot.AbilityItem();
}

Ref<CollectionManager> Lists() {
    return CollectionTabUI::Instance()->CollectionManager();
}

template <class Data, class Card>
std::optional<Data> FindEntry(const std::vector<Data>& entries, const Card& card) {
    const auto found =
        std::ranges::find_if(entries, [&](const Data& entry) { return AreCardsEqual(*CardOf(entry), card); });
    return found == entries.end() ? std::nullopt : std::optional(*found);
}

Tween Wiggle(Ref<Transform> card) {
    card->SetLocalEulerAngles({0, 0, -kWiggleDegrees});
    const float seconds = Random::Cosmetic().Range(kShortestWiggle, kLongestWiggle);
    return TweenUtils::DOLocalRotate(card, Vec3(0, 0, kWiggleDegrees), seconds,
                                     {.ease = Ease::InOutSine, .cycles = -1, .cycleMode = CycleMode::Yoyo});
}

} // namespace

void DeckSwapSelection::OnBound() {
    swapCancelBackdropButton->onClick.Subscribe(this, &DeckSwapSelection::Cancel);
}

void DeckSwapSelection::EnterTurretSelectionForSwap(const TurretItem& card,
                                                    const std::vector<Ref<UnlockedTowerView>>& deckCards) {
    Cancel();
    const auto waiting = FindEntry(Lists()->TowersCollection()->SortedTowers(), card);
    if (!waiting) return;
    Lists()->ShowTurretSwapSelection(*waiting);
    BeginSwapSelection(*waiting, deckCards, animatingCardView);
}

void DeckSwapSelection::EnterAbilitySelectionForSwap(const AbilityItem& card,
                                                     const std::vector<Ref<SmallAbilityView>>& slots) {
    Cancel();
    const auto waiting = FindEntry(Lists()->AbilityCollection()->SortedSkills(), card);
    if (!waiting) return;
    Lists()->ShowAbilitySwapSelection(*waiting);
    BeginSwapSelection(*waiting, slots, animatingAbilityView);
}

template <class View, class Data, class Flier>
void DeckSwapSelection::BeginSwapSelection(const Data& waiting, const std::vector<Ref<View>>& views, Ref<Flier> flier) {
    isSelecting = true;
    const Ref<CollectionTabUI> page = CollectionTabUI::Instance();
    _scrollWasEnabled = page->ScrollRect()->IsEnabled();
    page->SetScroll(false);
    page->SnapScrollToTop();

    std::vector<Ref<RectTransform>> candidates;
    for (const Ref<View>& view : views) {
        if (!view->Owner()->IsActive() || !CardIn(*view)) continue;
        candidates.push_back(RectTransform::Of(view->Button()));
        view->OnClicked.Subscribe(this, [=, this] { Choose(waiting, view, flier); });
        releases.push_back([this, view, wiggle = Wiggle(view->GetTransform())] {
            wiggle.Stop();
            if (!view) return;
            view->OnClicked.Unsubscribe(this);
            view->GetTransform()->SetLocalEulerAngles(Vec3(0));
        });
    }
    swapCancelBackdrop->SetPassThroughTargets(std::move(candidates));
    swapCancelBackdrop->SetActive(true);
}

template <class View, class Data, class Flier>
void DeckSwapSelection::Choose(const Data& waiting, Ref<View> chosen, Ref<Flier> flier) {
    const Vec3 start = Lists()->GetSwapPreviewWorldPosition();
    const Vec3 landing = RectTransform::Of(chosen)->WorldCenter();
    const bool swapped = DeckEditing::SwapIntoDeck(CardOf(waiting), CardIn(*chosen));
    Cancel();
    if (swapped) ShowAnimatedCard(waiting, flier, start, landing);
}

template <class Data, class Flier>
void DeckSwapSelection::ShowAnimatedCard(const Data& card, Ref<Flier> flier, Vec3 start, Vec3 landing) {
    // Until the card lands the page shows both cards where they no longer are, so it must take no taps.
    swapCancelBackdrop->SetActive(true);
    flier->SetActive(true);
    flier->UpdateOnlyView(card);
    flier->GetTransform()->SetPosition(start);
    TweenUtils::DOMove(flier->GetTransform(), landing, kFlightSeconds).OnComplete(this, [this, flier] {
        swapCancelBackdrop->SetActive(isSelecting);
        flier->SetActive(false);
        CollectionTabUI::Instance()->UpdateData();
        CollectionTabUI::Instance()->SnapScrollToTop();
    });
}

void DeckSwapSelection::Cancel() {
    if (!std::exchange(isSelecting, false)) return;
    for (const auto& release : std::exchange(releases, {}))
        release();
    const Ref<CollectionTabUI> page = CollectionTabUI::Instance();
    if (!page) return;
    swapCancelBackdrop->SetActive(false);
    swapCancelBackdrop->ClearPassThroughTargets();
    Lists()->ExitSwapSelection();
    page->SetScroll(_scrollWasEnabled);
    page->SnapScrollToTop();
}

} // namespace menu
