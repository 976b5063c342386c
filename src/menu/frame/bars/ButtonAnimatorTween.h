#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class LayoutElement;
class RectTransform;
} // namespace engine

namespace menu {

/// The look of a button of the bottom bar. The selected one is expanded: wider, raised, with a larger icon and its
/// name. Only the bar selects, so a refused tab never expands.
class ButtonAnimatorTween : public Component {
public:
    /// Expands this button and collapses the others of the bar.
    void Select();
    bool IsExpanded() const { return isExpanded; }

    void OnCreated() override;
    void OnDisabled() override { FinishTweens(); }

private:
    void SetExpanded(bool expanded);
    void FinishTweens();

    Ref<Button> button;
    Ref<LayoutElement> layout;
    Ref<Image> targetImage;
    Ref<Transform> visuals;
    Ref<CanvasGroup> textGroup;
    Ref<RectTransform> offsetTarget;
    float collapsedWidth = 120;
    float expandedWidth = 180;
    float popScale = 1.2f;
    float duration = 0.25f;
    float textFadeDuration = 0.2f;
    float textFadeDelay = 0.05f;
    bool expandOnStart = false;
    Vec2 expandedOffset{0, 8};
    float buttonOffsetOnExpand = 40;
    FIELDS(button, layout, targetImage, visuals, textGroup, offsetTarget, collapsedWidth, expandedWidth, popScale,
           duration, textFadeDuration, textFadeDelay, expandOnStart, expandedOffset, buttonOffsetOnExpand)

    std::vector<Tween> tweens;
    Vec2 offsetStartPos{0};
    float transformStartLocalY = 0;
    bool isExpanded = false;
};

} // namespace menu
