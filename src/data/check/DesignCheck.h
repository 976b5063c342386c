#pragma once

#include <string>
#include <vector>

namespace data {

struct DesignData;
struct QuestLists;

struct DesignProblem {
    /// Under content/design, without the extension.
    std::string file;
    std::string message;
};

using DesignProblems = std::vector<DesignProblem>;

/// Where the tables break what the game assumes of them: a missing row, a wave that cannot spawn, an unknown text key.
DesignProblems FindDesignProblems(const DesignData& design);

// Its parts.
void CheckChapters(const DesignData& design, DesignProblems& problems);
void CheckTextKeys(const DesignData& design, DesignProblems& problems);
/// A quest whose key nothing is counted under would stay at 0 for good.
void CheckQuests(const QuestLists& quests, DesignProblems& problems);

} // namespace data
