#pragma once

#include "battle/ui/waves/WavePreviewRowData.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Image;
class RectTransform;
class Text;
} // namespace engine

namespace battle {

/// Shrinks a line of the preview and closes its gap; then hides it, with its scale and height given back.
Sequence CollapseLine(Ref<RectTransform> line, float height, float duration, Ease ease);
void RestoreLine(Ref<RectTransform> line, float height);

/// One kind of enemy in the wave preview: its class, name and count.
class WavePreviewRowView : public Component {
public:
    void InitView();
    void UpdateView(const WavePreviewRowData& row);
    void Hide();
    Sequence HideAnimated(float duration, Ease ease);
    bool IsVisible() const { return Owner()->IsActiveSelf(); }

private:
    void SetVisible(bool visible);

    Ref<Image> classIcon;
    Ref<Text> enemyTypeText;
    Ref<Text> enemyCountText;
    FIELDS(classIcon, enemyTypeText, enemyCountText)

    Ref<RectTransform> rowRect;
    float originalHeight = 0;
    Sequence hideTween;
};

} // namespace battle
