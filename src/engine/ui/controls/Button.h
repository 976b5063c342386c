#pragma once

#include "engine/ui/controls/Selectable.h"

namespace engine {

class Image;
class Text;

/// Raises `onClick` when a finger goes down and up on it.
class Button : public Selectable, public IPointerClickHandler {
public:
    /// Raised after any button's own `onClick`.
    static inline Event<const Button&> OnAnyClicked;

    Event<> onClick;

    /// The picture on its own object, and the first text below it, active or not; empty where it has none.
    Ref<Image> GetImage() const;
    Ref<Text> Label() const;

    /// Says what a click does now, such as its price; whatever pays without a question needs one. After a change before
    /// the player's eyes, and when quick taps reach it that began on something else, the button rests until they stop.
    void SetMeaning(std::string value);

    void OnEnabled() override;
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

private:
    std::string meaning;
    /// Whether each tap makes the rest begin anew.
    bool awaitsPause = false;
    int64_t firstFrameShown = 0;
};

} // namespace engine
