/*
 * Fills the announcement from the season's configuration and the end time in the service's
 * snapshot, then installs an exit action that records the announcement as seen. Without a service,
 * Show returns early and leaves the texts and the exit action untouched.
 */
#include "features/seasonpass/popups/SeasonPassStartPopup.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

using namespace SeasonPassUIUtility;

REGISTER_COMPONENT(SeasonPassStartPopup)

void SeasonPassStartPopup::Show(ScreenDataPtr) {
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    if (!service) return;
    const SeasonPassConfigSO& config = service->Config();
    seasonText->SetText(FormatText("_SEASON_NUMBER", config.seasonNumber));
    titleText->SetText(app::WithParam(Localize("_SEASON_BEGUN"), LocalizeOrKey(config.seasonTitle)));
    remainingTimeText->SetText(
        app::WithParam(Localize("_SEASON_REMAINING"), FormatRemaining(service->GetSnapshot().EndUtc)));
    detailsText->SetText(FormatText("_SEASON_DETAILS", config.maximumLevel));
    // Captures the service rather than the popup, so the action needs nothing from the popup's own
    // fields.
    onExitAsync = [service] { return service->MarkSeasonStartPopupSeenAsync(); };
}

} // namespace features
