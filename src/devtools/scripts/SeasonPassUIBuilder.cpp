/*
 * Searches the season pass templates as plain text for the view tags and attributes listed in a
 * table. ValidateTemplates runs through the table, CollectIssues gathers what is wrong with each
 * entry, and HasAssignedReference judges a single attribute. The log is written after all the
 * entries have been checked, so one run reports everything it finds.
 */
#include "devtools/scripts/SeasonPassUIBuilder.h"

#include "devtools/Prelude.h"
#include "engine/assets/Content.h"
#include "engine/core/Strings.h"

namespace devtools {

namespace {

// One view to look for: its template below templates/, the name of its tag, and the attributes
// that must have a value, parted by single spaces.
struct Requirement {
    std::string_view file;
    std::string_view view;
    std::string_view fields;
};

// Neighbouring string literals are joined without a gap, so a list that goes on in the next line
// needs a space before its closing quote. Without it "levelText" and "progressText" would become
// one name. A file may appear more than once, with a different view each time.
constexpr Requirement RequiredReferences[] = {
    {"screens/SeasonPassMenu.xml", "SeasonPassScreen",
     "headerView rewardTrackView motionController artwork seasonNumberText seasonTitleText remainingTimeText levelText "
     "progressText progressSlider infoButton infoPanel infoCloseButton epicOfferView legendaryOfferView scrollRect "
     "rowTemplate extraRewardPanel backButton"},
    {"seasonpass/LevelRow.xml", "SeasonPassLevelRowView",
     "levelText canvasGroup reachedMarker progressLine progressLineFill progressBoundary levelMarker celebration "
     "currentStepMarker unlockNowButton"},
    {"seasonpass/_Lane.xml", "SeasonPassRewardSlotView",
     "cardImage rewardIcon rewardNameText amountText lockedOverlay claimBadge claimedBadge button"},
    {"screens/SeasonPassOfferPopup.xml", "SeasonPassOfferPopup",
     "popupCard popupBackground passEmblem epicBackground legendaryBackground epicEmblem legendaryEmblem titleText "
     "perkText originalPriceText priceText discountText purchaseButton rewardPreviews"},
    {"seasonpass/_Preview.xml", "SeasonPassOfferRewardPreview", "cardImage rewardIcon amountText specialBadge"},
    {"screens/SeasonPassMenu.xml", "SeasonPassExtraRewardPanelView",
     "descriptionText chestImage chestButton claimBadge claimCountText earnedText"},
    {"seasonpass/LevelRow.xml", "SeasonPassLevelCelebrationView", "canvasGroup sparks"},
    {"seasonpass/Widget.xml", "SeasonPassMainMenuWidget",
     "root openButton seasonText progressGroup progressSlider progressText levelText scoreGainText claimPlaque "
     "claimCountText badge animatedPassIcon claimGlow"},
    {"seasonpass/_Offer.xml", "SeasonPassPaidTrackOfferView",
     "purchaseButton originalPriceText priceText discountText"},
    {"screens/SeasonPassStartPopup.xml", "SeasonPassStartPopup",
     "popupCard seasonText titleText remainingTimeText detailsText"},
    {"screens/SeasonPassEndPopup.xml", "SeasonPassEndPopup", "popupCard summaryText"},
    {"screens/SeasonPassStepUpPopup.xml", "SeasonPassStepUpPopup",
     "popupCard levelText descriptionText gemCostText confirmButton"},
};

void CollectIssues(const Requirement& required, std::vector<std::string>& issues) {
    const std::string path = fmt::format("templates/{}", required.file);
    const std::optional<std::string> text = Content::Read(path);
    // Without the text there is nothing more to check, so a missing file yields one issue for each
    // entry that names it. SeasonPassMenu.xml has two entries and would be reported twice.
    if (!text) return issues.push_back("Missing template: " + path);
    // A missing tag does not end the check; the fields are still looked up, and each can add an
    // issue of its own.
    if (!Contains(*text, fmt::format("<{}", required.view)))
        issues.push_back(fmt::format("{} contains a missing script reference.", required.file));
    for (const std::string_view field : Split(required.fields, " ")) {
        if (!SeasonPassUIBuilder::HasAssignedReference(*text, field))
            issues.push_back(fmt::format("{}: '{}' is missing or unassigned.", required.file, field));
    }
}

} // namespace

// True if the attribute is there and its value is not empty. For the field "root" it looks for a
// space followed by root=" and then at the next character: root="Panel" passes, while root=""
// fails because a closing quote follows at once. The space in front keeps the name from matching
// the end of a longer one.
bool SeasonPassUIBuilder::HasAssignedReference(std::string_view templateText, std::string_view field) {
    const std::string opening = fmt::format(" {}=\"", field);
    const size_t start = templateText.find(opening);
    return start != std::string_view::npos && !templateText.substr(start + opening.size()).starts_with('"');
}

// Success is a single info line. Otherwise each issue becomes an error of its own, and a last
// error gives their number.
void SeasonPassUIBuilder::ValidateTemplates() {
    std::vector<std::string> issues;
    for (const Requirement& required : RequiredReferences)
        CollectIssues(required, issues);
    if (issues.empty()) return Log::Info("[Season Pass] UI validation passed. No assets were modified.");

    for (const std::string& issue : issues)
        Log::Error("[Season Pass] " + issue);
    Log::Error(
        fmt::format("[Season Pass] UI validation failed with {} issue(s). No assets were modified.", issues.size()));
}

} // namespace devtools
