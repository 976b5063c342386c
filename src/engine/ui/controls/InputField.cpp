#include "engine/ui/controls/InputField.h"

#include "engine/Application.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Registry.h"
#include "engine/text/TextShaper.h"
#include "engine/ui/Text.h"
#include "engine/ui/pointer/PointerRouter.h"
#include "platform/Platform.h"
#include "platform/Window.h"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(InputField)

namespace {

using platform::Key;

constexpr double kBlinkSeconds = 1.0;

bool StartsCharacter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xc0) != 0x80;
}

int CharacterCount(std::string_view text) {
    return int(std::ranges::count_if(text, StartsCharacter));
}

std::size_t NextCharacter(std::string_view text, std::size_t index) {
    if (index < text.size()) ++index;
    while (index < text.size() && !StartsCharacter(text[index]))
        ++index;
    return index;
}

std::size_t PreviousCharacter(std::string_view text, std::size_t index) {
    if (index > 0) --index;
    while (index > 0 && !StartsCharacter(text[index]))
        --index;
    return index;
}

/// Unlike a laid-out line, this counts the blanks at the end.
float AdvanceOf(const ShapedText& text) {
    float advance = 0;
    for (const ShapedParagraph& paragraph : text.paragraphs) {
        for (const ShapedGlyph& glyph : paragraph.glyphs)
            advance += glyph.advance;
    }
    return advance;
}

} // namespace

void InputField::SetText(std::string text) {
    if (text == value) return;
    SetTextWithoutNotify(std::move(text));
    onValueChanged(value);
}

void InputField::SetTextWithoutNotify(std::string text) {
    value = std::move(text);
    caretIndex = value.size();
    Show();
}

void InputField::Activate() {
    if (!IsActiveAndEnabled() || !IsInteractable()) return;
    PointerRouter::SetSelected(Owner());
    focused = true;
    caretIndex = value.size();
    Device().window->SetTextInput(true);
    Show();
}

void InputField::Deactivate() {
    if (!std::exchange(focused, false)) return;
    const Ref<SceneObject> selected = PointerRouter::Selected();
    const Ref<InputField> successor = selected ? selected->GetComponent<InputField>() : nullptr;
    if (!successor || !successor->focused) Device().window->SetTextInput(false);
    Show();
    onEndEdit(value);
}

void InputField::OnDisabled() {
    Selectable::OnDisabled();
    Deactivate();
}

void InputField::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    Activate();
}

void InputField::OnFrame() {
    if (focused && PointerRouter::Selected() != Owner()) Deactivate();
    for (const platform::InputEvent& event : Input::Typing()) {
        if (focused && event.type != platform::InputType::LetterDown) Apply(event);
    }
    if (focused && caret) PlaceCaret();
}

void InputField::Apply(const platform::InputEvent& event) {
    switch (event.key) {
    case Key::None:
        return Insert(event.text);
    case Key::Backspace:
        return Erase(PreviousCharacter(value, caretIndex), caretIndex);
    case Key::Delete:
        return Erase(caretIndex, NextCharacter(value, caretIndex));
    case Key::Left:
        caretIndex = PreviousCharacter(value, caretIndex);
        return;
    case Key::Right:
        caretIndex = NextCharacter(value, caretIndex);
        return;
    case Key::Home:
        caretIndex = 0;
        return;
    case Key::End:
        caretIndex = value.size();
        return;
    case Key::Enter:
        onSubmit(value);
        return Deactivate();
    case Key::Back:
        return Deactivate();
    }
}

bool InputField::Accepts(std::string_view character) const {
    if (characterLimit > 0 && CharacterCount(value) >= characterLimit) return false;
    const auto first = static_cast<unsigned char>(character.front());
    if (contentType != InputContent::Integer && contentType != InputContent::Decimal) return first >= ' ';
    if (caretIndex == 0 && value.starts_with('-')) return false;
    if (first == '-') return caretIndex == 0;
    if (first == '.') return contentType == InputContent::Decimal && value.find('.') == std::string::npos;
    return first >= '0' && first <= '9';
}

void InputField::Insert(std::string_view typed) {
    const std::size_t sizeBefore = value.size();
    while (!typed.empty()) {
        const std::string_view character = typed.substr(0, NextCharacter(typed, 0));
        typed.remove_prefix(character.size());
        if (!Accepts(character)) continue;
        value.insert(caretIndex, character);
        caretIndex += character.size();
    }
    if (value.size() == sizeBefore) return;
    Show();
    onValueChanged(value);
}

void InputField::Erase(std::size_t from, std::size_t to) {
    if (from == to) return;
    value.erase(from, to - from);
    caretIndex = from;
    Show();
    onValueChanged(value);
}

std::string InputField::Displayed(std::string_view text) const {
    if (contentType != InputContent::Password) return std::string(text);
    std::string dots;
    for (int i = CharacterCount(text); i > 0; --i)
        dots += "•";
    return dots;
}

void InputField::Show() {
    if (!label) return;
    label->SetRichText(false);
    label->SetText(Displayed(value));
    if (placeholder) placeholder->SetActive(value.empty());
    if (caret) caret->SetActive(focused);
}

void InputField::PlaceCaret() {
    ShapingOptions options;
    options.font = label->GetFont();
    options.markup = false;
    const auto typed = ShapeText(Displayed(value.substr(0, caretIndex)), options);
    const float before = AdvanceOf(*typed) * label->FittedFontSize();
    const bool fromRight = ShapeText(Displayed(value), options)->hasArabicLetters;
    const Rect bounds = label->TextBounds();
    const Vec2 place(fromRight ? bounds.Max().x - before : bounds.x + before, bounds.Center().y);
    caret->SetPosition(label->GetRectTransform().TransformPoint({place, 0}));
    caret->SetActive(std::fmod(Time::RealNow(), kBlinkSeconds) < kBlinkSeconds / 2);
}

} // namespace engine
