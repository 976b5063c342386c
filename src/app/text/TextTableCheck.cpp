/*
 * Checks the text tables and reports faults through `Content::ReportProblem`. `CheckTextTables`
 * first compares the available locales with the offered languages; then, for the dynamic and the
 * static table, it looks for keys defined twice in the default locale and compares each available
 * locale with that one.
 */
#include "app/text/TextTableCheck.h"

#include "app/text/TextProLocalizationSettings.h"
#include "data/design/FindBy.h"
#include "engine/assets/Content.h"
#include "foundation/text/StringTables.h"

#include <regex>
#include <set>

namespace app {
namespace {

using StringTables::kDefaultLocale;

/// "$", "$1", "#1" and "{name}". A colour such as "<color=#65d92b>" is no mark.
std::set<std::string> PlaceholdersOf(const std::string& text) {
    // A "#" mark is one digit not followed by five hex digits: in "#65d92b" the "6" is followed by
    // "5d92b" and is rejected, while the one in "#1 of" passes.
    static const std::regex mark(R"(\$\d*|#\d(?![0-9a-fA-F]{5})|\{\w+\})");
    // A set ignores order and repetition, so a translation may move its marks: "$1 of $2" agrees
    // with "$2: $1".
    return {std::sregex_token_iterator(text.begin(), text.end(), mark), std::sregex_token_iterator()};
}

std::string FolderOf(const std::string& tableName, const std::string& locale) {
    return fmt::format("texts/{}/{}", locale, tableName);
}

void CheckLanguage(const std::string& tableName, const std::string& locale) {
    const auto english = StringTables::GetTable(tableName, kDefaultLocale);
    const auto translated = StringTables::GetTable(tableName, locale);
    const auto report = [&](const std::string& key, const char* fault) {
        Content::ReportProblem(FolderOf(tableName, locale), 0, fmt::format("'{}' {}", key, fault));
    };
    for (const auto& [key, text] : *english) {
        const auto entry = translated->find(key);
        // A missing or empty text is reported once, without comparing placeholders as well.
        if (entry == translated->end() || entry->second.empty())
            report(key, "has no text");
        else if (PlaceholdersOf(entry->second) != PlaceholdersOf(text))
            report(key, "has other placeholders than in English");
    }
    for (const auto& [key, text] : *translated) {
        if (!english->contains(key)) report(key, "has no English text");
    }
}

void CheckKeysAreUnique(const std::string& tableName) {
    const std::string folder = FolderOf(tableName, kDefaultLocale);
    std::map<std::string, std::string> areaOfKey;
    for (const std::string& area : Content::List(folder, ".json")) {
        const std::string path = fmt::format("{}/{}.json", folder, area);
        const Json texts = Content::ReadJson(path);
        for (const std::string& key : texts.Keys()) {
            // `emplace` keeps the first area, so a key in areas A, B and C is reported for B and
            // for C, both naming A.
            const auto [first, isNew] = areaOfKey.emplace(key, area);
            if (isNew) continue;
            Content::ReportProblem(path, texts[key].Line(), fmt::format("'{}' is also in {}.json", key, first->second));
        }
    }
}

/// The player is offered no other languages.
void CheckIsOffered(const std::string& locale) {
    if (!FindBy(TextProLocalizationSettings::Instance().languagesNameData, &LocaleOverrideData::localeId, locale))
        Content::ReportProblem("design/TextProLocalizationSettings.json", 0,
                               fmt::format("languagesNameData lacks '{}'", locale));
}

} // namespace

int CheckTextTables() {
    for (const std::string& locale : StringTables::AvailableLocales())
        CheckIsOffered(locale);
    int keys = 0;
    for (const char* tableName : {StringTables::DynamicTextTableName, StringTables::StaticTextTableName}) {
        CheckKeysAreUnique(tableName);
        for (const std::string& locale : StringTables::AvailableLocales())
            CheckLanguage(tableName, locale);
        // Counts the default locale alone, so translations do not add to the total; a key in both
        // tables counts twice.
        keys += int(StringTables::GetTable(tableName, kDefaultLocale)->size());
    }
    return keys;
}

} // namespace app
