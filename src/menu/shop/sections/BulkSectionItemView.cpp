#include "menu/shop/sections/BulkSectionItemView.h"

#include "app/AppUI.h"
#include "app/rewards/ChestIconView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "engine/core/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "menu/shop/ShopCatalogue.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/chests/ChestGachaInfo.h"

namespace menu {

REGISTER_COMPONENT(BulkSectionItemView)

namespace {

constexpr size_t kSinglePrice = 0;
constexpr size_t kBulkPrice = 1;

void ShowOption(const Price& price, int count, Text& label, Text& cost, Image& icon) {
    label.SetText(ReplaceAll(Localize(Messages::OpenAmount), "1#", NumberUtils::FormatAmount(count)));
    cost.SetText(NumberUtils::FormatAmount(price.cost));
    icon.SetSprite(ShopCatalogue::PriceIcon(price.priceType));
}

} // namespace

void BulkSectionItemView::InitView() {
    Hide();
    infoButton->onClick.Subscribe(this, &BulkSectionItemView::OnInfoButtonClicked);
    buyOnceButton->onClick.Subscribe(this, [this] { Start(Buy(kSinglePrice, 1)); });
    buyTenTimesButton->onClick.Subscribe(this, [this] { Start(Buy(kBulkPrice, kBulkCount)); });
}

bool BulkSectionItemView::HasPrices(std::string_view logTag) const {
    if (sectionItem->prices.size() > kBulkPrice) return true;
    BetterDebug::LogError(fmt::format("{} Missing price index {}.", logTag, sectionItem->prices.size()));
    return false;
}

void BulkSectionItemView::SetButtonTexts() {
    ShowOption(sectionItem->prices[kSinglePrice], 1, *singleButtonText, *singleCostButtonText, *singleCostIcon);
    ShowOption(sectionItem->prices[kBulkPrice], kBulkCount, *tenButtonText, *tenCostButtonText, *tenCostIcon);
    buyOnceButton->SetMeaning(singleCostButtonText->GetText());
    buyTenTimesButton->SetMeaning(tenCostButtonText->GetText());
}

bool BulkSectionItemView::EnsureAffordable(const Price& price, CurrencyType currency) {
    const int64_t balance = currency == CurrencyType::None ? 0 : Hub().GetCurrencyBalance(currency);
    if (price.cost <= double(balance)) return true;
    app::ShowToast(Localize(Messages::NotEnoughResources), Color::Red());
    ShopTabUI::Instance->MoveToShop();
    return false;
}

Task<> BulkSectionItemView::Buy(size_t priceIndex, int count) {
    if (isPurchasing || !sectionItem) co_return;
    isPurchasing = true;
    SetPurchaseButtonsInteractable(false);
    const Finally release(WhileAlive(this, [this] {
        isPurchasing = false;
        SetPurchaseButtonsInteractable(true);
    }));
    co_await Until([] { return AppData::Instance()->IsAppInFocus(); });
    Purchase(sectionItem->prices.at(priceIndex), count);
}

void BulkSectionItemView::SetPurchaseButtonsInteractable(bool interactable) {
    buyOnceButton->SetInteractable(interactable);
    buyTenTimesButton->SetInteractable(interactable);
}

void BulkSectionItemView::OnInfoButtonClicked() {
    if (!sectionItem) return;
    ShowInfo();
    app::PlaySfx(EClipType::StandardBtn);
}

} // namespace menu
