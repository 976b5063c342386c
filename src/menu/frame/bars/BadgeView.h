#pragma once

#include "data/enums/MenuTypes.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

ENUM(BadgeAnimType, None = 0, Scale = 1, Rotate = 2, Move = 3)

/// Where the plain badge goes. Only `Scale` also moves it, with an endless pulse.
struct BadgeAnimData {
    BadgeAnimType type = BadgeAnimType::None;
    Vec3 PreferedPosition{0};
    Vec3 PreferedRotation{0};
    Vec3 PreferedScale{1};
};

/// The notification badge on a button or card: an icon alone, or one with a word or a count. Its template is `<Badge>`.
class BadgeView : public Component {
public:
    /// Without a text, the badge has its type's own word, if there is one. A given text is shown as it stands.
    void UpdateBadge(data::BadgeType badgeType = data::BadgeType::None, std::optional<BadgeAnimData> animdata = {},
                     std::optional<std::string> text = {});

    void OnCreated() override;

private:
    void Show(data::BadgeType badgeType, const std::optional<std::string>& text);
    void Animate(const BadgeAnimData& animdata);

    data::BadgeType defaultBadge = data::BadgeType::None;
    /// Shows `defaultBadge` from the start.
    bool isStatic = false;
    Ref<SceneObject> badgeView;
    Ref<Image> badgeViewImage;
    Ref<SceneObject> badgeViewWithText;
    Ref<Text> badgeText;
    Ref<Image> badgeViewWithTextImage;
    FIELDS(defaultBadge, isStatic, badgeView, badgeViewImage, badgeViewWithText, badgeText, badgeViewWithTextImage)
};

} // namespace menu
