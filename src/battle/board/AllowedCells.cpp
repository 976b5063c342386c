/*
 * Draws one flat, tinted quad on each given cell, with visibility as its alpha, which OnFrame
 * moves towards the target that Show and Hide set.
 */
#include "battle/board/AllowedCells.h"

#include "engine/render/world/WorldPass.h"

namespace battle {

namespace {
/// Above the paving of a road.
constexpr float kHeight = 0.03f;
const Rect kCell{-0.5f, -0.5f, 1, 1};
} // namespace

REGISTER_COMPONENT(AllowedCells)

void AllowedCells::Show(std::vector<Vec3> allowedCells, Color tint) {
    cells = std::move(allowedCells);
    color = tint.WithAlpha(1);
    // An empty list counts as hidden, whatever was shown before.
    isShown = !cells.empty();
}

void AllowedCells::OnFrame() {
    visibility = MoveTowards(visibility, isShown ? 1 : 0, Time::RealDelta() / fadeDuration);
}

void AllowedCells::Draw(WorldPass& pass) const {
    DrawList& list = pass.Flat(Order());
    for (const Vec3& cell : cells) {
        Mat4 toWorld = glm::translate(Mat4(1), WithY(cell, kHeight));
        // Swapping the y and z axes lays the quad flat: its local y now runs along world z.
        std::swap(toWorld[1], toWorld[2]);
        list.SetTransform(toWorld);
        list.AddQuad(sprite, kCell, color.WithAlpha(visibility));
    }
}

} // namespace battle
