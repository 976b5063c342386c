/*
 * Lists a snapshot's rows in blocks from a pool that only grows. Each Render hides the blocks,
 * reuses them from the front and instantiates more once the rows outnumber them. Clear hides
 * blocks without destroying them, so they are ready for the next Render.
 */
#include "battle/ui/results/stats/DamageStatsPanelView.h"

#include "app/text/DynamicTexts.h"
#include "battle/ui/results/stats/DamageStatDisplayerBlockView.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/text/StringHelper.h"

namespace battle {

REGISTER_COMPONENT(DamageStatsPanelView)

namespace {

constexpr size_t kRowsWithoutScrolling = 4;

} // namespace

void DamageStatsPanelView::Render(const DamageStatsSnapshot& snapshot) {
    totalDamageText->SetText("<color=white>" + Localize("_TITLE_TOTAL_DAMAGE") + ":</color> <color=red>" +
                             StringHelper::FormatLocalizeNumber(snapshot.TotalDamage, "N0") + "</color>");
    Clear();
    const Ref<RectTransform> content = scrollRect->Content();
    const std::vector<DamageStatDisplayData> rows = DamageStatsPresentationFactory::Create(snapshot.Entries);
    for (size_t i = 0; i < rows.size(); ++i) {
        // A block is added as soon as `i` reaches the pool's size, so the index below is valid.
        if (i == blockPool.size())
            blockPool.push_back(blockTemplate.Instantiate<DamageStatDisplayerBlockView>(content->Owner()));
        blockPool[i]->SetActive(true);
        blockPool[i]->Render(rows[i]);
    }
    // Four rows stay fixed; a fifth lets the list scroll.
    scrollRect->SetVertical(rows.size() > kRowsWithoutScrolling);
    // Movement left over from earlier scrolling would carry the list away from the top position
    // set next.
    scrollRect->StopMovement();
    content->SetAnchoredPosition({content->AnchoredPosition().x, 0});
}

void DamageStatsPanelView::Clear() {
    for (const Ref<DamageStatDisplayerBlockView>& block : blockPool)
        block->SetActive(false);
}

} // namespace battle
