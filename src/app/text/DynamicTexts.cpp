#include "app/text/DynamicTexts.h"

#include "app/text/LocalizationController.h"
#include "foundation/logging/BetterDebug.h"

namespace app {
namespace {

using StringTables::DynamicTextTableName;

std::string LookUp(const StringTable& table, std::string_view key, std::string_view defaultValue) {
    const auto entry = table.find(key);
    if (entry != table.end() && !entry->second.empty()) return entry->second;
    const char* fault = entry == table.end() ? "does not exist" : "has no value";
    BetterDebug::LogError(fmt::format("[Localization] Key '{}' {} in table '{}'.", key, fault, DynamicTextTableName));
    return std::string(defaultValue);
}

bool HasText(const StringTable& table, std::string_view key) {
    const auto entry = table.find(key);
    return entry != table.end() && !entry->second.empty();
}

} // namespace

REGISTER_COMPONENT(DynamicTexts)

std::string Localize(std::string_view key) {
    return LookUp(*StringTables::GetTable(DynamicTextTableName), key, {});
}

std::string LocalizeOrKey(std::string_view key) {
    return IsValidTextKey(key) ? Localize(key) : std::string(key);
}

bool IsValidTextKey(std::string_view key) {
    return HasText(*StringTables::GetTable(DynamicTextTableName), key);
}

void DynamicTexts::OnCreated() {
    SingletonComponent::OnCreated();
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
    _stringTable = StringTables::GetTable(DynamicTextTableName);
    textsChanged();
}

std::string DynamicTexts::GetText(std::string_view key, std::string_view defaultValue) const {
    if (_stringTable) return LookUp(*_stringTable, key, defaultValue);
    BetterDebug::LogError(fmt::format("[Localization] String table '{}' is not loaded.", DynamicTextTableName));
    return std::string(defaultValue);
}

bool DynamicTexts::IsValidKey(std::string_view key) const {
    return _stringTable && HasText(*_stringTable, key);
}

} // namespace app
