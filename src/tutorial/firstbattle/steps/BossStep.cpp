#include "tutorial/firstbattle/steps/BossStep.h"

#include "app/time/TimeScaleHandler.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LayoutManager.h"
#include "battle/board/LevelManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/powers/abilities/kinds/BombRainAbility.h"
#include "battle/roads/PathManager.h"
#include "battle/roads/Road.h"
#include "engine/core/Waits.h"
#include "engine/scene/Registry.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "foundation/input/InputManager.h"
#include "foundation/logging/BetterDebug.h"

namespace tutorial {

using namespace battle;

namespace {

constexpr const char* AnalyticsUseSkill = "InGameTutorial_UseSkill";
/// Enough for the hall to finish a boss that the bombs missed.
constexpr float kMainHallDamage = 1000;
constexpr double kEntranceSeconds = 3;
constexpr float kShortestSqrHeading = 0.001f;

void StrengthenMainHall() {
    const Ref<LayoutManager> layout = LevelManager::Instance()->LayoutManager();
    if (layout) return layout->SetMainHallDamage(kMainHallDamage);
    BetterDebug::LogError(fmt::format("[Tutorial] Failed to set Main Hall damage to {}.", kMainHallDamage));
}

Vec3 WalkingDirection(const BaseBoss& boss) {
    const Ref<BaseMover> mover = boss.Mover();
    Vec3 heading{0};
    if (mover && !mover->Paths().empty()) {
        const int next = std::clamp(mover->IndexOfPath(), 0, static_cast<int>(mover->Paths().size()) - 1);
        heading = WithY(mover->Paths()[next] + mover->Offset() - boss.GetTransform()->Position(), 0);
    }
    if (SqrLength(heading) < kShortestSqrHeading) heading = WithY(boss.GetTransform()->Forward(), 0);
    return Normalized(heading);
}

} // namespace

REGISTER_COMPONENT(BossStep)

Task<> BossStep::StartSuggestCardTutorialStep6(Ref<BaseBoss> spawned) {
    StrengthenMainHall();
    spawned->SetBasicHealthForTutorial();
    co_await Seconds(kEntranceSeconds);

    controller->CurreStepsAction = TutorialSteps::UseBombOnBoss;
    const Ref<GameManager> game = GameManager::Instance();
    // The ability buttons answer only in play.
    co_await Until(
        [&] { return controller->CurrentStep() == TutorialSteps::None && game->GameState() == GameState::Play; });
    boss = spawned;
    ability = Scenes::Find<BombRainAbility>();
    controller->EnterTutorialStep(TutorialSteps::UseBombOnBoss, boss ? boss->GetTransform() : nullptr, CanGoOn());

    {
        const app::TimeHold pause = app::TimeScaleHandler::HoldTime();
        if (CanGoOn()) co_await SelectBomb();
        if (CanGoOn()) co_await DropBomb();
    }
    Finish();
}

void BossStep::ForceBombRain(Vec3 point) {
    const Ref<BombRainAbility> rain = Scenes::Find<BombRainAbility>();
    if (rain) rain->SetAbilityPosition(point);
}

bool BossStep::CanGoOn() const {
    return boss && !boss->IsDead() && ability;
}

Task<> BossStep::SelectBomb() {
    screen->ShowGuideText("_TUT_STEP_12", GuidePlace::Bottom);
    GameUI::Instance()->ShowAbilityUi();
    screen->ShowMask(screen->targetAbilityButtonRT->Value);
    hand->ShowArrowAt(screen->targetAbilityButtonRT->Value, screen->abilityButtonHandOffset);
    co_await WaitForClick(screen->targetAbilityButton->Value, [this] { return !CanGoOn(); });
    HideFocus();
}

Task<> BossStep::DropBomb() {
    screen->ShowGuideText("_TUT_STEP_13", GuidePlace::Bottom);
    const Vec3 dropPoint = WithY(boss->GetTransform()->Position(), abilityPlacementPosition.y);
    hand->DragAnimation(GetAbilityDragStartPosition(dropPoint), dropPoint);
    GameUI::Instance()->HideAbilityUi();
    InputManager::OnHold().Subscribe(this, [this](Vec3 point) {
        if (!Approximately(point, Vec3(0)) && tiles->IsTapNear(point)) ForceBombRain(point);
    });
    const Finally stopListening([this] { InputManager::OnHold().Unsubscribe(this); });

    boss->SetSecondaryHealthForTutorial();
    for (; CanGoOn() && !ability->IsActive(); co_await NextFrame())
        KeepAiming();
    if (ability && ability->IsActive()) controller->LogTutorialAnalyticsEvent(AnalyticsUseSkill);
}

void BossStep::KeepAiming() {
    const Ref<GameManager> game = GameManager::Instance();
    if (ability->IsSelected() || game->GameState() != GameState::Play) return;
    game->SelectAbility(ability->AbilityType());
    GameUI::Instance()->HideAbilityUi();
}

Vec3 BossStep::GetAbilityDragStartPosition(Vec3 target) const {
    const Vec3 expected = target + WalkingDirection(*boss) * abilityDragStartDistance;
    const Ref<PathManager> paths = PathManager::Instance();
    const battle::Path* path = paths->GetRelatedPathByRoad(paths->GetNearestRoad(target));
    std::vector<Ref<Transform>> cells = path ? path->Segments() : std::vector<Ref<Transform>>();
    if (cells.size() < 2) return expected;

    const auto nearestTo = [&cells](Vec3 point) {
        return std::ranges::min_element(
            cells, {}, [point](const Ref<Transform>& cell) { return SqrDistance(cell->Position(), point); });
    };
    cells.erase(nearestTo(target));
    return WithY((*nearestTo(expected))->Position(), target.y);
}

} // namespace tutorial
