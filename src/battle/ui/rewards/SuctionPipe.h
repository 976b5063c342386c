#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Image;
class RectTransform;
} // namespace engine

namespace battle {

/// The pipe at the right edge that swallows dropped prints, and the rings that flow into it. It only takes poses;
/// `BlueprintDropController` times them. Points are measured from the middle of the overlay that it sits on.
class SuctionPipe : public Component {
public:
    /// Appears just outside the screen.
    void Show();
    void Hide();
    Vec2 Mouth() const;

    // Each of these takes its progress, from 0 to 1.
    void PoseEntered(float progress);
    void PoseSucking(float progress);
    void PoseGulping(float progress);
    /// Upright and untinted at its shown point, with no rings.
    void Rest();

private:
    Vec2 PointAt(float widthsPastEdge) const;
    Vec2 ShownPoint() const { return PointAt(-pipeVisibleInset); }
    void Pose(Vec2 shift, Vec2 scale, float tilt, Color tint);
    void UpdateSuctionRings(float progress, float ramp);

    Ref<RectTransform> pipeRect;
    Ref<Image> pipeImage;
    std::vector<Ref<Image>> suctionRingImages;
    float pipeWidth = 176;
    float pipeScreenHeight = 0.8f;
    float pipeVisibleInset = 0.05f;
    float pipeMouthOffset = 0.22f;
    float pipeSuctionPulse = 0.08f;
    float suctionRingTravelDistance = 105;
    FIELDS(pipeRect, pipeImage, suctionRingImages, pipeWidth, pipeScreenHeight, pipeVisibleInset, pipeMouthOffset,
           pipeSuctionPulse, suctionRingTravelDistance)
};

} // namespace battle
