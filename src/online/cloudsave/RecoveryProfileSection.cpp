#include "online/cloudsave/RecoveryProfileSection.h"

#include "app/text/DynamicTexts.h"
#include "data/CurrentSave.h"
#include "data/save/CoverDebts.h"
#include "engine/ui/Text.h"
#include "foundation/math/Saturating.h"
#include "foundation/text/StringHelper.h"

#include <algorithm>
#include <climits>

namespace online {
REGISTER_COMPONENT(RecoveryProfileSection)

ProfileSummary ProfileSummary::Of(UserProfile profile, const UserAccount& account) {
    CoverDebts(profile, account);
    const ProgressionData progress = profile.progressionData ? *profile.progressionData : ProgressionData();
    return {.chapter = SaturatingAdd(progress.lastUnlockedChapter, 1),
            .epicChapter = SaturatingAdd(progress.lastUnlockedEpicChapter, 1),
            // What another player's account had paid for is no debt of this one.
            .coins = std::max<int64_t>(profile.earnedCoin + account.iapCoin - profile.spentCoin, 0),
            .gems = std::max<int64_t>(profile.earnedGem + account.iapGem - profile.spentGem, 0)};
}

void RecoveryProfileSection::Initialize(const ProfileSummary& summary) {
    const std::string chapter = summary.chapter < 1 ? Localize("ProfileTutorial") : std::to_string(summary.chapter);
    const auto coins = ClampToInt(summary.coins);
    chapterText->SetText(fmt::format("{} {}", Localize("ProfileChapter"), chapter));
    epicChapterText->SetText(fmt::format("{} {}", Localize("ProfileEpicChapter"), summary.epicChapter));
    goldText->SetText(StringHelper::FormatNumber(coins));
    shardText->SetText(std::to_string(summary.gems));
}

} // namespace online
