/*
 * Gives the info popup template one set of names for the texts, functions and screens of each kind
 * of card. The popup reads them as members of CardInfoFamily<Card>, so a name that the template
 * uses must exist in both specialisations or come from the CardFamily base, as kUpgradeReason
 * does. A further kind of card needs a specialisation of its own.
 */
#pragma once

#include "app/media/VideoManager.h"
#include "app/navigation/UIScreenName.h"
#include "data/AppData.h"
#include "data/cards/CardFamily.h"
#include "data/cards/rules/JokerUpgradeService.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "menu/cards/collection/deck/DeckManager.h"
#include "menu/cards/collection/popups/DisassembleAbilityPopUp.h"
#include "menu/cards/collection/popups/DisassembleTurretPopUp.h"

namespace menu {

/// What differs between the popups of turret cards and those of ability cards.
template <class Card>
struct CardInfoFamily;

template <>
struct CardInfoFamily<TurretItem> : CardFamily<TurretItem> {
    // Sent as the PopupName of an analytics event; its spelling differs from that of the screen
    // name.
    static constexpr const char* kAnalyticsName = "TurretInfoPopup";
    static constexpr const char* kMaxLevelMessage = "_MSG_TURRET_IS_ALREADY_MAX_LEVEL";
    static constexpr const char* kMinLevelMessage = "_MSG_THIS_TURRET_HAS_MINIMUM_LEVEL";
    // Shown together with the number of prints that are missing.
    static constexpr const char* kNoPrintsMessage = "_MSG_NOT_ENOUGH_BLUEPRINTS";
    static constexpr const char* kSharedPrintsNote = "_CARD_SPARE_BLUEPRINTS";
    static constexpr const char* kPrintName = "_TITLE_REWARD_BLUEPRINT";
    static constexpr RewardType kJokerPrintReward = RewardType::JokerBlueprint;

    // The popup calls this one, kUpgrade, kUnEquip and kCheckTransferPopUp without an object, so
    // their targets must stay static.
    static constexpr auto kVideo = &app::VideoManager::GetVideoClipByTurretType;
    static constexpr auto kUpgrade = &AppData::UpgradeTurretItem;
    static constexpr auto kUpgradeWithJokers = &JokerUpgradeService::TryCommitTurret;
    static constexpr auto kUnEquip = &AppData::UnEquipTurret;
    // A true result stops the popup from placing the card itself.
    static constexpr auto kCheckTransferPopUp = &AppData::CheckTurretTransferPopUp;
    // A pointer to a member function, unlike kUnEquip: it needs a DeckManager instance and is
    // called through std::invoke.
    static constexpr auto kSelectToPlace = &DeckManager::SelectTurretToPlace;
    using DisassemblePopUp = DisassembleTurretPopUp;
    // Must name the screen of the DisassemblePopUp type above, as the popup asks for both in one
    // call.
    static constexpr auto kDisassemblePopUp = app::UIScreenName::DisassembleTurretPopUp;
    // Turret prices are formatted from their text form and ability prices straight from the
    // number, so a change to one formatter does not reach both popups.
    static std::string FormatCoins(int coins) { return StringHelper::FormatLocalizeNumber(std::to_string(coins)); }
};

template <>
struct CardInfoFamily<AbilityItem> : CardFamily<AbilityItem> {
    static constexpr const char* kAnalyticsName = "AbilityInfoPopup";
    static constexpr const char* kMaxLevelMessage = "_MSG_ABILITY_IS_ALREADY_MAX_LEVEL";
    static constexpr const char* kMinLevelMessage = "_MSG_THIS_ABILITY_HAS_MINIMUM_LEVEL";
    static constexpr const char* kNoPrintsMessage = "_MSG_NOT_ENOUGH_GREENPRINTS";
    static constexpr const char* kSharedPrintsNote = "_CARD_SPARE_GREENPRINTS";
    static constexpr const char* kPrintName = "_TITLE_REWARD_GREENPRINT";
    static constexpr RewardType kJokerPrintReward = RewardType::JokerGreenprint;

    static constexpr auto kVideo = &app::VideoManager::GetVideoClipByAbilityType;
    static constexpr auto kUpgrade = &AppData::UpgradeAbilityItem;
    static constexpr auto kUpgradeWithJokers = &JokerUpgradeService::TryCommitAbility;
    static constexpr auto kUnEquip = &AppData::UnEquipAbility;
    static constexpr auto kCheckTransferPopUp = &AppData::CheckAbilityTransferPopUp;
    // Also a member function that needs the collection page's DeckManager.
    static constexpr auto kSelectToPlace = &DeckManager::SelectAbilityToPlace;
    using DisassemblePopUp = DisassembleAbilityPopUp;
    static constexpr auto kDisassemblePopUp = app::UIScreenName::DisassembleAbilityPopUp;
    static std::string FormatCoins(int coins) { return NumberUtils::FormatAmount(coins); }
};

} // namespace menu
