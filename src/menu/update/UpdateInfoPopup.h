#pragma once

#include "app/navigation/UIPopup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

/// The what's-new notice. Its height follows its text.
class UpdateInfoPopup : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::UpdateInfoPopup; }
    void UpdateView(const std::string& titleKey, const std::string& infoKey);
    void OnCreated() override;

private:
    Ref<Text> titleText, popUpInfoText;
    Ref<Button> closeButton;
    FIELDS(titleText, popUpInfoText, closeButton)
};

} // namespace menu
