#pragma once

#include "foundation/Prelude.h"

namespace data {
struct LanguageIconData;
}

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace app {

/// One language of the language popup.
class LanguageFlagSlot : public Component {
public:
    void Init(const LanguageIconData& language, bool interactable, bool selected,
              std::function<void(const std::string&)> action);
    void SetSelected(bool selected);
    const std::string& LocaleId() const { return localeId; }

private:
    Ref<Button> button;
    Ref<Image> iconImage;
    Ref<Text> nameText;
    Ref<SceneObject> selectedIcon;
    FIELDS(button, iconImage, nameText, selectedIcon)

    std::string localeId;
};

} // namespace app
