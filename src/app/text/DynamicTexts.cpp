/*
 * Gates text lookups on a ready flag, which `LoadStringTable` sets once `LocalizationController`
 * has applied the profile's language, or when the locale changes. Before that, `GetText` logs an
 * error and returns the default.
 */
#include "app/text/DynamicTexts.h"

#include "app/text/LocalizationController.h"
#include "foundation/logging/BetterDebug.h"

namespace app {

REGISTER_COMPONENT(DynamicTexts)

void DynamicTexts::OnCreated() {
    SingletonComponent::OnCreated();
    // A duplicate stops here, so it neither subscribes nor starts a second wait.
    if (TryGetInstance() != this) return;
    Owner()->KeepAcrossScenes();
    StringTables::OnSelectedLocaleChanged().Subscribe(this, &DynamicTexts::LoadStringTable);
    Start(LoadOnceLocaleIsKnown());
}

Task<> DynamicTexts::LoadOnceLocaleIsKnown() {
    co_await Until(&LocalizationController::IsReady);
    LoadStringTable();
}

void DynamicTexts::LoadStringTable() {
    // Set before the event, so that a listener calling `GetText` in response is not turned away.
    isReady = true;
    textsChanged();
}

std::string DynamicTexts::GetText(std::string_view key, std::string_view defaultValue) const {
    if (isReady) return Localize(key, defaultValue);
    BetterDebug::LogError(
        fmt::format("[Localization] String table '{}' is not loaded.", StringTables::DynamicTextTableName));
    return std::string(defaultValue);
}

bool DynamicTexts::IsValidKey(std::string_view key) const {
    return isReady && IsValidTextKey(key);
}

} // namespace app
