#pragma once

#include "data/design/battle/BattleResources.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// A booster's picture, name and description.
class BoosterInfoCard : public Component {
public:
    void UpdateView(BoosterType type);

private:
    Ref<Image> boosterIcon;
    Ref<Text> titleText, descriptionText;
    FIELDS(boosterIcon, titleText, descriptionText)
};

} // namespace menu
