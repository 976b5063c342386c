/*
 * Turns cards into the view data, pictures and labels that the lists and popups share. Templates
 * cover what is the same for turrets and abilities, while overloads on the type enum pick the
 * differing design data.
 */
#include "menu/cards/collection/views/CardDisplay.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "foundation/text/NumberUtils.h"
#include "menu/cards/NextLevel.h"

namespace menu {

template <class Card>
std::vector<ViewDataOf<Card>> MakeViewDataList(const Cards<Card>& cards) {
    std::vector<ViewDataOf<Card>> views;
    for (const CardPtr<Card>& card : cards) {
        ViewDataOf<Card> view = MakeViewData(card);
        // Cards that cannot be drawn completely are left out, so an index into the result need not
        // match one into the input.
        if (view.ClassIcon && AppData::Instance()->GetRarityDataByType(card->rarityType))
            views.push_back(std::move(view));
    }
    return views;
}

template <class Card>
bool HasPrintsForNextLevel(const Card& card) {
    // The existence check comes first, so a card at its top level gives false without its prints
    // being compared.
    const NextLevel next = NextLevel::Of(card);
    return next.exists && next.EnoughPrints();
}

Sprite PrintPictureOf(TurretType type) {
    const auto definition = AppData::Instance()->GetTurretItemDataByType(type);
    return definition ? definition->blueprintSprite : Sprite();
}

Sprite PrintPictureOf(AbilityType type) {
    const AbilityData* definition = AppData::Instance()->GetAbilityDataByType(type);
    return definition ? definition->greenBlueprintSprite : Sprite();
}

std::string CardLevelLabel(int level) {
    return Localize("TowerLevel") + " " + std::to_string(level + 1);
}

std::string StockLabel(int64_t count) {
    // A double holds whole numbers exactly up to 2^53, so counts below that lose nothing in the
    // cast.
    return "x" + NumberUtils::FormatAmount(static_cast<double>(count));
}

// The template bodies live here, so another card type would need its own instantiation lines.
template std::vector<UnlockedTowerViewData> MakeViewDataList(const Cards<TurretItem>&);
template std::vector<UnlockedSkillViewData> MakeViewDataList(const Cards<AbilityItem>&);
template bool HasPrintsForNextLevel(const TurretItem&);
template bool HasPrintsForNextLevel(const AbilityItem&);

} // namespace menu
