#pragma once

#include "data/enums/BoardTypes.h"
#include "foundation/Prelude.h"

namespace battle {

struct WeatherConfig {
    WeatherType weatherType = WeatherType::None;
    Ref<SceneObject> weatherEffect;
    FIELDS(weatherType, weatherEffect)
};

/// Switches on the one weather effect of the chapter's theme.
class WeatherManager : public Component {
public:
    void Init(WeatherType type);

private:
    std::vector<WeatherConfig> weatherConfigs;
    FIELDS(weatherConfigs)
};

} // namespace battle
