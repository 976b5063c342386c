#include "battle/flow/waves/ExperienceBar.h"

#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/cards/DrawCardSystem.h"
#include "data/AppData.h"

namespace battle {

REGISTER_COMPONENT(ExperienceBar)

void ExperienceBar::CalculateXp(const std::vector<WaveData>& waves) {
    if (totalSuggestCard == 0) totalSuggestCard = DrawCardSystem::Instance()->CardSuggestions();
    const CardCurveConfig& curve = *AppData::Instance()->cardCurveConfig;
    const bool isLinear = curve.isLinear || GameManager::Instance()->IsTutorial();
    plan = isLinear ? ExperiencePlan::ApplyLinearXP(waves, totalSuggestCard)
                    : ExperiencePlan::ApplyCurveXp(waves, totalSuggestCard, curve);
    indexOfSuggestCard.SetValue(1);
}

void ExperienceBar::OnGainXP(float xpToGain) {
    earnedXp += xpToGain;
    GameUI::Instance()->UpdateXpSlider(Fill());
    if (IsFull()) StartRoutine(OnIncreaseScore());
}

Task<> ExperienceBar::OnIncreaseScore() {
    constexpr double kSecondsBetweenSuggestions = 0.1;
    while (IsFull()) {
        earnedXp = std::max(0.0f, earnedXp - plan.totalScoreToSuggest);
        indexOfSuggestCard.SetValue(indexOfSuggestCard.Value() + 1);
        GameUI::Instance()->SetXpSllider(Fill());
        GameManager::Instance()->SuggestCards();
        if (IsFull()) co_await Seconds(kSecondsBetweenSuggestions);
    }
}

} // namespace battle
