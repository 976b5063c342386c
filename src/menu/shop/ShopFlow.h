#pragma once

#include "data/design/shop/ShopSection.h"
#include "data/enums/CurrencyType.h"
#include "data/enums/MenuTypes.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

/// Steps that many of the shop's cards share. None of them needs the card to outlive the call.
namespace menu::ShopFlow {

/// Runs the action once the game is in front again, as it may not be after an ad or a store dialog.
void WhenInFocus(std::function<void()> action);
/// `grant` runs only if the ad was completed, with the game in front.
void WatchAd(const std::string& placement, std::function<void()> grant);
/// A step that throws is logged as "<failure>: <reason>", and goes no further.
void Attempt(std::string_view failure, const std::function<void()>& step);
void LogItemClicked(const SectionItem& item);
void ShowMessage(SystemMessagePopupType type);
void RefreshTabBadges();

} // namespace menu::ShopFlow
