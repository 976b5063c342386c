#pragma once

#include "data/cards/views/CardViewData.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

ENUM(AbilitySlotState, Filled = 0, Empty = 1, Lock = 2)

/// One of the deck's ability slots: filled, empty or locked.
class SmallAbilityView : public Component {
public:
    /// Raised after a click on a filled or locked slot, also in edit mode.
    Event<Ref<SmallAbilityView>> OnClicked;

    void OnBound() override;
    void Show(const UnlockedSkillViewData& data);
    void EmptyButton() { ShowVacant(AbilitySlotState::Empty, emptyButtonSprite); }
    void LockButton() { ShowVacant(AbilitySlotState::Lock, lockSprite); }

    bool IsLocked() const { return _state == AbilitySlotState::Lock; }
    /// Null unless the slot is filled.
    const AbilityItemPtr& AbilityItem() const { return _abilityItem; }
    Ref<engine::Button> Button() const { return skillButton; }
    bool InEditMode() const { return GetTransform()->LocalRotation().z != 0; }

private:
    void SetState(AbilitySlotState state);
    void ShowVacant(AbilitySlotState vacancy, const Sprite& picture);
    void OnClick();

    Ref<engine::Button> skillButton;
    Ref<Image> skillImage;
    Ref<Image> skillBackGroundImage;
    Ref<SceneObject> levelView;
    Ref<SceneObject> levelUpView;
    Ref<Text> levelText;
    Sprite emptyButtonSprite;
    Sprite lockSprite;
    Color vacantColor;
    FIELDS(skillButton, skillImage, skillBackGroundImage, levelView, levelUpView, levelText, emptyButtonSprite,
           lockSprite, vacantColor)

    AbilitySlotState _state = AbilitySlotState::Empty;
    AbilityItemPtr _abilityItem;
};

} // namespace menu
