#include "battle/ground/WeatherManager.h"

#include <algorithm>

namespace battle {

REGISTER_COMPONENT(WeatherManager)

void WeatherManager::Init(WeatherType type) {
    for (const WeatherConfig& config : weatherConfigs)
        config.weatherEffect->SetActive(false);
    const auto found = std::ranges::find(weatherConfigs, type, &WeatherConfig::weatherType);
    if (found == weatherConfigs.end())
        return Log::Warning(fmt::format("No weather effect found for type: {}", EnumName(type)));
    found->weatherEffect->SetActive(true);
}

} // namespace battle
