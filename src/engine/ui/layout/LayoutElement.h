#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

struct SizeRequest;

/// Overrides what its object asks of a layout. A negative value overrides nothing.
class LayoutElement : public LayoutComponent {
public:
    float PreferredWidth() const { return preferredWidth; }
    bool IgnoreLayout() const { return ignored; }
    void SetMinWidth(float value) { SetAndMarkLayout(minWidth, value); }
    void SetMinHeight(float value) { SetAndMarkLayout(minHeight, value); }
    void SetPreferredWidth(float value) { SetAndMarkLayout(preferredWidth, value); }
    void SetPreferredHeight(float value) { SetAndMarkLayout(preferredHeight, value); }
    void SetFlexibleWidth(float value) { SetAndMarkLayout(flexibleWidth, value); }

    void Override(SizeRequest& request, Axis axis) const;

private:
    float minWidth = -1;
    float minHeight = -1;
    float preferredWidth = -1;
    float preferredHeight = -1;
    float flexibleWidth = -1;
    float flexibleHeight = -1;
    FIELDS(minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth, flexibleHeight)

    bool ignored = false;
};

} // namespace engine
