#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

/// Sizes its rectangle to its content while enabled. A size of 0 in a template does the same without it.
class ContentSizeFitter : public LayoutComponent {
public:
    bool Fits(Axis axis) const { return axis == kHorizontal ? fitWidth : fitHeight; }

private:
    bool fitWidth = false;
    bool fitHeight = true;
    FIELDS(fitWidth, fitHeight)
};

ENUM(AspectMode, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent)

/// Keeps its rectangle's width at `aspectRatio` times its height.
class AspectRatioFitter : public LayoutComponent {
public:
    void SetAspectRatio(float value) { SetAndMarkLayout(aspectRatio, value); }
    void SetAspectMode(AspectMode value) { SetAndMarkLayout(aspectMode, value); }

    /// Nothing for the axis that it leaves alone.
    std::optional<float> SizeAlong(Axis axis) const;

private:
    AspectMode aspectMode = AspectMode::FitInParent;
    float aspectRatio = 1;
    FIELDS(aspectMode, aspectRatio)
};

} // namespace engine
