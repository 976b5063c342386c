#pragma once

#include "engine/ui/SafeArea.h"
#include "foundation/Prelude.h"

namespace foundation {

/// Spare: settles the layout of `root` before its first frame.
class UILayoutFix : public Component {
public:
    void OnFirstFrame() override;

private:
    Ref<RectTransform> root;
    FIELDS(root)
};

/// Spare: holds a row's layout back for a second, and a second later moves the row half a screen to the left.
class HorizontalLayoutGroupDelay : public Component {
public:
    void OnFirstFrame() override;

private:
    Task<> Run();

    Ref<LayoutGroup> horizontalLayoutGroup;
    FIELDS(horizontalLayoutGroup)
};

/// Keeps its rectangle inside the device's safe area, also as the window changes.
class SafeAreaHandler : public SafeArea {};

} // namespace foundation
