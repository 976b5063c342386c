#include "battle/camera/StencilController.h"

#include "battle/GameManager.h"
#include "battle/board/LevelManager.h"
#include "battle/ground/placing/IPlaclable.h"
#include "battle/hall/MainHall.h"
#include "battle/hall/MainHallDamageView.h"
#include "engine/input/Input.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(StencilController)

void StencilController::OnFirstFrame() {
    if (const Ref<GameManager> game = GameManager::Instance())
        game->Subscribe(this, &StencilController::ChangeStencilValue);
}

void StencilController::OnFrame() {
    const bool isItemHeld = GameManager::IsExist() && GameManager::Instance()->DeckItem();
    if (std::exchange(wasItemHeld, isItemHeld) || isItemHeld) ChangeStencilValue();
    for (const platform::InputEvent& event : Input::Typing()) {
        if (event.text == "z") SetStencilRef(0);
        if (event.text == "x") SetStencilRef(1);
    }
}

void StencilController::SetStencilRef(float value) {
    if (const Ref<MainHall> hall = LevelManager::Instance()->MainHall())
        hall->View()->SetOpacity(Lerp(seeThroughOpacity, 1.0f, value));
}

void StencilController::ChangeStencilValue() {
    SetStencilRef(IsTowerHidden() ? 0 : 1);
}

bool StencilController::IsTowerHidden() const {
    const Ref<MainHall> hall = LevelManager::Instance()->MainHall();
    const Ref<IPlaclable> held = GameManager::Instance()->DeckItem();
    if (!hall || !held || held->IsPlaced() || held->GetDeckItemType() != DeckItemType::Turret) return false;
    return std::ranges::any_of(hall->nearestTilePositions, [&](const Ref<Transform>& cell) {
        const Vec3 gap = held->Position() - cell->Position();
        return std::abs(gap.x) < 1 + threshold && gap.z > -threshold && gap.z < 1 + threshold;
    });
}

} // namespace battle
