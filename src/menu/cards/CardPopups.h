#pragma once

#include "app/navigation/UIScreenName.h"
#include "data/cards/views/CardViewData.h"
#include "data/enums/RewardType.h"

namespace menu {

// Where a tap on a card leads.

app::UIScreenName CurrentMenuName();

/// Opens the card's info popup. `locked` is for a type that the player does not own.
void OpenCardInfo(const TurretItemPtr& card, bool locked);
void OpenCardInfo(const AbilityItemPtr& card, bool locked);

/// Hands a card that was tapped on a merge screen to that screen.
void OfferToMerge(Ref<SceneObject> cardObject, const UnlockedTowerViewData& viewData);
void OfferToMerge(Ref<SceneObject> cardObject, const UnlockedSkillViewData& viewData);

/// A green toast.
void ShowSuccessToast(std::string_view key);

/// The bubble that explains a stock of that kind, over its view.
void ShowStockInfo(RewardType type, const Component& view);

} // namespace menu
