/*
 * Reads the season's level table from CSV text and checks it against the config. Lines become
 * cells, cells become level rows, and the rows go through GetValidationErrorsFor. Reading does not
 * stop at bad input: it yields values that the validation reports, so one run lists all problems
 * found.
 */
#include "data/design/rewards/SeasonPassSheet.h"

#include "engine/core/Strings.h"

#include <algorithm>

namespace data {

namespace {

using Cells = std::vector<std::string>;

constexpr size_t kLevelColumn = 0;
// A reward takes two columns, its id and then its amount, which is why the tracks are two apart
// and the table ends after column 6.
constexpr size_t kFreeColumn = 1;
constexpr size_t kEpicColumn = 3;
constexpr size_t kLegendaryColumn = 5;
constexpr size_t kColumnCount = 7;

// A comma inside quotes belongs to the cell, and the quotes are dropped: 1,"a,b",5 gives 1, then
// a,b, then 5, followed by four empty cells.
Cells SplitCells(std::string_view line) {
    Cells cells(1);
    bool isQuoted = false;
    for (const char letter : line) {
        if (letter == '"')
            isQuoted = !isQuoted;
        else if (letter == ',' && !isQuoted)
            cells.emplace_back();
        else
            cells.back() += letter;
    }
    // Short rows are filled up, and whatever stands to the right of the table is a note.
    cells.resize(kColumnCount);
    return cells;
}

bool IsBlank(const std::string& cell) {
    return Trim(cell).empty();
}

/// What is no whole number reads as 0, which the validation refuses.
int ReadNumber(const std::string& cell) {
    const int64_t number = ParseInteger(cell).value_or(0);
    // A number too large for int, such as 3000000000, becomes 0 instead of being cut down to some
    // plausible value.
    return std::in_range<int>(number) ? static_cast<int>(number) : 0;
}

std::optional<SeasonPassRewardSlot> ReadSlot(const Cells& cells, size_t column) {
    // The id decides: an amount beside a blank id is ignored, and the validation reports the
    // reward as missing.
    if (IsBlank(cells[column])) return std::nullopt;
    return SeasonPassRewardSlot{SeasonPassRewardRecord::NormalizeId(cells[column]), ReadNumber(cells[column + 1])};
}

} // namespace

SeasonPassSheet SeasonPassSheet::Read(std::string_view csv, const SeasonPassConfigSO& config) {
    SeasonPassSheet sheet;
    const std::vector<std::string_view> lines = Split(csv, "\r\n");
    // Starts at 1 because the first line holds the headings.
    for (size_t i = 1; i < lines.size(); ++i) {
        const Cells cells = SplitCells(lines[i]);
        // Blank lines must not become rows, or they would upset the expected row count and level
        // order.
        if (std::ranges::all_of(cells, IsBlank)) continue;
        sheet.levels.push_back({ReadNumber(cells[kLevelColumn]), ReadSlot(cells, kFreeColumn),
                                ReadSlot(cells, kEpicColumn), ReadSlot(cells, kLegendaryColumn)});
    }
    sheet.errors = config.GetValidationErrorsFor(sheet.levels);
    return sheet;
}

} // namespace data
