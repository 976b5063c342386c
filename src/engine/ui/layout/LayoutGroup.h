#pragma once

#include "engine/ui/UiComponent.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

/// Places its object's active children.
class LayoutGroup : public LayoutComponent {
public:
    const Insets& Padding() const { return padding; }
    Alignment ChildAlignment() const { return childAlignment; }
    void SetChildAlignment(Alignment value) { SetAndMarkLayout(childAlignment, value); }

    std::vector<RectTransform*> ArrangedChildren() const;
    virtual SizeRequest Measure(Axis axis) const = 0;
    virtual void Arrange(Axis axis) = 0;

protected:
    float InnerSize(Axis axis) const;
    /// Where something of that length starts when aligned, from the left or the top.
    float AlignedStart(Axis axis, float length) const;

private:
    Insets padding;
    Alignment childAlignment = Alignment::Center;
    FIELDS(padding, childAlignment)
};

} // namespace engine
