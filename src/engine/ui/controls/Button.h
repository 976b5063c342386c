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

    /// Says what a click does now, such as its price. After a change before the player's eyes the button rests: the
    /// second tap of a double tap was meant for the old one.
    void SetMeaning(std::string value);

    void OnEnabled() override;
    void OnPointerClick(PointerEvent& event) override;

private:
    std::string meaning;
    int64_t firstFrameShown = 0;
};

} // namespace engine
