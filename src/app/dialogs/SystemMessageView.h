#pragma once

#include "data/design/menus/PopupResources.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace app {

class ConnectingView;

/// One look of the system message popup: an icon, the message and a button, with or without a title.
class SystemMessageView : public Component {
public:
    void OnCreated() override;
    virtual void UpdateView(const PopupViewData& message, std::function<void()> confirmAction);

private:
    void Confirm();

    Ref<Image> iconImage;
    OptionalRef<Text> titleText;
    Ref<Text> messageText;
    Ref<Button> actionButton;
    /// Takes the button's place for a message that hides it.
    OptionalRef<ConnectingView> connectingView;
    FIELDS(iconImage, titleText, messageText, actionButton, connectingView)

    std::function<void()> onConfirm;
};

} // namespace app
