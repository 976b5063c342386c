#pragma once

#include "foundation/Prelude.h"

namespace foundation {

ENUM(Languages, en = 0, fr = 1, de = 2, ru = 3, fa = 4)

/// The texts of one table in one language, by key.
using StringTable = std::map<std::string, std::string, std::less<>>;

/// The string tables, the list of locales and the selected one. A table is all the files of
/// content/texts/<language>/<table>/ together.
namespace StringTables {

inline constexpr const char* StaticTextTableName = "StaticText";
inline constexpr const char* DynamicTextTableName = "DynamicText";
inline constexpr const char* kDefaultLocale = "en";

std::vector<std::string> AvailableLocales();
bool HasLocale(std::string_view code);
/// The locale for a culture name such as "fr-CA"; nothing when the game does not speak its language.
std::optional<std::string> FindSupportedLocale(std::string_view cultureName);

const std::string& SelectedLocale();
void SetSelectedLocale(const std::string& code);
Event<>& OnSelectedLocaleChanged();

/// A table of the selected locale. Each is read once a run.
std::shared_ptr<const StringTable> GetTable(const std::string& tableName);
std::shared_ptr<const StringTable> GetTable(const std::string& tableName, const std::string& locale);

/// What a template's `text="@KEY"` shows: the static text of that key, or else the dynamic one.
std::optional<std::string> FindTemplateText(std::string_view key);

} // namespace StringTables

/// The text of a key in the player's language, with its marks unfilled. A miss is logged and gives the default.
/// It needs no scene, so plain rules may call it too.
std::string Localize(std::string_view key, std::string_view defaultValue = {});
/// Whether `Localize` has a text for the key; this never logs.
bool IsValidTextKey(std::string_view key);
/// The key stands for itself when it has no text.
std::string LocalizeOrKey(std::string_view key);

} // namespace foundation
