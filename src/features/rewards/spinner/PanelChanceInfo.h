#pragma once

#include "data/design/rewards/LuckySpinConfig.h"
#include "engine/scene/Prefab.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace features {

/// One prize of the wheel with its chance.
class CardChanceInfoView : public Component {
public:
    void Init(const LuckySpinItemData& slice);

private:
    Ref<Image> icon, bgIcon;
    Ref<Text> titleText, chanceText;
    FIELDS(icon, bgIcon, titleText, chanceText)
};

/// The wheel's info button, and the list of chances that it opens.
class PanelChanceInfo : public Component {
public:
    void Init(const std::vector<LuckySpinItemData>& items);

    void OnEnabled() override;

private:
    Ref<SceneObject> popUp, cardPlace;
    Prefab cardTemplate;
    Ref<Button> openButton;
    std::vector<Ref<Button>> closeButtons;
    FIELDS(popUp, cardPlace, cardTemplate, openButton, closeButtons)
};

} // namespace features
