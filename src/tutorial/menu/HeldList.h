#pragma once

#include "engine/core/Ref.h"
#include "engine/core/Task.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace tutorial {

/// Keeps a list from being dragged for as long as it lives, and moves the list on the player's behalf.
class HeldList {
public:
    explicit HeldList(Ref<ScrollView> list);
    ~HeldList();
    HeldList(const HeldList&) = delete;
    HeldList& operator=(const HeldList&) = delete;

    /// Returns the button, which may be empty. One that is not wholly in view is brought to the middle.
    Ref<Button> Reveal(Ref<Button> button) const;
    /// One frame's step towards the bottom; false once it is there.
    bool StepDown() const;
    Task<> ScrollToBottom() const;
    Task<> SmoothScrollToItem(Ref<Button> item, float duration) const;

private:
    Ref<ScrollView> list;
};

} // namespace tutorial
