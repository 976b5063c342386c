#pragma once

#include "data/cards/views/CardViewData.h"

namespace engine {
class Text;
} // namespace engine

namespace menu {

class UnlockedSkillView;
class UnlockedTowerView;

/// The banner that shows the card waiting for a place in the deck, and says what to do.
class SwapSelectionView : public Component {
public:
    void ShowTurret(const UnlockedTowerViewData& card);
    void ShowAbility(const UnlockedSkillViewData& card);
    void Hide() { SetActive(false); }
    Vec3 GetPreviewWorldPosition() const;

private:
    void Open(bool withTurret);

    Ref<Text> instructionText;
    Ref<UnlockedTowerView> turretPreview;
    Ref<UnlockedSkillView> abilityPreview;
    FIELDS(instructionText, turretPreview, abilityPreview)
};

} // namespace menu
