#pragma once

#include "battle/ui/results/stats/DamageStatsPresentationFactory.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace battle {

/// One tower type or ability in the damage panel: its card, level stars, count, and its bar of the damage.
class DamageStatDisplayerBlockView : public Component {
public:
    void Render(const DamageStatDisplayData& row);

private:
    void RenderStars(const DamageStatDisplayData& row);

    Ref<Image> iconBackgroundImage;
    Ref<Image> iconImage;
    Ref<Image> classIconBackgroundImage;
    Ref<Image> classIconImage;
    Ref<Text> countText;
    Ref<Text> nameText;
    Ref<Text> percentText;
    Ref<Text> damageText;
    Ref<Image> fillImage;
    std::vector<Ref<SceneObject>> levelStarBackgrounds;
    std::vector<Ref<Image>> levelStarOnImages;
    FIELDS(iconBackgroundImage, iconImage, classIconBackgroundImage, classIconImage, countText, nameText, percentText,
           damageText, fillImage, levelStarBackgrounds, levelStarOnImages)
};

} // namespace battle
