#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace engine {
class Animator;
class Button;
class ScrollView;
class Text;
} // namespace engine
namespace foundation {
class VirtualizedGridSection;
}

namespace menu {

/// One row of the panel that compares a card at its rank and at the next.
struct MergeStatRow {
    Ref<SceneObject> root;
    Ref<Text> nameText;
    Ref<Text> lastValueText;
    Ref<Text> nextValueText;
    FIELDS(root, nameText, lastValueText, nextValueText)
};

/// The face of a merge screen: its slots, preview, stats panel and buttons, whichever family of cards it merges.
class MergeScreenView : public Component {
public:
    static constexpr const char* IdleToMerge = "IdleToMerge";
    static constexpr const char* MergeClip = "Merge";

    /// Without `animate` the preview vanishes at once.
    void ShowEmpty(bool animate);
    /// Brings in the preview, the stats that grow with the rank, and as many slots as the rank needs.
    void ShowComparison(RarityType rank, const StatList& current, const StatList& next);
    /// Puts the merge button in the place of merge-all.
    void ShowComplete();
    /// Flies a view from a world position into a slot.
    void MoveIntoSlot(Ref<SceneObject> piece, int slot, Vec3 from) const;

    /// Blocks touches and starts the merge clip; gives its length.
    float BeginMergeAnimation();
    void EndMergeAnimation();

    Prefab cardTemplate;
    Ref<VirtualizedGridSection> grid;
    Ref<ScrollView> mergeScrollRect;
    Ref<SceneObject> previewCard;
    Ref<Button> backButton;
    Ref<Button> mergeButton;
    Ref<Button> mergeAllButton;
    Ref<Button> infoButton;

private:
    void ShowStatRow(size_t row, std::string_view nameKey, float current, float next);

    std::vector<Ref<SceneObject>> slots;
    Vec2 normalCardSlotSize{180, 236};
    Ref<SceneObject> mergeRoot;
    Ref<SceneObject> mergeAllRoot;
    Ref<Animator> animator;
    Ref<SceneObject> touchBlocker;
    Ref<SceneObject> statsRoot;
    Ref<SceneObject> defaultRoot;
    std::vector<MergeStatRow> statRows;
    FIELDS(cardTemplate, grid, mergeScrollRect, previewCard, backButton, mergeButton, mergeAllButton, infoButton, slots,
           normalCardSlotSize, mergeRoot, mergeAllRoot, animator, touchBlocker, statsRoot, defaultRoot, statRows)
};

} // namespace menu
