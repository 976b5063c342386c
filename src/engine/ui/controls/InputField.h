#pragma once

#include "engine/ui/controls/Selectable.h"

namespace platform {
struct InputEvent;
}

namespace engine {

class Text;

ENUM(InputContent, Standard, Integer, Decimal, Password)

/// One line that the player types into, from a press on it until Enter or a press elsewhere.
class InputField : public Selectable {
public:
    Event<const std::string&> onValueChanged;
    /// Enter was pressed; `onEndEdit` follows.
    Event<const std::string&> onSubmit;
    Event<const std::string&> onEndEdit;

    const std::string& GetText() const { return value; }
    void SetText(std::string text);
    void SetTextWithoutNotify(std::string text);

    void Activate();
    void Deactivate();

    void OnEnabled() override { Show(); }
    void OnDisabled() override;
    void OnFrame() override;
    void OnPointerDown(PointerEvent& event) override;

private:
    void Apply(const platform::InputEvent& event);
    void Insert(std::string_view typed);
    void Erase(std::size_t from, std::size_t to);
    bool Accepts(std::string_view character) const;
    std::string Displayed(std::string_view text) const;
    void Show();
    void PlaceCaret();

    std::string value;
    int characterLimit = 0;
    InputContent contentType = InputContent::Standard;
    Ref<Text> label;
    OptionalRef<SceneObject> placeholder;
    OptionalRef<RectTransform> caret;
    FIELDS(value, characterLimit, contentType, label, placeholder, caret)

    bool focused = false;
    /// In bytes.
    std::size_t caretIndex = 0;
};

} // namespace engine
