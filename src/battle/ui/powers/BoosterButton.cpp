#include "battle/ui/powers/BoosterButton.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/text/DynamicTexts.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/enemies/units/EnemyManager.h"
#include "battle/flow/savedrun/BattleBilling.h"
#include "battle/ui/powers/AbilityUI.h"
#include "battle/ui/powers/BoosterUI.h"
#include "battle/ui/screen/SideUI.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/battle/BattleResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"

namespace battle {
namespace {

void OfferGems() {
    const Ref<GameManager> game = GameManager::Instance();
    if (game->GameState() != GameState::SuggestCard) game->SetState(GameState::Pause);
    GameUI::Instance()->ShowMiniShop([game] {
        // The player may have gone on before the store answered.
        if (game && game->GameState() == GameState::Pause) game->SetState(GameState::Play);
    });
}

} // namespace

REGISTER_COMPONENT(BoosterButton)

void BoosterButton::InitView() {
    selectButton->onClick.Unsubscribe(this);
    selectButton->onClick.Subscribe(this, &BoosterButton::OnButtonClicked);
}

void BoosterButton::UpdateView(data::BoosterType type) {
    boosterType = type;
    const BoosterData* definition = AppData::Instance()->GetBoosterDataByType(type);
    if (!definition) return;
    iconImage->SetSprite(definition->sprite);
    titleText->SetKey(definition->title);
    descriptionText->SetText(definition->DescriptionText());
}

void BoosterButton::UpdateCost() {
    const std::string cost = NumberUtils::FormatAmount(BoosterUI::CalculateBoosterCost(boosterType));
    costText->SetText(cost);
    selectButton->SetMeaning(cost);
}

void BoosterButton::OnButtonClicked() {
    if (boosterType == BoosterType::Chicken && EnemyManager::Instance()->IsFieldEmpty())
        return app::ShowToast(Localize("_MSG_NO_ENEMIES"), Color::Red());
    const int cost = BoosterUI::CalculateBoosterCost(boosterType);
    if (Hub().GetCurrencyBalance(CurrencyType::Gem) < cost) return OfferGems();
    Buy(cost);
    GameManager::Instance()->SelectBooster(boosterType);
    UpdateCost();
    SideUI::Instance()->GetAbilityUI()->BoosterButtonCooldownActivate();
    BoosterUI::LeaveBoosterMode();
}

void BoosterButton::Buy(int cost) {
    BattleBilling::Pay(cost, CurrencyType::Gem, SinkSourceReason::Booster);
    ++GameManager::Instance()->BoosterUsageCount[boosterType];
    BetterDebug::Log("Purchased");
    analytics::AnalyticManager::LogEvent(analytics::EventTypes::BoosterUsed,
                                         {{"BoosterType", std::string(EnumName(boosterType))}});
    Hub().SaveProfile();
    GameUI::Instance()->UpdateHeaderCurrency();
}

} // namespace battle
