#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Image;
} // namespace engine

namespace battle {

/// One slot for a level star on a card.
class DeckItemStar : public Component {
public:
    void SetEmpty() { ShowImages(false, false); }
    void SetActiveStar() { ShowImages(true, false); }
    /// The star that an upgrade would add.
    void SetAnimatedStar() { ShowImages(false, true); }

private:
    void ShowImages(bool filled, bool animated);

    Ref<Image> activeStar;
    Ref<Image> animatedStar;
    FIELDS(activeStar, animatedStar)
};

} // namespace battle
