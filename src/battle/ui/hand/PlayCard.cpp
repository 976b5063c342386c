/*
 * Turns a chosen card into its effect on the battle by switching on its item type. Cards that put
 * something on the board first move the UI into a placement state, then have the game manager
 * create the item, whose handle goes back to the caller. The other cards open a mode or act at
 * once, and give back an empty handle.
 */
#include "battle/ui/hand/PlayCard.h"

#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/GameUI.h"
#include "battle/board/LevelManager.h"
#include "battle/ground/placing/DeckItem.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/turrets/items/StartingSpots.h"
#include "battle/turrets/towers/TurretManager.h"
#include "data/design/cards/ItemDefinitions.h"

namespace battle {

namespace {

// Stops at the first selected ability of this type. Without a match nothing happens.
void UpgradeAbility(AbilityType type) {
    for (const Ref<BaseAbility>& ability : GameManager::Instance()->SelectedAbilities()) {
        if (ability->AbilityType() == type) return ability->DoUpgrade();
    }
}

// A turret type other than None takes precedence, so the ability type counts only for cards that
// name no turret.
void PlayUpgrade(const UpgradeItemData& upgrade) {
    if (upgrade.turretType != TurretType::None) {
        TurretManager::Instance()->UpgradeTurrets(upgrade.turretType);
    } else {
        UpgradeAbility(upgrade.abilityType);
    }
    const Ref<GameManager> game = GameManager::Instance();
    game->ChangeUIState(GameUIState::GamePlayState);
    game->DoneSuggestCard();
    // While another card waits in the queue, the hand is not forced down.
    if (!game->HasCardInQueue()) GameUI::Instance()->ForceHideDeckUI();
}

Ref<DeckItem> PlayTower(const BaseItemData& card, Vec3 position) {
    // A card of another class gives an empty handle here, before the UI state has been touched.
    const auto* tower = dynamic_cast<const TurretItemData*>(&card);
    if (!tower) return {};
    const Ref<GameManager> game = GameManager::Instance();
    game->ChangeUIState(tower->isRotatable ? GameUIState::RotatablePlacementState : GameUIState::PlacementState);
    return game->CreateDeckItem(card.GetTemplate(), position);
}

} // namespace

Ref<DeckItem> PlayCard(const BaseItemData& card, Vec3 position) {
    using enum DeckItemType;
    const DeckItemType type = card.itemType;
    if (type == Turret || type == Road || type == Spike) app::PlaySfx(EClipType::SelectItem);

    const Ref<GameManager> game = GameManager::Instance();
    switch (type) {
    case Turret:
        return PlayTower(card, position);
    case Road:
        game->ChangeUIState(GameUIState::RotatablePlacementState);
        return game->CreateRoadItem(card.GetTemplate(), position);
    case ExtraField:
        game->ChangeUIState(GameUIState::PlacementState);
        return game->CreateExtraItems(card.GetTemplate(), position);
    case Spike:
        game->ChangeUIState(GameUIState::PlacementState);
        return game->CreateSpike(card.GetTemplate(), position);
    case ExtraRange:
        game->ChangeUIState(GameUIState::PlacementState);
        return game->CreateExtraRange(card.GetTemplate(), position);
    case Switch:
        game->ChangeUIState(GameUIState::PlacementSwap);
        game->SwapDeckItem();
        break;
    case Move:
        game->ChangeUIState(GameUIState::PlacementState);
        game->SetState(GameState::Move);
        LevelManager::Instance()->ShowPlacementGuides(TowerCells());
        break;
    case Upgrade:
        // Unlike the pointer cast in PlayTower, a cast to a reference throws std::bad_cast on a
        // mismatch, so the type Upgrade must come with an UpgradeItemData.
        PlayUpgrade(dynamic_cast<const UpgradeItemData&>(card));
        break;
    case None:
        break;
    }
    return {};
}

} // namespace battle
