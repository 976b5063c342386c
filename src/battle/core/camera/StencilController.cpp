#include "battle/core/camera/StencilController.h"

#include "battle/core/board/LevelManager.h"
#include "battle/core/hall/MainHall.h"
#include "battle/core/hall/MainHallDamageView.h"
#include "battle/core/manager/GameManager.h"
#include "battle/turrets/items/IPlaclable.h"
#include "engine/input/Input.h"

namespace battle {

REGISTER_COMPONENT(StencilController)

void StencilController::OnFirstFrame() {
    if (const Ref<GameManager> game = GameManager::Instance())
        game->Subscribe(this, &StencilController::ChangeStencilValue);
}

void StencilController::OnFrame() {
    if (GameManager::IsExist() && GameManager::Instance()->DeckItem()) ChangeStencilValue();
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
    const Ref<MainHall> hall = LevelManager::Instance()->MainHall();
    if (!hall) return;
    const GameState state = GameManager::Instance()->GameState();
    bool seeThrough = state == GameState::Edit || state == GameState::Pause || state == GameState::SuggestCard;

    const Ref<IPlaclable> held = GameManager::Instance()->DeckItem();
    if (held && held->GetDeckItemType() == DeckItemType::Turret) {
        seeThrough = std::ranges::any_of(hall->nearestTilePositions, [&](const Ref<Transform>& marker) {
            const Vec3 gap = glm::abs(marker->Position() - held->Position());
            return gap.x < threshold && gap.z < threshold;
        });
    }
    SetStencilRef(seeThrough ? 0 : 1);
}

} // namespace battle
