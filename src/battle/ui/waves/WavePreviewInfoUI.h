#pragma once

#include <span>

#include "battle/ui/waves/WavePreviewRowData.h"
#include "engine/tween/Sequence.h"

namespace engine {
class RectTransform;
}

namespace battle {

class WavePreviewRowView;

/// The panel that floats over the board and lists the coming wave. It stands in the world and faces the camera.
class WavePreviewInfoUI : public Component {
public:
    void InitView();
    /// Fills and shows the panel, or hides it when there is no row.
    void UpdateView(std::span<const WavePreviewRowData> rows, bool showEarlyCallText);
    void Hide();
    void HideImmediate();
    void HideEarlyCallTextAnimated();

    bool IsVisible() const { return root->IsActiveSelf(); }
    int ActiveRowCount() const { return activeRowCount; }
    bool HasRequiredReferences() const;
    /// Whether it and its call can both be seen as the board lies.
    bool HasRoom() const;
    bool ContainsTransform(Ref<Transform> transform) const;

    void OnLateFrame() override;

private:
    Ref<WavePreviewRowView> TakeRow(bool isBoss);
    void HideRows();
    void SetEarlyCallTextVisible(bool visible);

    Ref<SceneObject> root;
    Ref<SceneObject> rowParent;
    Prefab normalEnemyRowTemplate;
    Prefab bossEnemyRowTemplate;
    Ref<RectTransform> earlyCallTextRect;
    bool alwaysShowEarlyCallText = false;
    float visibleScale = 0.004f;
    float animationDuration = 0.4f;
    float rowHideAnimationDuration = 0.18f;
    Ease rowHideAnimationEase = Ease::InBack;
    float hideAnimationDuration = 0.18f;
    Ease hideAnimationEase = Ease::InBack;
    float earlyCallTextHideDuration = 0.18f;
    Ease earlyCallTextHideEase = Ease::InBack;
    FIELDS(root, rowParent, normalEnemyRowTemplate, bossEnemyRowTemplate, earlyCallTextRect, alwaysShowEarlyCallText,
           visibleScale, animationDuration, rowHideAnimationDuration, rowHideAnimationEase, hideAnimationDuration,
           hideAnimationEase, earlyCallTextHideDuration, earlyCallTextHideEase)

    std::vector<Ref<WavePreviewRowView>> normalEnemyRows;
    std::vector<Ref<WavePreviewRowView>> bossEnemyRows;
    Tween scaleTween;
    Tween earlyCallTextTween;
    float earlyCallTextHeight = 0;
    int activeRowCount = 0;
};

} // namespace battle
