#include "menu/cards/merge/MergeJokerController.h"

#include "data/CurrentSave.h"
#include "data/cards/PlayerInventory.h"
#include "engine/ui/RectTransform.h"
#include "foundation/ui/grid/VirtualizedGridSection.h"
#include "menu/cards/collection/views/JokerResourceItemView.h"

namespace menu {

REGISTER_COMPONENT(MergeJokerController)

bool MergeJokerController::RefreshDeck(int regularCardCount, std::optional<RarityType> usableRank) {
    for (const Ref<JokerResourceItemView>& view : _deckPool)
        view->SetActive(false);
    const std::vector<RarityType> ranks = RanksToShow(usableRank);
    const bool leads = !ranks.empty() && ranks.front() == usableRank;
    grid->SetSupplementaryItemCount(static_cast<int>(ranks.size()), leads ? 1 : 0);

    for (size_t i = 0; i < ranks.size(); ++i) {
        const RarityType rank = ranks[i];
        const Ref<JokerResourceItemView> view = PooledView(_deckPool, i);
        grid->PositionSupplementaryCell(view, leads && i == 0 ? 0 : regularCardCount + static_cast<int>(i));
        view->Initialize(_kind, rank, GetAvailableCount(rank));
        view->SetNotMergeableVisible(rank != usableRank);
        view->SetClickAction([this, view, rank] { OnPicked(RectTransform::Of(view)->WorldCenter(), rank); });
        view->SetActive(true);
    }
    return leads;
}

Ref<SceneObject> MergeJokerController::TrySelect(RarityType rank) {
    if (GetAvailableCount(rank) <= 0) return {};
    const Ref<JokerResourceItemView> view = PooledView(_slotPool, placed.size());
    placed.push_back(rank);
    view->Initialize(_kind, rank, 1);
    view->SetClickAction([this] { OnSlotRemoved(); });
    return view->Owner();
}

void MergeJokerController::Reset() {
    placed.clear();
    for (const Ref<JokerResourceItemView>& view : _slotPool)
        view->SetActive(false);
}

int MergeJokerController::GetAvailableCount(RarityType rank) const {
    return CurrentInventory().jokerInventory->GetCount(_kind, rank) -
           static_cast<int>(std::ranges::count(placed, rank));
}

std::vector<RarityType> MergeJokerController::RanksToShow(std::optional<RarityType> usableRank) const {
    std::vector<RarityType> ranks = EnumValues<RarityType>();
    std::erase_if(ranks, [this](RarityType rank) {
        return !JokerInventory::IsValid(_kind, rank) || GetAvailableCount(rank) <= 0;
    });
    std::ranges::sort(ranks, std::greater(), [&](RarityType rank) { return std::pair(rank == usableRank, rank); });
    return ranks;
}

Ref<JokerResourceItemView> MergeJokerController::PooledView(std::vector<Ref<JokerResourceItemView>>& pool,
                                                            size_t index) const {
    while (pool.size() <= index)
        pool.push_back(_template.Instantiate<JokerResourceItemView>(grid->Owner()));
    return pool[index];
}

} // namespace menu
