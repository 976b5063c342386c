#include "features/seasonpass/popups/SeasonPassEndPopup.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "features/seasonpass/service/SeasonPassService.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"
#include "menu/MainSceneHandler.h"

namespace features {

using namespace SeasonPassUIUtility;

REGISTER_COMPONENT(SeasonPassEndPopup)

void SeasonPassEndPopup::Show(ScreenDataPtr) {
    const Ref<SeasonPassService> service = SeasonPassService::Current();
    if (!service) return;
    std::string lines;
    for (const auto& record : SortSummary(service->Config(), service->GetSnapshot().PendingSeasonEndSummary)) {
        if (!lines.empty()) lines += '\n';
        lines += fmt::format("{}   x{}", GetRewardName(record.rewardId), FormatNumber(record.amount));
    }
    summaryText->SetText(lines.empty() ? Localize("_SEASON_ALL_CLAIMED") : lines);
    onExitAsync = [service] { return service->AcknowledgeSeasonEndSummaryAsync(); };
    menu::MainSceneHandler::RefreshHoldings(); // What it lists has been paid.
}

} // namespace features
