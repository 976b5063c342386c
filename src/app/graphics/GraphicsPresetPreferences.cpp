#include "app/graphics/GraphicsPresetPreferences.h"

#include "engine/Application.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace app::GraphicsPresetPreferences {
namespace {

constexpr int CurrentSchemaVersion = 1;
constexpr const char* SchemaVersionKey = "GraphicsPresetSchemaVersion";
constexpr const char* PresetModeKey = "GraphicsPresetMode";
constexpr const char* LegacyQualityKey = "IsQualityOn";

bool IsValid(int mode) {
    return mode >= static_cast<int>(GraphicsPresetMode::Auto) && mode <= static_cast<int>(GraphicsPresetMode::Quality);
}

GraphicsPresetMode MigrateLegacyPreference() {
    const bool qualityWasOff = Device().preferences->GetInt(LegacyQualityKey, 1) == 0;
    return qualityWasOff ? GraphicsPresetMode::Performance : GraphicsPresetMode::Auto;
}

} // namespace

GraphicsPresetMode LoadOrMigrate() {
    const platform::Preferences& preferences = *Device().preferences;
    const int stored = preferences.GetInt(PresetModeKey, -1);
    if (preferences.GetInt(SchemaVersionKey) == CurrentSchemaVersion && IsValid(stored)) {
        return static_cast<GraphicsPresetMode>(stored);
    }
    const GraphicsPresetMode migrated = MigrateLegacyPreference();
    Save(migrated);
    return migrated;
}

void Save(GraphicsPresetMode mode) {
    platform::Preferences& preferences = *Device().preferences;
    const int number = static_cast<int>(mode);
    preferences.SetInt(PresetModeKey, IsValid(number) ? number : 0);
    preferences.SetInt(SchemaVersionKey, CurrentSchemaVersion);
    preferences.Flush();
}

} // namespace app::GraphicsPresetPreferences
