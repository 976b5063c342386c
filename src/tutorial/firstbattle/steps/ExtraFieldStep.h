#pragma once

#include "tutorial/firstbattle/steps/TutorialStep.h"

namespace tutorial {

/// Teaches the extra field: tap its card, drag it onto the green tile at the board's edge, confirm.
class ExtraFieldStep : public TutorialStep {
public:
    Task<> StartSuggestCardTutorialStep4(int offer);

private:
    void FrameField();
    Task<> DragField(Ref<battle::DeckItem> field);
    Task<> WaitForExtraFieldConfirmClick(Ref<battle::DeckItem> field);
    bool CheckExtraFieldCanConfirm(Ref<battle::DeckItem> field) const;

    /// The field snaps to whole cells at a height of 0, and these must be exactly such points.
    std::vector<Vec3> extraFieldPlacementPositions;
    Vec3 extraFieldDragEndPosition{4, 0.3f, 2};
    Vec3 extraFieldDragStartPosition{4, 0, 3};
    FIELDS(extraFieldPlacementPositions, extraFieldDragEndPosition, extraFieldDragStartPosition)
};

} // namespace tutorial
