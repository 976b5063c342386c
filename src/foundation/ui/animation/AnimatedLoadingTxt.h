#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Text;
}

namespace foundation {

/// A loading text with cycling dots, on game time.
class AnimatedLoadingTxt : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override { StopAllRoutines(); }

private:
    Task<> CycleDots();

    /// The text's key, and the text itself when there is none for the key.
    std::string placeHolderTxt = "Loading";
    float animationDuration = 1;
    Ref<Text> text;
    FIELDS(placeHolderTxt, animationDuration, text)
};

} // namespace foundation
