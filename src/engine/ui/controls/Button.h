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

    /// Says what a click does now, such as its price. Whatever pays, starts an advert or changes the deck without a
    /// question needs one: quick taps that began on something else there, or before it meant this, only turn it grey
    /// until they stop. What the player himself chooses again and again means the same.
    void SetMeaning(std::string value);

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;

private:
    bool IsMeantBy(const PointerEvent& event) const;

    std::string meaning;
    double meantSince = 0;
};

} // namespace engine
