#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace engine {

/// Puts children one after another. A child keeps a size that it was given; without one it is as long as its content
/// and as broad as the group. Children with `flex` share what is left, and texts give way when there is too little.
class LinearLayout : public LayoutGroup {
public:
    float Spacing() const { return spacing; }
    void SetSpacing(float value) { SetAndMarkLayout(spacing, value); }

    SizeRequest Measure(Axis axis) const override;
    void Arrange(Axis axis) override;

protected:
    explicit LinearLayout(Axis direction) : direction(direction) {}

private:
    void ArrangeAlong();
    void ArrangeAcross(Axis axis);
    float TotalSpacing(std::size_t childCount) const;

    Axis direction;
    float spacing = 0;
    bool reverse = false;
    /// Off keeps children without a size as broad as their content.
    bool stretchChildren = true;
    FIELDS(spacing, reverse, stretchChildren)
};

class HorizontalLayout : public LinearLayout {
public:
    HorizontalLayout() : LinearLayout(kHorizontal) {}
};

class VerticalLayout : public LinearLayout {
public:
    VerticalLayout() : LinearLayout(kVertical) {}
};

} // namespace engine
