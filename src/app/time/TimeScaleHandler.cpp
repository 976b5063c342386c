#include "app/time/TimeScaleHandler.h"

#include "data/AppData.h"
#include "data/design/remote/GameSpeedConfig.h"
#include "data/store/SubscriptionManager.h"
#include "engine/Application.h"
#include "engine/core/Worker.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/scene/MyScene.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace app {
namespace {

using enum TimeScaleState;

constexpr const char* kPreferredSpeedKey = "PreferredGameSpeed";
constexpr const char* kSpeedConfigKey = "GameSpeedConfig";

/// Nothing while the save or the shop's data is not there to tell.
std::optional<bool> TryGetHave4XEntitlement() {
    const Ref<AppData> appData = AppData::Instance();
    if (!appData || !appData->datahub || !appData->shopResources) return std::nullopt;
    return SubscriptionManager::Have4X();
}

bool IsEntitledToTriple() {
    return TryGetHave4XEntitlement().value_or(false);
}

/// The waits of the start-up count game time, and its windows must not stop them.
bool IsStartingUp() {
    const SceneType scene = MyScene::GetCurrentScene();
    return scene == SceneType::Init || scene == SceneType::Preload;
}

std::optional<GameSpeedConfig> ReadStoredSpeedConfig() {
    try {
        return FromJsonText<GameSpeedConfig>(Device().preferences->GetString(kSpeedConfigKey));
    } catch (const JsonError&) {
        return std::nullopt;
    }
}

std::optional<GameSpeedConfig> FindSpeedConfig() {
    if (const auto stored = ReadStoredSpeedConfig()) return stored;
    const Ref<AppData> appData = AppData::Instance();
    if (!appData || !appData->gameSpeedConfigSo) return std::nullopt;
    BetterDebug::LogWarning("Using local data for Game Speed.");
    return *appData->gameSpeedConfigSo;
}

} // namespace

REGISTER_COMPONENT(TimeScaleHandler)

TimeHold& TimeHold::operator=(TimeHold&& other) noexcept {
    std::swap(clock, other.clock); // The other releases what this one held.
    return *this;
}

void TimeHold::Release() {
    const Ref<TimeScaleHandler> held = std::exchange(clock, {});
    if (!held) return;
    --held->holds;
    held->SetTimeScale();
}

TimeHold TimeScaleHandler::HoldTime() {
    const Ref<TimeScaleHandler> handler = Instance();
    if (!handler) return {};
    ++handler->holds;
    handler->SetTimeScale();
    return TimeHold(handler);
}

bool TimeScaleHandler::IsPreferredGameSpeed(TimeScaleState state) {
    return state == Normal || state == Double || state == Triple;
}

void TimeScaleHandler::OnCreated() {
    LoadPreferredGameSpeed();
    SetTimeScale();
    Scenes::OnChanged().Subscribe(this, [this](const std::string&, const std::string&) {
        ApplyTemporaryGameSpeed(Normal); // a battle sets its own as it begins
    });
}

void TimeScaleHandler::OnAppFocus(bool) {
    SetTimeScale();
}

bool TimeScaleHandler::IsHeld() const {
    return (holds > 0 || !Application::HasFocus()) && !IsStartingUp();
}

void TimeScaleHandler::Initialize() {
    ApplyRemoteGameSpeedConfig();
    LoadPreferredGameSpeed();
    ApplyPreferredGameSpeed();
}

void TimeScaleHandler::LoadPreferredGameSpeed() {
    const int stored = Device().preferences->GetInt(kPreferredSpeedKey, static_cast<int>(Normal));
    const auto state = static_cast<TimeScaleState>(static_cast<uint8_t>(stored));
    preferred = IsPreferredGameSpeed(state) ? state : Normal;
    if (stored != static_cast<int>(preferred)) PersistPreferredGameSpeed();
}

void TimeScaleHandler::ApplyRemoteGameSpeedConfig() {
    const std::optional<GameSpeedConfig> config = FindSpeedConfig();
    if (!config) return;
    timeScaleMap[Normal] = config->normal;
    timeScaleMap[Double] = config->doubleSpeed;
    timeScaleMap[Triple] = config->triple;
    timeScaleMap[Quadruple] = config->quadruple;
    timeScaleMap[Paused] = config->paused;
    timeScaleMap[Slow] = config->slow;
    timeScaleMap[SuperSlow] = config->superSlow;
}

void TimeScaleHandler::ApplyPreferredGameSpeed() {
    ValidatePreferredGameSpeedAccess();
    ApplyTemporaryGameSpeed(cheatSuperSpeed ? CheatSuperSpeed : preferred);
}

void TimeScaleHandler::ApplyTemporaryGameSpeed(TimeScaleState state) {
    if (!timeScaleMap.contains(state)) {
        BetterDebug::LogWarning(fmt::format("No time-scale value is configured for {}.", state));
        return;
    }
    applied = state;
    SetTimeScale();
}

void TimeScaleHandler::SetTimeScale() {
    if (MyScene::GetCurrentScene() == SceneType::MainMenu) {
        Time::SetScale(1);
        applied = Normal;
        cheatSuperSpeed = false;
        return;
    }
    Time::SetScale(IsHeld() ? 0 : timeScaleMap.at(applied));
}

void TimeScaleHandler::SetPreferredGameSpeed(TimeScaleState state) {
    if (!IsPreferredGameSpeed(state)) {
        BetterDebug::LogWarning(fmt::format("Cannot persist {} as a preferred game speed.", state));
        return;
    }
    preferred = state == Triple && !IsEntitledToTriple() ? Double : state;
    PersistPreferredGameSpeed();
    ApplyPreferredGameSpeed();
}

TimeScaleState TimeScaleHandler::ToggleGameSpeed() {
    ValidatePreferredGameSpeedAccess();
    if (preferred == Normal)
        SetPreferredGameSpeed(Double);
    else if (preferred == Double && IsEntitledToTriple())
        SetPreferredGameSpeed(Triple);
    else
        SetPreferredGameSpeed(Normal);
    return preferred;
}

TimeScaleState TimeScaleHandler::RefreshPreferredGameSpeedAccess() {
    if (ValidatePreferredGameSpeedAccess() && IsPreferredGameSpeed(applied)) ApplyPreferredGameSpeed();
    return preferred;
}

float TimeScaleHandler::GetGameSpeedValue() {
    return timeScaleMap.at(RefreshPreferredGameSpeedAccess());
}

void TimeScaleHandler::SetCheatSuperSpeed(bool enabled) {
    cheatSuperSpeed = enabled;
    ApplyPreferredGameSpeed();
}

bool TimeScaleHandler::ValidatePreferredGameSpeedAccess() {
    if (preferred != Triple || TryGetHave4XEntitlement().value_or(true)) return false;
    preferred = Double;
    PersistPreferredGameSpeed();
    return true;
}

void TimeScaleHandler::PersistPreferredGameSpeed() const {
    Device().preferences->SetInt(kPreferredSpeedKey, static_cast<int>(preferred));
    Worker::Post(Device().preferences->PrepareFlush());
}

} // namespace app
