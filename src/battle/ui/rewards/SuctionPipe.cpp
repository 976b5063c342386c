/*
 * Turns progress values into the pipe's position, stretch, tilt and tint, and into the rings that
 * run to its mouth. Each pose is computed afresh from the progress and the overlay's size, not
 * added to the last one. PoseEntered only moves the pipe, so Rest has to clear any stretch or tint
 * before it. Show comes first, because it gives the pipe the size that the placement relies on.
 */
#include "battle/ui/rewards/SuctionPipe.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

namespace battle {

REGISTER_COMPONENT(SuctionPipe)

namespace {

// In pipe widths past the edge. Being over one half, it puts a pipe with a centred pivot wholly
// outside.
constexpr float kHiddenWidths = 0.62f;
constexpr float kRingCycles = 3.2f;
constexpr Color kRingColor{0.44f, 0.9f, 1, 1};

} // namespace

void SuctionPipe::Show() {
    const Vec2 picture = pipeImage->GetSprite().Size();
    // The height keeps the sprite's proportions: a 100 by 150 picture at width 176 becomes 264
    // high.
    pipeRect->SetSize({pipeWidth, pipeWidth * picture.y / picture.x});
    // Rest places the pipe at its shown point, so PoseEntered has to follow and move it out before
    // it is activated.
    Rest();
    PoseEntered(0);
    pipeRect->SetActive(true);
}

void SuctionPipe::Hide() {
    Rest();
    pipeRect->SetActive(false);
}

Vec2 SuctionPipe::PointAt(float widthsPastEdge) const {
    const Vec2 overlay = RectTransform::Of(Owner())->Size();
    // The farthest the pipe can sit from the middle and still fit in height; 0 centres a pipe
    // taller than the overlay.
    const float reach = std::max(0.0f, (overlay.y - pipeRect->Size().y) / 2);
    // A setting of 0.8 on an overlay 1000 high gives 300.
    const float height = overlay.y * (Clamp01(pipeScreenHeight) - 0.5f);
    return {overlay.x / 2 + widthsPastEdge * pipeWidth, std::clamp(height, -reach, reach)};
}

Vec2 SuctionPipe::Mouth() const {
    // Measured from the resting point, so the icon's target stays still while the pipe shakes. By
    // default it lies 0.05 + 0.22 = 0.27 widths inside the edge, about 47.5 units.
    return ShownPoint() - Vec2(pipeMouthOffset * pipeWidth, 0);
}

void SuctionPipe::PoseEntered(float progress) {
    pipeRect->SetAnchoredPosition(Lerp(PointAt(kHiddenWidths), ShownPoint(), progress));
}

void SuctionPipe::PoseSucking(float progress) {
    // The bracket runs from 0 to 5, so the pipe swings five times, ever faster, and the wobble
    // ends at zero.
    const float wobble = std::sin(2 * kPi * (3 * progress + 2 * progress * progress));
    const float ramp = SmoothStep(0, 1, progress);
    // By default this stays within 0.08 either way: at most 4.4% in width, 7.2% the opposite way
    // in height, and 1.6 degrees of tilt.
    const float squash = (0.45f + 0.55f * ramp) * wobble * pipeSuctionPulse;
    const float lunge = Clamp01(0.5f * wobble + 0.5f);
    const float chill = Clamp01(ramp * (0.2f + 0.52f * lunge));
    Pose({-ramp * (2 + 5 * lunge), 1.5f * wobble * ramp}, {1 + 0.55f * squash, 1 - 0.9f * squash}, 20 * squash,
         {1 - 0.28f * chill, 1 - 0.06f * chill, 1, 1});
    UpdateSuctionRings(progress, ramp);
}

void SuctionPipe::PoseGulping(float progress) {
    // Swell and tilt are both zero at either end, so the gulp starts from the resting pose and
    // returns to it.
    const float swell = std::sin(kPi * progress);
    const float tilt = (1 - progress) * std::sin(2 * kPi * progress) * 2.2f;
    const float chill = Clamp01(0.55f * swell);
    Pose({0.075f * swell * pipeWidth, 0}, {1 + 0.13f * swell, 1 - 0.16f * swell}, tilt,
         {1 - 0.32f * chill, 1 - 0.05f * chill, 1, 1});
}

void SuctionPipe::Rest() {
    Pose(Vec2(0), Vec2(1), 0, Color::White());
    for (const Ref<Image>& ring : suctionRingImages)
        ring->SetActive(false);
}

void SuctionPipe::Pose(Vec2 shift, Vec2 scale, float tilt, Color tint) {
    // Shifts count from the shown point, so they do not pile up over frames.
    pipeRect->SetAnchoredPosition(ShownPoint() + shift);
    pipeImage->GetTransform()->SetLocalScale(Vec3(scale, 1));
    pipeImage->GetTransform()->SetLocalEulerAngles({0, 0, tilt});
    pipeImage->SetColor(tint);
}

void SuctionPipe::UpdateSuctionRings(float progress, float ramp) {
    const Vec2 mouth = Mouth();
    for (size_t i = 0; i < suctionRingImages.size(); ++i) {
        // Spreads the rings evenly over the cycle: three rings start at 0, 1/3 and 2/3.
        const float phase = static_cast<float>(i) / static_cast<float>(suctionRingImages.size());
        // Wraps around at 1: at progress 0.5 the second of three rings has 1.6 + 0.33 = 1.93, and
        // so stands at 0.93.
        const float cycle = Repeat(kRingCycles * progress + phase, 1);
        const float travelled = SmoothStep(0, 1, cycle);
        const Ref<Image> ring = suctionRingImages[i];
        const Ref<RectTransform> rect = RectTransform::Of(ring);
        ring->SetActive(true);
        // The sine makes a ring invisible at both ends of its cycle, which hides its jump from the
        // mouth back to the start.
        ring->SetColor(kRingColor.WithAlpha(0.68f * ramp * std::sin(kPi * cycle)));
        rect->SetAnchoredPosition(mouth - Vec2(suctionRingTravelDistance * (1 - travelled), 0));
        rect->SetLocalScale({0.5f - 0.38f * travelled, 1 - 0.76f * travelled, 1});
    }
}

} // namespace battle
