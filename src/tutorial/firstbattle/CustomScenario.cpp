/*
 * Puts fixed hands in place of the battle's first six card offers while the tutorial runs. The
 * draw system's event passes its cards by reference, so the handler changes the offer by
 * overwriting them.
 */
#include "tutorial/firstbattle/CustomScenario.h"

#include "battle/GameManager.h"
#include "foundation/logging/BetterDebug.h"
#include "tutorial/firstbattle/TutorialController.h"

namespace tutorial {

namespace {

const std::vector<battle::CardKeys> TutorialSuggestionHands{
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

void CustomScenario::OnDrawn(battle::CardKeys& cards) {
    if (!TutorialController::Running()) return BetterDebug::Log("TutorialController is null!");
    // The count starts at 1, the table at 0. Count 1 takes the first hand and count 6 the last;
    // with 0 or 7 the cards stay as they came.
    const int offer = battle::GameManager::Instance()->totalCardSuggestCount - 1;
    if (offer >= 0 && offer < std::ssize(TutorialSuggestionHands)) cards = TutorialSuggestionHands[offer];
}

} // namespace tutorial
