#include "battle/powers/abilities/BaseAbility.h"

#include "analytics/AnalyticManager.h"
#include "app/sound/SoundManager.h"
#include "app/time/TimeScaleHandler.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/board/Tile.h"
#include "battle/damage/DamageStatsService.h"
#include "battle/roads/PathManager.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "foundation/input/InputManager.h"
#include "monetization/recording/SmartLookInit.h"

namespace battle {
namespace {

/// A release that comes sooner belongs to the tap that selected the ability.
constexpr double kShortestAim = 0.1;
constexpr int kFramesBeforeLanding = 3;
constexpr float kRayLength = 100;
/// How far beyond the edge a release still counts.
constexpr float kBoardMargin = 0.5f;

void BeginAiming() {
    GameManager::Instance()->ChangeUIState(GameUIState::SelectAbility);
    app::TimeScaleHandler::Instance()->ApplyTemporaryGameSpeed(app::TimeScaleState::Slow);
}

/// The ground goes on under the sky around the board, where a release takes the aim back.
bool IsOnBoard(Vec3 point) {
    const LayerMask board = LayerMask::Of({"Tile", "Road", "Misc", "Hall"});
    return !Physics::Overlap(Shape::Sphere(point, kBoardMargin), board).empty();
}

} // namespace

REGISTER_COMPONENT(BaseAbility)

void BaseAbility::OnCreated() {
    _animator = GetComponent<Animator>();
}

void BaseAbility::OnEnabled() {
    if (const Ref<GameManager> game = GameManager::Instance()) game->Subscribe(this, &BaseAbility::OnGameStateChanged);
    InputManager::OnHold().Subscribe(this, [this](Vec3 point) {
        if (_state == AbilityState::Preview) HandlePreview(point);
        isPinching = Input::TouchCount() > 1 || (isPinching && !Input::PointerPressed());
    });
    InputManager::OnClickUp().Subscribe(this, [this](Vec3) { TryExecute(); });
}

void BaseAbility::OnDisabled() {
    if (GameManager::IsExist()) GameManager::Instance()->Unsubscribe(this);
    InputManager::OnHold().Unsubscribe(this);
    InputManager::OnClickUp().Unsubscribe(this);
    execution.Cancel();
}

void BaseAbility::Init(const AbilityData& definition, const AbilityItem& card) {
    SetState(AbilityState::Inactive);
    time = 0;
    inGameData.emplace(definition, card);
    RefreshData();
}

void BaseAbility::DoUpgrade() {
    inGameData.value().Upgrade();
    RefreshData();
}

DamageDto BaseAbility::CreateDamageDto(float amount, ClassType sourceClass, bool isCrit, Vec3 hitPoint) const {
    return {amount, sourceClass, isCrit, hitPoint, GetDamageSourceInfo()};
}

void BaseAbility::SetState(AbilityState value) {
    if (_state == value) return;
    const AbilityState previous = std::exchange(_state, value);
    OnAbilityStateChanged(value);
    if (activeView) activeView->SetActive(IsActive());
    if (value == AbilityState::Inactive) {
        ShowSelectZone(false);
        HidePreview();
    }
    if (value == AbilityState::Preview) BeginAiming();
    if (previous == AbilityState::Preview) EndAiming();
}

void BaseAbility::EndAiming() {
    app::TimeScaleHandler::Instance()->ApplyPreferredGameSpeed();
    // A pause or a card offer drops the aim too, and has set its own mode by then.
    const Ref<GameManager> game = GameManager::Instance();
    wasInterrupted = game->GameState() != GameState::Play;
    if (!wasInterrupted) game->ChangeUIState(GameUIState::GamePlayState);
}

void BaseAbility::SelectAbility(bool isSelect) {
    isSelected = isSelect;
    isPinching = false;
    _activeTime = Time::Now(Clock::Seen);
    if (isSelect) {
        if (IsActive()) DeactiveAbility();
        SetState(AbilityState::Preview);
    } else if (_state == AbilityState::Preview) {
        SetState(AbilityState::Inactive);
    }
}

void BaseAbility::DeSelectAbility() {
    if (_state == AbilityState::Preview) DeactiveAbility();
}

void BaseAbility::ShowSelectZone(bool shown) {
    if (selectZone) selectZone->SetActive(shown);
}

void BaseAbility::HandlePreview(Vec3 point) {
    if (!selectZone) return;
    selectZone->SetActive(true);
    const Ref<Transform> marker = selectZone->GetTransform();
    marker->SetPosition(Lerp(marker->Position(), point, Time::RealDelta() * followSpeed));
}

void BaseAbility::TryExecute() {
    if (!IsAimed() || isPinching || execution.IsRunning()) return;
    if (Time::Now(Clock::Seen) - _activeTime < kShortestAim) return;
    execution = Start(Execute(InputManager::MousePosition()));
}

Task<> BaseAbility::Execute(Vec2 screenPoint) {
    for (int frame = 0; frame < kFramesBeforeLanding; ++frame)
        co_await NextFrame();
    const Ref<GameManager> game = GameManager::Instance();
    if (!IsAimed() || !game) co_return;

    const auto hit = Physics::Raycast(game->MainCamera()->ScreenPointToRay(screenPoint), kRayLength, safeLayer);
    if (!hit || !IsOnBoard(hit->point)) {
        DeselectAbility();
        co_return;
    }
    SetAbilityPosition(hit->point);
    ExecuteAbility();
    BetterDebug::LogWarning("[Ability] Ability Used");
    if (selectZone) selectZone->GetTransform()->SetPosition(hit->point);
}

void BaseAbility::DeselectAbility() {
    ShowSelectZone(false);
    GameManager::Instance()->CancelSelectedAbiliy(abilityType);
}

void BaseAbility::ExecuteAbility() {
    isSelected = false;
    time = 0;
    SetState(AbilityState::Active);
    AbilityAction();
    OnAbilityExecute(this);
    if (_animator) _animator->Play("Spawn");
    if (vfx) vfx->Play();
    ReportUse();
}

DamageSourceInfo DamageSourceInfo::FromAbility(const BaseAbility* ability) {
    if (!ability || !ability->InGameData()) return None;
    const AbilityInGameData& stats = *ability->InGameData();
    return {.SourceKind = DamageSourceKind::Ability,
            .AbilityType = ability->AbilityType(),
            .DisplayLevel = stats.UpgradeLevel() + 1,
            .MaxDisplayLevel = static_cast<int>(stats.StaticData().staticUpgradeData.size()) + 1,
            .SourceObject = ability->Owner()};
}

void BaseAbility::ReportUse() {
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::AbilityUsed, {{"AbilityType", EnumName(abilityType)}});
    monetization::SmartLookInit::TrackEvent("AbilityUsed");
    DamageStatsService::RecordAbilityUsed(this);
}

void BaseAbility::AbilityAction() {
    const Ref<GameUI> screen = GameUI::Instance();
    if (!screen) return;
    screen->ResetAbilityButtons();
    screen->ActiveAbility(abilityType);
    app::PlaySfx(GetSfxType());
}

void BaseAbility::OnFrame() {
    if (!IsActive()) return;
    time += Time::Delta();
    if (time >= Duration()) DeactiveAbility();
}

void BaseAbility::DeactiveAbility() {
    SetState(AbilityState::Inactive);
    if (vfx) vfx->Stop();
    if (const auto sound = app::SoundManager::Instance()) sound->StopSfx(GetSfxType());
}

void BaseAbility::OnGameStateChanged() {
    const bool paused = GameManager::Instance()->GameState() != GameState::Play;
    const auto sound = app::SoundManager::Instance();
    if (sound && (paused || IsActive())) sound->PauseSfx(GetSfxType(), paused);

    if (paused || !std::exchange(wasInterrupted, false)) return;
    if (GameUI::Instance()->CurrentUiState() == GameUIState::SelectAbility) EndAiming();
}

std::optional<AbilityPreviewPlacement> BaseAbility::TryQualifiedPlacing(Vec3 point) {
    std::optional<AbilityPreviewPlacement> nearest;
    const auto consider = [&](bool isTile, Vec3 position) {
        if (!nearest || SqrDistance(position, point) < SqrDistance(nearest->Position, point))
            nearest = {isTile, position};
    };
    for (const Ref<Tile>& tile : LevelManager::Instance()->Tiles()) {
        if (tile && tile->Owner()->IsActive()) consider(true, tile->GetTransform()->Position());
    }
    // A road's own position would be that of its first cell.
    for (const Path& path : PathManager::Instance()->Paths()) {
        if (!path.IsEmpty()) consider(false, path.positions[path.NearestPoint(point)]);
    }
    return nearest;
}

} // namespace battle
