#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// The header's button that shows which subscriptions are active, with its small info popup.
class SubscribeButtonInfo : public Component {
public:
    void Open();
    void ClosePopup();
    /// Whether it was open.
    bool TryClosePopup();
    void SetInteractable(bool interactable);
    bool IsInteractable() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SetButtonVisuals();
    void CheckForSubscribe();

    Ref<Button> buttonInfo;
    Ref<SceneObject> popup;
    Ref<Button> outsideButton;
    Ref<Image> imageIcon;
    Sprite allSprite;
    Sprite silverSprite;
    Sprite goldSprite;
    Sprite noneSprite;
    Ref<SceneObject> activationPanel;
    Ref<Button> activationButton;
    Ref<Text> activateStatusTxt;
    Ref<SceneObject> adFreeRewardInfo;
    FIELDS(buttonInfo, popup, outsideButton, imageIcon, allSprite, silverSprite, goldSprite, noneSprite,
           activationPanel, activationButton, activateStatusTxt, adFreeRewardInfo)
};

} // namespace menu
