#include "battle/ui/screen/FirstOffer.h"

#include "analytics/AnalyticManager.h"
#include "battle/GameManager.h"

namespace battle {

void LogFirstOfferEvent(const std::string& eventName) {
    const Ref<GameManager> game = GameManager::Instance();
    if (game->IsTutorial() || game->GameState() != GameState::SuggestCard || game->totalCardSuggestCount != 1) return;
    analytics::AnalyticManager::LogEvent(eventName);
}

} // namespace battle
