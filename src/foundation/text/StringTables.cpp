/*
 * Loads the game's texts from JSON and looks them up by key in the selected language. `GetTable`
 * reads a table's folder on first use and keeps it for the run, and the lookups all go through it.
 * Templates search the static table and then the dynamic one, while `Localize` and its companions
 * use the dynamic one alone. A change of language only switches which folder is asked for.
 */
#include "foundation/text/StringTables.h"

#include "engine/assets/Content.h"
#include "engine/core/Localization.h"
#include "engine/core/Strings.h"
#include "foundation/text/NumberFormat.h"
#include "foundation/text/Utf8.h"

namespace foundation {
namespace StringTables {
namespace {

struct State {
    std::string selectedLocale = kDefaultLocale;
    Event<> selectedLocaleChanged;
    // The folder name holds both locale and table, so tables of several languages stay side by
    // side and a change of language clears nothing.
    std::map<std::string, std::shared_ptr<const StringTable>> tablesByFolder;
};
RunState<State> state;

// Registers the template lookup during static initialisation. The comma expression only gives the
// call a value to store; the constant itself is never read.
[[maybe_unused]] const bool kTemplatesFindTexts = (Localization::SetLookup(FindTemplateText), true);

Script ScriptOf(std::string_view code) {
    const bool isPersian = code == EnumName(Languages::fa);
    // Just the first UTF-16 unit of the group separator is passed on, so the separator must not be
    // empty.
    return {isPersian, isPersian, Utf8::ToUtf16(Culture::Of(code).groupSeparator).front(),
            code == EnumName(Languages::fr)};
}

void AddFile(StringTable& table, const std::string& path) {
    const Json texts = Content::ReadJson(path);
    // `Keys()` and `Items()` run in parallel, so one index serves both.
    for (size_t i = 0; i < texts.Keys().size(); ++i) {
        const Json& text = texts.Items()[i];
        if (text.IsString())
            table.emplace(texts.Keys()[i], text.AsString());
        else
            Content::ReportProblem(path, text.Line(), fmt::format("'{}' is not a text", texts.Keys()[i]));
    }
}

StringTable ReadTable(const std::string& folder) {
    StringTable table;
    for (const std::string& area : Content::List(folder, ".json"))
        AddFile(table, fmt::format("{}/{}.json", folder, area));
    return table;
}

} // namespace

std::vector<std::string> AvailableLocales() {
    std::vector<std::string> codes;
    for (const Languages language : EnumValues<Languages>())
        codes.push_back(EnumName(language));
    return codes;
}

bool HasLocale(std::string_view code) {
    return ParseEnum<Languages>(code).has_value();
}

std::optional<std::string> FindSupportedLocale(std::string_view cultureName) {
    // "fr-CA" and "FR_ca" both become "fr"; a name without a separator is taken whole.
    const std::string language = ToLower(cultureName.substr(0, cultureName.find_first_of("-_")));
    if (!HasLocale(language)) return std::nullopt;
    return language;
}

const std::string& SelectedLocale() {
    return state->selectedLocale;
}

void SetSelectedLocale(const std::string& code) {
    if (code == state->selectedLocale) return;
    // Stored before anyone is told, so that listeners who fetch texts already get the new
    // language.
    state->selectedLocale = code;
    Localization::LanguageChanged(ScriptOf(code));
    state->selectedLocaleChanged();
}

Event<>& OnSelectedLocaleChanged() {
    return state->selectedLocaleChanged;
}

std::shared_ptr<const StringTable> GetTable(const std::string& tableName) {
    return GetTable(tableName, SelectedLocale());
}

std::shared_ptr<const StringTable> GetTable(const std::string& tableName, const std::string& locale) {
    const std::string folder = fmt::format("texts/{}/{}", locale, tableName);
    // The first request creates an empty slot, which is filled through this reference. If reading
    // throws, the slot stays empty and the next request reads again.
    std::shared_ptr<const StringTable>& table = state->tablesByFolder[folder];
    if (!table) table = std::make_shared<StringTable>(ReadTable(folder));
    return table;
}

std::optional<std::string> FindTemplateText(std::string_view key) {
    for (const char* tableName : {StaticTextTableName, DynamicTextTableName}) {
        const auto table = GetTable(tableName);
        // An entry with an empty text counts as found here, whereas `Localize` treats it as a
        // miss.
        if (const auto entry = table->find(key); entry != table->end()) return entry->second;
    }
    return std::nullopt;
}

} // namespace StringTables

std::string Localize(std::string_view key, std::string_view defaultValue) {
    const std::shared_ptr<const StringTable> table = StringTables::GetTable(StringTables::DynamicTextTableName);
    const auto entry = table->find(key);
    if (entry != table->end() && !entry->second.empty()) return entry->second;
    const char* fault = entry == table->end() ? "does not exist" : "has no value";
    BetterDebug::LogError(
        fmt::format("[Localization] Key '{}' {} in table '{}'.", key, fault, StringTables::DynamicTextTableName));
    return std::string(defaultValue);
}

bool IsValidTextKey(std::string_view key) {
    const std::shared_ptr<const StringTable> table = StringTables::GetTable(StringTables::DynamicTextTableName);
    const auto entry = table->find(key);
    // The same test as in `Localize`; keep the two in step, since `LocalizeOrKey` relies on it to
    // avoid a logged miss.
    return entry != table->end() && !entry->second.empty();
}

std::string LocalizeOrKey(std::string_view key) {
    return IsValidTextKey(key) ? Localize(key) : std::string(key);
}

} // namespace foundation
