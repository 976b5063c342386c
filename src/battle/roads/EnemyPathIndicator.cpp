/*
 * Draws the dots as one mesh of flat discs whose vertices are rewritten on each frame while there
 * are dots. Showing collects the inner way points and lays out the triangles, and the frame step
 * then advances either the fade-in or the disappearance and turns it into sizes and colours. An
 * empty dot list is the idle state, in which frames and hiding do nothing. Configuring has to come
 * before showing, which already uses the height and the durations.
 */
#include "battle/roads/EnemyPathIndicator.h"

#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/render/world/DynamicMesh.h"

namespace battle {

namespace {

constexpr float DuplicatePointThresholdSqr = 0.0001f;
// One centre and 16 rim vertices. At 96 dots that makes 1632, well within the 16-bit triangle
// indices.
constexpr int kVerticesPerDot = EnemyPathIndicator::DiscSegments + 1;
constexpr float kSmallestRadius = 0.01f;
// Must stay below 1, because the disappearance divides by 1 minus the cascade.
constexpr float kLongestCascade = 0.95f;
constexpr float kRestingAlpha = 0.62f;
constexpr float kPulseSharpness = 8;

const auto UnitCircle = [] {
    std::array<Vec3, EnemyPathIndicator::DiscSegments> rim;
    for (size_t i = 0; i < rim.size(); ++i) {
        const float angle = 2 * kPi * static_cast<float>(i) / rim.size();
        rim[i] = {std::cos(angle), 0, std::sin(angle)};
    }
    return rim;
}();

} // namespace

REGISTER_COMPONENT(EnemyPathIndicator)

void EnemyPathIndicator::Configure(const ChapterThemeConfig& theme) {
    mesh->color = theme.enemyPathIndicatorColor;
    radius = std::max(theme.enemyPathDotRadius, kSmallestRadius);
    heightOffset = std::max(theme.enemyPathHeightOffset, 0.0f);
    pulseSpeed = std::max(theme.enemyPathPulseSpeed, 0.0f);
    pulseAmount = std::max(theme.enemyPathPulseAmount, 0.0f);
    appearDuration = std::max(theme.enemyPathAppearDuration, 0.0f);
    disappearDuration = std::max(theme.enemyPathDisappearDuration, 0.0f);
    disappearCascade = std::clamp(theme.enemyPathDisappearCascade, 0.0f, kLongestCascade);
}

void EnemyPathIndicator::Show(const std::vector<std::vector<Vec3>>& paths) {
    dots.clear();
    for (const std::vector<Vec3>& path : paths)
        AppendVisiblePathCenters(path);
    if (dots.empty()) return DisableMesh();
    BuildMeshTopology();
    mesh->SetEnabled(true);
    isDisappearing = false;
    disappearElapsed = 0;
    // The frame step leaves visibility alone when there is no fade-in. Otherwise it goes on from
    // its present value, so showing again does not blink.
    if (appearDuration <= 0) visibility = 1;
    UpdateVisuals();
}

void EnemyPathIndicator::Hide() {
    if (dots.empty() || isDisappearing) return;
    // Also keeps a zero duration out of the division in CalculateDisappearScale.
    if (disappearDuration <= 0) return DisableMesh();
    isDisappearing = true;
}

void EnemyPathIndicator::OnFrame() {
    if (dots.empty()) return;
    if (isDisappearing) {
        disappearElapsed += Time::RealDelta();
        if (disappearElapsed >= disappearDuration) return DisableMesh();
    } else if (appearDuration > 0) {
        visibility = MoveTowards(visibility, 1, Time::RealDelta() / appearDuration);
    }
    UpdateVisuals();
}

void EnemyPathIndicator::AppendVisiblePathCenters(std::vector<Vec3> points) {
    const auto same = [](Vec3 a, Vec3 b) { return SqrDistance(a, b) <= DuplicatePointThresholdSqr; };
    points.erase(std::unique(points.begin(), points.end(), same), points.end());
    // Leaves out both end points: five distinct points give three dots, with progress 0.25, 0.5
    // and 0.75. The limit counts the dots of all paths together.
    for (size_t i = 1; i + 1 < points.size() && dots.size() < MaxDots; ++i) {
        const float progress = static_cast<float>(i) / static_cast<float>(points.size() - 1);
        // The height is fixed into the dot here, so a later Configure does not lift dots already
        // shown.
        dots.push_back({GetTransform()->InverseTransformPoint(points[i] + kUp * heightOffset), progress});
    }
}

void EnemyPathIndicator::BuildMeshTopology() {
    mesh->vertices.resize(dots.size() * kVerticesPerDot);
    mesh->triangles.clear();
    for (int center = 0; center < std::ssize(mesh->vertices); center += kVerticesPerDot) {
        for (int k = 0; k < DiscSegments; ++k) {
            // The remainder closes the disc: for k = 15 the corners are 0, 16 and 1.
            for (const int corner : {0, k + 1, (k + 1) % DiscSegments + 1})
                mesh->triangles.push_back(static_cast<uint16_t>(center + corner));
        }
    }
}

void EnemyPathIndicator::UpdateVisuals() {
    // Writes centre first and then the rim, the order that the triangle indices count on.
    auto vertex = mesh->vertices.begin();
    for (const Dot& dot : dots) {
        const float pulse = isDisappearing ? 0 : CalculatePulse(dot.progress);
        const float scale = isDisappearing ? CalculateDisappearScale(dot.progress) : 1;
        const float size = scale * radius * (1 + pulse * pulseAmount);
        const Color color = Color::White().WithAlpha(scale * visibility * Lerp(kRestingAlpha, 1.0f, pulse));
        *vertex++ = {.position = dot.center, .color = color};
        for (const Vec3& rim : UnitCircle)
            *vertex++ = {.position = dot.center + rim * size, .color = color};
    }
}

float EnemyPathIndicator::CalculatePulse(float progress) const {
    const auto phase = static_cast<float>(std::fmod(Time::RealNow() * pulseSpeed, 1.0)) - progress;
    // Dots of higher progress peak later, which moves the pulse to the hall. The negative half of
    // the sine is cut to 0, and the power narrows the rest.
    return std::pow(std::max(0.0f, std::sin(phase * 2 * kPi)), kPulseSharpness);
}

float EnemyPathIndicator::CalculateDisappearScale(float progress) const {
    // The hall end goes first. With a cascade of 0.5, a dot at progress 1 shrinks during the first
    // half of the time and one at progress 0 during the second.
    const float start = (1 - progress) * disappearCascade;
    return 1 - SmoothStep(0, 1, Clamp01((disappearElapsed / disappearDuration - start) / (1 - disappearCascade)));
}

void EnemyPathIndicator::DisableMesh() {
    mesh->SetEnabled(false);
    dots.clear();
    isDisappearing = false;
    visibility = 0;
    disappearElapsed = 0;
}

} // namespace battle
