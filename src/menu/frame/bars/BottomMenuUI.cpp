#include "menu/frame/bars/BottomMenuUI.h"

#include "analytics/AnalyticManager.h"
#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/DataHub.h"
#include "data/design/MainHallResources.h"
#include "data/design/menus/MenuResources.h"
#include "data/save/ProgressionData.h"
#include "data/save/UserProfile.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "menu/frame/LockedFeature.h"
#include "menu/frame/MenuGuide.h"
#include "menu/frame/bars/BadgeView.h"
#include "menu/frame/bars/ButtonAnimatorTween.h"
#include "menu/frame/bars/MenuTabButton.h"
#include "menu/frame/bars/ShopBadgeResolver.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/frame/pager/TabManager.h"

namespace menu {
namespace {

using analytics::AnalyticManager;

constexpr float kFirstSelectionDelay = 0.2f;
constexpr float kShortcutScrollSeconds = 0.45f;
constexpr float kAtBottom = 0.001f;

struct TabInfo {
    const char* canvasName;
    int page;
};
constexpr std::array<TabInfo, 5> kTabs = {{{TabNames::kShop, kShopPage},
                                           {TabNames::kCollection, kCollectionPage},
                                           {TabNames::kBattle, kBattlePage},
                                           {TabNames::kGuild, -1},
                                           {TabNames::kSkill, kSkillPage}}};

const MainMenuThemeResources& Theme() {
    return *AppData::Instance()->mainMenuThemeResources;
}

void ChangePage(int page) {
    if (const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance()) pager->ChangePage(page);
}

Task<> Reconnect() {
    co_await app::TimeManager::Instance()->Init(true);
}

Ref<ScrollView> ShopList() {
    const Ref<app::UIMenu> shop = TabManager::Instance()->GetScreenForPage(kShopPage);
    return shop->IsActive() ? shop->GetComponentInChildren<ScrollView>() : nullptr;
}

Task<> ScrollToBottom(Ref<ScrollView> list) {
    Canvas::ForceUpdateCanvases();
    const float start = list->VerticalNormalizedPosition();
    if (start <= kAtBottom) co_return;
    list->StopMovement();
    for (float elapsed = 0; elapsed < kShortcutScrollSeconds; elapsed += Time::Delta()) {
        list->SetVerticalNormalizedPosition(start * (1 - glm::smoothstep(0.0f, kShortcutScrollSeconds, elapsed)));
        co_await NextFrame();
    }
    list->SetVerticalNormalizedPosition(0);
}

BadgeType CollectionBadge() {
    if (AppData::IsAnyTurretNew() || AppData::IsAnyAbilityNew()) return BadgeType::Alert;
    if (AppData::IsAnyTurretReplaceable() || AppData::IsAnyAbilityReplaceable()) return BadgeType::BetterCard;
    if (AppData::IsAnyTurretMergeable() || AppData::IsAnyAbilityMergeable()) return BadgeType::Alert;
    if (AppData::IsAnyTurretUpgradeable(CardScope::Selected) || AppData::IsAnyAbilityUpgradeable(CardScope::Selected))
        return BadgeType::Upgrade;
    return BadgeType::None;
}

bool CanAffordMainHallUpgrade() {
    const Ref<AppData> appData = AppData::Instance();
    const int next = appData->mainHallResourceData->StatLevels().levelupCount;
    return appData->IsMainHallUpgradeAvailable(next) &&
           Hub().GetCurrencyBalance(CurrencyType::Coin) >= appData->GetMainHallUpgradeCost(next);
}

void ReportTab(const char* canvasName) {
    AnalyticManager::LogCrash(fmt::format("{} TabClicked breadcrumb tabName={}, frame={}, timeScale={}",
                                          DataHub::StackDebugPrefix, canvasName, Time::Frame(), Time::Scale()));
    AnalyticManager::LogEvent(analytics::EventTypes::TabClicked, {{"tabName", canvasName}});
}

} // namespace

REGISTER_COMPONENT(BottomMenuUI)

void BottomMenuUI::OnEnabled() {
    AppData::TurretMarkedAsSeen.Subscribe(this, [this] { UpdateCollectionIcons(); });
    AppData::AbilityMarkedAsSeen.Subscribe(this, [this] { UpdateCollectionIcons(); });
}

void BottomMenuUI::OnDisabled() {
    AppData::TurretMarkedAsSeen.Unsubscribe(this);
    AppData::AbilityMarkedAsSeen.Unsubscribe(this);
}

void BottomMenuUI::InitView() {
    for (int index = 0; index < std::ssize(tabButtons); ++index) {
        Event<>& onClick = tabButtons[index]->onClick;
        onClick.Unsubscribe(this);
        if (index >= kTabCount) {
            onClick.Subscribe(this, [this] { Start(GoToShopCurrencies()); });
            continue;
        }
        onClick.Subscribe(this, [this, index] { OnTabClicked(Tab(index)); });
        buttonImages.at(index)->SetSprite(Theme().bottomIcons.at(index).defaultIcon);
    }
    CheckForUpgrade();
    SetButtonLockStates();
    Start(FollowPagerSoon());
}

Task<> BottomMenuUI::FollowPagerSoon() {
    co_await Seconds(kFirstSelectionDelay);
    OpenTab(kBattleTab);
    const Ref<MainMenuUIMenu> pager = MainMenuUIMenu::Instance();
    pager->onPageChangeStarted.Subscribe(this, &BottomMenuUI::OnPageChangeStarted);
    pager->onPageChange.Subscribe(this, &BottomMenuUI::OnPageChange);
}

void BottomMenuUI::MoveToShopTab() {
    ChangePage(kShopPage);
}

void BottomMenuUI::MoveToCollectionTab() {
    ChangePage(kCollectionPage);
}

void BottomMenuUI::MoveToBattleTab() {
    ChangePage(kBattlePage);
}

void BottomMenuUI::MoveToSkillTab() {
    ChangePage(kSkillPage);
}

int BottomMenuUI::GetCurrentTab() {
    return MainMenuUIMenu::Instance()->GetCurrentPage();
}

BottomMenuUI::Tab BottomMenuUI::TabOfPage(int page) {
    return page == kSkillPage ? kSkillTab : Tab(page);
}

bool BottomMenuUI::IsLocked(Tab tab) {
    if (tab == kShopTab) return CurrentProgression().IsFeatureLocked(FeatureType::ShopTab);
    if (tab == kSkillTab) return CurrentProgression().IsFeatureLocked(FeatureType::SkillTab);
    return tab == kGuildTab;
}

bool BottomMenuUI::IsTabAllowed(Tab tab) {
    return !IsLocked(tab) && (tab != kShopTab || app::TimeManager::IsOnline().Value());
}

void BottomMenuUI::ExplainRefusal(Tab tab) {
    if (tab == kGuildTab) return app::ShowToast(Localize("_MSG_COMING_SOON"));
    if (tab == kSkillTab)
        return app::ShowToast(WhyLocked(FeatureType::SkillTab, Messages::WillBeUnlockedAfterCompletingChapter1));
    if (app::TimeManager::IsOnline().Value())
        return app::ShowToast(WhyLocked(FeatureType::ShopTab, Messages::WillBeUnlockedAfterPlayingChapter1));
    const auto reconnect = [] { app::TimeManager::Instance()->Start(Reconnect()); };
    app::AppUI::Instance()->ShowConfirmationPanel("_MSG_PLAYER_IS_OFFLINE", reconnect, {}, "Reconnect", "Cancel");
}

void BottomMenuUI::OnTabClicked(Tab tab) {
    if (!HandleTabButtonClick(tab) || tab != kShopTab) return;
    // The header's shortcut may have left the long list at its other end.
    if (const Ref<ScrollView> list = ShopList()) list->SetVerticalNormalizedPosition(1);
}

bool BottomMenuUI::HandleTabButtonClick(Tab tab) {
    const auto guides = MenuGuide::Instance();
    if (!TabsInteractable() && !guides->IsAllowedTarget(RectTransform::Of(tabButtons[tab]))) return false;
    if (!IsTabAllowed(tab)) {
        ExplainRefusal(tab);
        return false;
    }
    if (tab == kBattleTab) AnalyticManager::LogEvent("BottomMenuUI_BattleTabClicked");

    // The header's shortcuts can be pressed over other menus too, which hide the pager.
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    if (!navigation->IsOpen(app::UIScreenName::MainMenu)) navigation->ShowMenu(app::UIScreenName::MainMenu);
    OpenTab(tab);
    return true;
}

void BottomMenuUI::OpenTab(Tab tab) {
    ChangePage(kTabs[tab].page);
    _lastValidMenuPage = kTabs[tab].page;
    app::PlaySfx(EClipType::BottomMainButton);
    Highlight(tab);
}

void BottomMenuUI::Highlight(Tab tab) {
    if (const auto animator = tabButtons.at(tab)->GetComponent<ButtonAnimatorTween>()) animator->Select();
    for (const Tab other : {kShopTab, kCollectionTab, kBattleTab, kSkillTab}) {
        const BottomIcons& icons = Theme().bottomIcons.at(other);
        const Sprite& resting = IsLocked(other) ? Theme().lockIcon : icons.defaultIcon;
        buttonImages.at(other)->SetSprite(other == tab ? icons.selectedIcon : resting);
    }
}

void BottomMenuUI::OnPageChangeStarted(int page) {
    const Tab tab = TabOfPage(page);
    if (IsTabAllowed(tab)) TabManager::Instance()->ApplyBackgroundColor(kTabs[tab].canvasName);
}

void BottomMenuUI::OnPageChange(int page) {
    if (_isHandlingSwipeRedirect) return;
    const Tab tab = TabOfPage(page);
    if (IsTabAllowed(tab)) {
        TabManager::Instance()->CreateScreen(kTabs[tab].canvasName);
        _lastValidMenuPage = page;
        ReportTab(kTabs[tab].canvasName);
        Highlight(tab);
        return;
    }
    ExplainRefusal(tab);
    _isHandlingSwipeRedirect = true;
    const Finally endRedirect([this] { _isHandlingSwipeRedirect = false; });
    MainMenuUIMenu::Instance()->ChangePageImmediateNotify(_lastValidMenuPage);
}

Task<> BottomMenuUI::GoToShopCurrencies() {
    if (app::NavigationManager::Instance()->IsOpenAnyPopup() || !HandleTabButtonClick(kShopTab)) co_return;
    co_await While([] { return MainMenuUIMenu::Instance()->IsPageSnapping(); });
    co_await EndOfFrame();
    if (const Ref<ScrollView> list = ShopList()) co_await ScrollToBottom(list);
}

void BottomMenuUI::CheckForUpgrade() {
    skillButtonBadge->SetActive(!IsLocked(kSkillTab) && CanAffordMainHallUpgrade());
    CheckForShopAlert();
    UpdateCollectionIcons();
}

void BottomMenuUI::CheckForShopAlert() {
    shopButtonBadge->UpdateBadge(ShopBadgeResolver::GetMainMenuBadge());
}

void BottomMenuUI::UpdateCollectionIcons() {
    collectionButtonBadge->UpdateBadge(CollectionBadge());
}

void BottomMenuUI::SetButtonLockStates() {
    for (const Tab tab : {kShopTab, kGuildTab, kSkillTab})
        menuTabButtons.at(tab)->SetState(IsLocked(tab) ? MenuTabButtonState::Locked : MenuTabButtonState::Unlocked);
}

bool BottomMenuUI::TabsInteractable() const {
    return buttonsGroup->IsInteractable();
}

void BottomMenuUI::SetTabsInteractable(bool interactable) {
    buttonsGroup->SetInteractable(interactable);
    buttonsGroup->SetBlocksRaycasts(interactable);
}

Ref<RectTransform> BottomMenuUI::GetTutorialFocusRect(Ref<Button> button) const {
    for (const Ref<SceneObject>& slot : buttonsGroup->Owner()->Children()) {
        if (button->Owner()->IsInside(slot)) return RectTransform::Of(slot);
    }
    return RectTransform::Of(button);
}

Ref<RectTransform> BottomMenuUI::MainCanvasTransform() const {
    return RectTransform::Of(Owner());
}

void BottomMenuUI::ShowOkButton(bool show, std::function<void()> action) {
    buttonsGroup->SetActive(!show);
    buttonsOk->SetActive(show);
    buttonsOk->onClick.Clear();
    buttonsOk->onClick.Subscribe(this, [action = std::move(action)] {
        if (action) action();
        app::PlaySfx(EClipType::BackBtn);
    });
}

} // namespace menu
