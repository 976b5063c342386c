#pragma once

#include "data/cards/views/CardViewData.h"

namespace engine {
class Image;
}

namespace menu {

/// The hero's picture in the deck panel.
class HeroView : public Component {
public:
    void Show(const HeroViewData& data);

private:
    Ref<Image> heroImage;
    FIELDS(heroImage)
};

} // namespace menu
