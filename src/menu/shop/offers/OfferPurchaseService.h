#pragma once

#include "data/design/shop/ShopSection.h"
#include "data/rewards/RewardItemDTO.h"
#include "foundation/Prelude.h"

/// Sells offer packs and the shop's chapter packs. The goods are granted and saved inside the store's answer, whether
/// or not the menu still exists; showing them comes after.
namespace menu::OfferPurchaseService {

/// May be empty.
using Callback = std::function<void()>;

void PurchaseOfferPack(const std::string& sku, bool closePopupsOnSuccess, Callback onSuccess = {},
                       Callback onFail = {});
void PurchaseSectionItem(const SectionItem& item, Callback onSuccess = {}, Callback onFail = {});

ChestRewardDTO GrantRewards(const std::vector<Reward>& rewards, const std::string& sku, bool markPurchased);
void PresentRewards(ChestRewardDTO presentation);
void RefreshOfferViews();
bool IsPurchased(const std::string& sku);
void MarkPurchased(const std::string& sku);
void FailPurchase(const Callback& onFail);
void ShowProductUnavailable();

} // namespace menu::OfferPurchaseService
