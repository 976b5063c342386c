#include "menu/frame/bars/BadgeView.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/menus/MenuResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/tween/TweenUtils.h"

namespace menu {
namespace {

const Vec3 kPulseStrength{0.2f};
constexpr float kPulseSeconds = 0.5f;

} // namespace

REGISTER_COMPONENT(BadgeView)

void BadgeView::OnCreated() {
    if (isStatic) UpdateBadge(defaultBadge);
}

void BadgeView::UpdateBadge(data::BadgeType badgeType, std::optional<BadgeAnimData> animdata,
                            std::optional<std::string> text) {
    Show(badgeType, text);
    if (animdata) Animate(*animdata);
}

void BadgeView::Show(data::BadgeType badgeType, const std::optional<std::string>& text) {
    if (badgeType == data::BadgeType::None) {
        badgeView->SetActive(false);
        badgeViewWithText->SetActive(false);
        return;
    }

    const data::BadgeData entry = data::AppData::Instance()->badgeSpriteMap->GetBadgeData(badgeType);
    const bool hasText = !text.value_or(entry.text).empty();
    badgeView->GetTransform()->SetRotation(kNoRotation);
    badgeView->SetActive(!hasText);
    badgeViewWithText->SetActive(hasText);
    badgeViewImage->SetSprite(entry.sprite);
    if (text) {
        badgeText->SetText(*text);
        badgeViewWithTextImage->SetSprite(entry.sprite);
    } else if (hasText) {
        badgeText->SetText(Localize(entry.text));
    }
}

void BadgeView::Animate(const BadgeAnimData& animdata) {
    const Ref<RectTransform> badge = RectTransform::Of(badgeView);
    badge->SetAnchoredPosition(Vec2(animdata.PreferedPosition));
    badge->SetEulerAngles(animdata.PreferedRotation);
    badge->SetLocalScale(animdata.PreferedScale);
    TweenUtils::DOKill(badge);
    if (animdata.type == BadgeAnimType::Scale)
        TweenUtils::DOPunchScale(badge, kPulseStrength, kPulseSeconds, {.cycles = kEndlessCycles});
}

} // namespace menu
