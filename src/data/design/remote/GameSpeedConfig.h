#pragma once

#include "foundation/Prelude.h"

namespace data {

/// The time scale of each game speed, as the remote value "game_speed" and the preference store hold it.
struct GameSpeedConfig {
    float normal = 0.0f;
    float doubleSpeed = 0.0f;
    float triple = 0.0f;
    float quadruple = 0.0f;
    float paused = 0.0f;
    float slow = 0.0f;
    float superSlow = 0.0f;
    FIELDS(normal, doubleSpeed, triple, quadruple, paused, slow, superSlow)
};

using GameSpeedConfigDTO = GameSpeedConfig;

/// The shipped time scales.
struct GameSpeedConfigSo : GameSpeedConfig {
    GameSpeedConfigSo() : GameSpeedConfig{1.0f, 1.5f, 2.0f, 2.5f, 0.0f, 0.5f, 0.25f} {}

    void SetData(const GameSpeedConfigDTO& data) { GameSpeedConfig::operator=(data); }
};

} // namespace data
