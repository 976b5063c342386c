#pragma once

#include "foundation/Prelude.h"

namespace engine {
class DynamicMesh;
}
namespace data {
struct ChapterThemeConfig;
}

namespace battle {

/// A row of dots along every enemy path, with a pulse that runs towards the main hall.
class EnemyPathIndicator : public Component {
public:
    static constexpr int DiscSegments = 16;
    static constexpr size_t MaxDots = 96;

    struct Dot {
        Vec3 center;
        /// From 0 at the open end to 1 at the hall.
        float progress;
    };

    void Configure(const ChapterThemeConfig& theme);
    /// Each path in walking order.
    void Show(const std::vector<std::vector<Vec3>>& paths);
    void Hide();
    const std::vector<Dot>& Dots() const { return dots; }

    void OnFrame() override;

private:
    void AppendVisiblePathCenters(std::vector<Vec3> points);
    void BuildMeshTopology();
    void UpdateVisuals();
    float CalculatePulse(float progress) const;
    float CalculateDisappearScale(float progress) const;
    void DisableMesh();

    Ref<DynamicMesh> mesh;
    FIELDS(mesh)

    std::vector<Dot> dots;
    float radius = 0, heightOffset = 0;
    float pulseSpeed = 0, pulseAmount = 0;
    float appearDuration = 0, disappearDuration = 0, disappearCascade = 0;
    float visibility = 0;
    float disappearElapsed = 0;
    bool isDisappearing = false;
};

} // namespace battle
