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

    void OnPointerClick(PointerEvent& event) override;
};

} // namespace engine
