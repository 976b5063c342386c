#pragma once

#include "data/design/shop/ShopSection.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

/// Sells offer packs and the shop's chapter packs, and shows what was bought.
namespace menu::OfferPurchaseService {

/// May be empty.
using Callback = std::function<void()>;

void PurchaseOfferPack(const std::string& sku, bool closePopupsOnSuccess, Callback onSuccess = {},
                       Callback onFail = {});
void PurchaseSectionItem(const SectionItem& item, Callback onSuccess = {}, Callback onFail = {});

void PresentRewards(ChestRewardDTO presentation);
void RefreshOfferViews();
bool IsPurchased(const std::string& sku);
void FailPurchase(const Callback& onFail);
void ShowProductUnavailable();

} // namespace menu::OfferPurchaseService
