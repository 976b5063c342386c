#include "tutorial/menu/guides/FreeGemTutorial.h"

#include "app/AppUI.h"
#include "app/time/TimeManager.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/core/Waits.h"
#include "engine/ui/controls/Button.h"
#include "menu/shop/ShopListView.h"
#include "menu/shop/ShopTabUI.h"
#include "menu/shop/sections/ShopSectionView.h"
#include "tutorial/menu/HeldList.h"
#include "tutorial/menu/TabLocators.h"
#include "tutorial/menu/TutorialContext.h"

namespace tutorial {
namespace {

using app::TimeManager;

constexpr const char* AnalyticsShopTabClicked = "FreeGemTutorial_ShopTabClicked";
constexpr const char* AnalyticsFreeCoinClaimed = "FreeGemTutorial_FreeCoinClaimed";
constexpr const char* AnalyticsFreeGemClaimed = "FreeGemTutorial_FreeGemClaimed";

constexpr int kUntouchedGemClaims = 3;
constexpr int kUntouchedCoinClaims = 2;
constexpr float kScrollToGemsSeconds = 0.5f;

Ref<menu::ShopListView> ShopList() {
    return menu::ShopTabUI::Instance->GetShopListView();
}

Ref<Button> FirstButtonOf(SectionType type) {
    const auto section = ShopList()->FindSection(type);
    return section && section->IsActive() ? section->FirstShopItemButton() : Ref<Button>();
}

Ref<Button> CoinButton() {
    return FirstButtonOf(SectionType::Coin);
}

Ref<Button> GemButton() {
    return FirstButtonOf(SectionType::DailyDeals);
}

/// Offline, a tap on the tab only asks whether to reconnect.
Task<> OpenShop(TutorialContext ctx) {
    co_await While([] { return app::AppUI::Instance()->SecondaryQuestionId() != 0 || TimeManager::IsSynchronising(); });
    if (!TimeManager::IsOnline().Value()) throw TutorialLapsed();
    co_await ctx.EnsureContext(StepContext::Page(menu::kShopPage));
}

Task<> WaitForShopElement(TutorialContext::Locator locator) {
    const auto exists = [locator] { return static_cast<bool>(locator()); };
    if (!co_await TutorialContext::WaitFor(exists)) throw TutorialAbortException("Shop element never resolved.");
}

Task<> Claim(TutorialContext& ctx, const HeldList& list, TutorialContext::Locator locator, std::string_view message) {
    const auto reveal = [&list, locator] { return list.Reveal(locator()); };
    return ctx.FocusUntilClick(reveal, StepContext::Page(menu::kShopPage),
                               {.hand = HandPosition::Right, .message = message});
}

} // namespace

REGISTER_COMPONENT(FreeGemTutorial)

bool FreeGemTutorial::CanExecute() const {
    const UserProfile& profile = CurrentProfile();
    const ProgressionData& progression = CurrentProgression();
    return profile.DailyGemClaimCount >= kUntouchedGemClaims && profile.DailyCoinClaimCount >= kUntouchedCoinClaims &&
           TimeManager::IsOnline().Value() && progression.lastUnlockedChapter > 0 && progression.lastPlayedChapter >= 0;
}

Task<> FreeGemTutorial::RunAsync(TutorialContext ctx) {
    LogStart();
    if (co_await ctx.FocusTab(ShopTab, menu::kShopPage, {.message = "_GUIDE_SHOP"}))
        LogTutorialAction(AnalyticsShopTabClicked);

    co_await OpenShop(ctx);
    co_await WaitForShopElement(CoinButton);
    const HeldList list(ShopList()->ScrollRect());
    co_await list.ScrollToBottom();
    co_await Claim(ctx, list, CoinButton, "_GUIDE_FREE_COINS");
    LogTutorialAction(AnalyticsFreeCoinClaimed);

    co_await ctx.WaitForPopups();
    co_await WaitForShopElement(GemButton);
    co_await list.SmoothScrollToItem(GemButton(), kScrollToGemsSeconds);
    co_await Claim(ctx, list, GemButton, "_GUIDE_FREE_GEMS");
    LogTutorialAction(AnalyticsFreeGemClaimed);
    LogComplete();
}

} // namespace tutorial
