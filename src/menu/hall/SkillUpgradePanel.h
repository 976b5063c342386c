#pragma once

#include "engine/tween/Tween.h"
#include "menu/frame/MenuViewData.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

/// The skill page's one panel: it describes the tapped upgrade, and sells it if it is the next.
class SkillUpgradePanel : public Component {
public:
    void InitView();
    /// Fills the panel.
    void Show(const SkillUpgradeData& data);
    /// Opens it.
    void Show();
    /// `onHidden` is dropped if the panel is opened or closed again before it has gone.
    void Hide(std::function<void()> onHidden = {});
    Ref<Button> ConfirmButton() const { return upgradeBtn; }

private:
    void ShowTexts(SkillType skillType);
    void OnUpgradeButtonClick();

    Ref<SceneObject> root;
    Ref<Button> upgradeBtn;
    Ref<Button> lockBtn;
    Ref<Text> costText;
    Ref<SceneObject> checkImage;
    Ref<Text> titleText;
    Ref<Text> subTitleText;
    Ref<Text> descriptionText;
    FIELDS(root, upgradeBtn, lockBtn, costText, checkImage, titleText, subTitleText, descriptionText)

    Ref<SkillTabUI> skillTabUI;
    int skillIndex = 0;
    Tween _motionSequence;
};

} // namespace menu
