#pragma once

#include "devtools/Prelude.h"

namespace engine {
class Button;
}

namespace devtools {

/// A testers' button, shown only in the first battle, that passes it and unlocks the first ten chapters.
class TutorialSkipper : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;

private:
    Ref<Button> skipButton;
    FIELDS(skipButton)
};

} // namespace devtools
