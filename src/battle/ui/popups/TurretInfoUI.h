#pragma once

#include "battle/turrets/towers/TurretDataDto.h"
#include "engine/tween/Tween.h"
#include "foundation/ui/IUIView.h"

namespace engine {
class Image;
class RectTransform;
class Text;
} // namespace engine

namespace battle {

class ClassTypeView;
class TurretStatInfoView;

/// The popup over a selected tower, with its name, rank, class, level and stats. It keeps its size on the screen
/// whatever the zoom.
class TurretInfoUI : public Component, public IUIView {
public:
    /// The rows for a tower: in the stat table's order, without the hidden stats, and with the laser's ramp worked out.
    static StatList RowsFor(const TurretDataDto& data);

    void InitView() override;
    /// Does nothing in the tutorial.
    void UpdateView(const TurretDataDto& data);
    void SetAnchorPosition(Vec3 position);
    void Hide();
    float GetVisibleScale() const;

    void OnLateFrame() override;

private:
    void PlayOpening();
    void ShowHeader(const TurretDataDto& data);
    void ShowStats(const TurretDataDto& data);
    void ResizeBorder();
    float ZoomScale() const;
    float HeightOffset(float orthographicSize) const;
    /// How far above its tower it floats, as the camera sees it.
    float HeightOnScreen() const;
    void ApplyZoomTransform();

    Ref<RectTransform> root;
    Ref<Text> turretNameText;
    Ref<Text> turretRarityText;
    std::vector<Ref<SceneObject>> stars;
    std::vector<Ref<Image>> rarityImages;
    Ref<ClassTypeView> classTypeView;
    std::vector<Ref<TurretStatInfoView>> turretStatInfoViews;
    Ref<RectTransform> contentContainer;
    Ref<RectTransform> borderImage;
    /// For a tower that has no card in the deck.
    Color neutralColor;
    float _leftOffset = 10;
    float _rightOffset = 10;
    float _topOffset = 15;
    float _bottomOffset = 15;
    float referenceOrthographicSize = 6.5f;
    float visibleScale = 0.004f;
    float singleStatYOffset = 1;
    float multiStatMinYOffset = 1.6f;
    float multiStatMaxYOffset = 3.2f;
    float zoomForMinYOffset = 5;
    float zoomForMaxYOffset = 20;
    FIELDS(root, turretNameText, turretRarityText, stars, rarityImages, classTypeView, turretStatInfoViews,
           contentContainer, borderImage, neutralColor, _leftOffset, _rightOffset, _topOffset, _bottomOffset,
           referenceOrthographicSize, visibleScale, singleStatYOffset, multiStatMinYOffset, multiStatMaxYOffset,
           zoomForMinYOffset, zoomForMaxYOffset)

    Vec3 anchorPosition{0};
    float scaleProgress = 1;
    Tween openTween;
};

} // namespace battle
