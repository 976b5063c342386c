/*
 * Replaces the season's levels in the design file with those from a CSV export. The design is held
 * twice: as raw JSON, in which only "levels" is exchanged so that the rest is kept, and as a
 * decoded config, which names the sheet and is used to read it. If anything is found wrong, the
 * file is left alone and "imported" is 0.
 */
#include "data/design/rewards/SeasonPassSheet.h"
#include "engine/assets/Content.h"
#include "playtest/Playtest.h"

#include <fstream>

namespace playtest {

namespace {

using namespace engine;
using data::SeasonPassConfigSO;

constexpr const char* kDesignFile = "design/rewards/SeasonPass.json";

/// The name under which a spreadsheet's one sheet is downloaded.
std::string ExportName(const SeasonPassConfigSO& config) {
    // Only the last extension is dropped: "Season.xlsx" with the sheet "Rewards" gives "Season -
    // Rewards.csv".
    const std::string stem = std::filesystem::path(config.googleSheetFileName).stem().string();
    return fmt::format("{} - {}.csv", stem, config.rewardsSheetName);
}

std::string ReadExport(const std::string& path, const SeasonPassConfigSO& config) {
    std::ifstream file(path);
    if (file) return {std::istreambuf_iterator<char>(file), {}};
    const std::string& source = config.googleSheetUrl.empty() ? config.googleSheetFileName : config.googleSheetUrl;
    throw std::runtime_error(
        fmt::format("cannot read '{}': export the sheet '{}' of {} as CSV", path, config.rewardsSheetName, source));
}

void WriteDesign(const Json& design) {
    std::ofstream file(Content::Folder() / kDesignFile);
    // The flush has to come before the test, as a failed write could otherwise stay unnoticed in
    // the buffer until the file closes. A file that did not open fails the same test.
    file << design.Dump(true) << '\n' << std::flush;
    if (!file) throw std::runtime_error(fmt::format("cannot write {}", kDesignFile));
}

Json ImportSeason(support::Harness&, const Arguments& arguments) {
    Json design = Content::ReadJson(kDesignFile);
    SeasonPassConfigSO config;
    ContentReader reader(kDesignFile);
    Codec<SeasonPassConfigSO>::Read(config, design, reader);

    // Without an argument the export is looked for in the working directory, under its download
    // name.
    const std::string path = arguments.names.empty() ? ExportName(config) : arguments.names.front();
    const auto sheet = data::SeasonPassSheet::Read(ReadExport(path, config), config);
    for (const std::string& error : sheet.errors)
        Log::Error(fmt::format("{}: {}", path, error));

    // Problems reported to Content count as much as the sheet's own errors, so a faulty design
    // also prevents the import.
    const bool isValid = sheet.errors.empty() && Content::Problems().empty();
    if (isValid) {
        design.Set("levels", ToJson(sheet.levels));
        WriteDesign(design);
    }
    Json report;
    report.Set("imported", isValid ? int(sheet.levels.size()) : 0);
    return report;
}

const Command
    kImportSeason({"import-season",
                   "Replaces the season's level table with a CSV export of the designers' sheet, if it is valid",
                   {},
                   {},
                   ImportSeason,
                   "The CSV export"});

} // namespace

} // namespace playtest
