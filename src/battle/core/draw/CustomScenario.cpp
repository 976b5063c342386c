#include "battle/core/draw/CustomScenario.h"

#include "battle/core/manager/GameManager.h"

namespace battle {

namespace {

const std::vector<CardKeys> TutorialSuggestionHands{
    {"Mortar", "Garrison", "Vulcan"},   {"Vulcan", "Mortar", "Straight"},
    {"Cannon", "Vulcan", "Garrison"},   {"Mortar", "Straight", "ExtraField"},
    {"Garrison", "Vulcan", "Straight"}, {"Cannon", "Straight", "UpgradeTurret Vulcan"}};

} // namespace

REGISTER_COMPONENT(CustomScenario)

void CustomScenario::OnEnabled() {
    drawCardSystem->OnSuggestedCard.Subscribe(this, &CustomScenario::OnDrawn);
}

void CustomScenario::OnDisabled() {
    if (drawCardSystem) drawCardSystem->OnSuggestedCard.Unsubscribe(this);
}

void CustomScenario::OnDrawn(CardKeys& cards) {
    // TODO(tutorial): without a TutorialController, log "TutorialController is null!" and leave the cards as they are
    const int offer = GameManager::Instance()->totalCardSuggestCount - 1;
    if (offer >= 0 && offer < std::ssize(TutorialSuggestionHands)) cards = TutorialSuggestionHands[offer];
}

} // namespace battle
