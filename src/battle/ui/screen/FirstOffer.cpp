#include "battle/ui/screen/FirstOffer.h"

#include "battle/core/manager/GameManager.h"
#include "monetization/analytics/AnalyticManager.h"

namespace battle {

void LogFirstOfferEvent(const std::string& eventName) {
    const Ref<GameManager> game = GameManager::Instance();
    if (game->IsTutorial() || game->GameState() != GameState::SuggestCard || game->totalCardSuggestCount != 1) return;
    monetization::AnalyticManager::LogEvent(eventName);
}

} // namespace battle
