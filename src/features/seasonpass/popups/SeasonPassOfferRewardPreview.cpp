/*
 * Shows one reward record as a small card, or hides the card when the resolver reports the reward
 * as not configured. The slot built from the record serves only for that lookup.
 */
#include "features/seasonpass/popups/SeasonPassOfferRewardPreview.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "features/seasonpass/views/SeasonPassRewardPresentationResolver.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

namespace {
// Lowest priority that earns the badge: 90 shows it, while 89 shows it only for a chest.
constexpr int kSpecialPriority = 90;
}

REGISTER_COMPONENT(SeasonPassOfferRewardPreview)

void SeasonPassOfferRewardPreview::Bind(const SeasonPassConfigSO& config, SeasonPassTrack track,
                                        const SeasonPassRewardRecord& record) {
    const SeasonPassRewardSlot slot{record.rewardId, record.amount};
    const SeasonPassRewardPresentation look = SeasonPassRewardPresentationResolver::Resolve(config, &slot, track);
    SetActive(look.IsConfigured);
    if (!look.IsConfigured) return;

    cardImage->SetColor(look.Color);
    rewardIcon->SetSprite(look.Icon);
    amountText->SetText("x" + SeasonPassUIUtility::FormatNumber(record.amount));
    // Dereferenced without a check, so a configured look must imply that the catalog holds this
    // id.
    const SeasonPassRewardDefinition& definition = *config.rewardCatalog.TryResolve(record.rewardId);
    specialBadge->SetActive(definition.IsChest() || definition.presentationPriority >= kSpecialPriority);
}

} // namespace features
