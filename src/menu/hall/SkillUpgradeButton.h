#pragma once

#include "menu/frame/MenuViewData.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

class UpgradeFlash;

/// One node of the skill page's chain: a main-hall upgrade that is bought, next or still out of reach.
class SkillUpgradeButton : public Component {
public:
    void OnBound() override;
    void Show(const SkillButtonData& data);
    void CelebrateUpgrade();
    Ref<engine::Button> Button() const { return button; }
    /// The number of the upgrade that it stands for at present.
    int Index() const { return bound.index; }

private:
    Task<> OnButtonClick(SkillButtonData tapped);

    Ref<engine::Button> button;
    Ref<Image> skillImage;
    Ref<Image> statImage;
    Ref<Text> numberText;
    Sprite unlockedSprite;
    Sprite lockedSprite;
    Ref<SceneObject> levelUpView;
    /// The piece of the chain under the node; the first has none.
    Ref<SceneObject> lowerLink;
    Ref<SceneObject> upperLink;
    Ref<UpgradeFlash> upgradeFlash;
    FIELDS(button, skillImage, statImage, numberText, unlockedSprite, lockedSprite, levelUpView, lowerLink, upperLink,
           upgradeFlash)

    SkillButtonData bound;
};

} // namespace menu
