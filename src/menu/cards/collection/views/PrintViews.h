#pragma once

#include "data/cards/views/CardViewData.h"
#include "data/enums/RewardType.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace menu {

/// The tile of a stack of prints; a tap explains them.
class PrintStackView : public Component {
protected:
    void ShowStack(RewardType kind, const Sprite& picture, int count);

private:
    Ref<Button> button;
    Ref<Image> image;
    Ref<Text> numberText;
    FIELDS(button, image, numberText)
};

/// One tower type's blueprints.
class TowersResourceView : public PrintStackView {
public:
    void Show(const TowersResourceViewData& data);
};

/// One ability type's greenprints.
class SkillsResourceView : public PrintStackView {
public:
    void Show(const SkillsResourceViewData& data);
};

} // namespace menu
