#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"
#include "menu/frame/pager/TabScreen.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class RectTransform;
} // namespace engine

namespace menu {

class BadgeView;
class MenuTabButton;

/// The tab bar under every menu page. It moves the pager and follows it, refuses locked tabs, shows the tabs' badges,
/// and gives way to a single OK button while a screen such as the chapter list is open.
class BottomMenuUI : public SceneSingleton<BottomMenuUI>, public IUIView {
public:
    void InitView() override;

    // These move the pager without asking whether the tab is allowed; a locked page bounces back.
    static void MoveToShopTab();
    static void MoveToCollectionTab();
    static void MoveToBattleTab();
    static void MoveToSkillTab();
    // These act as a tap on the tab does; the first tells whether it was accepted.
    bool SwitchToShopTab() { return HandleTabButtonClick(kShopTab); }
    void SwitchToCollectionTab() { HandleTabButtonClick(kCollectionTab); }
    void SwitchToBattleTab() { HandleTabButtonClick(kBattleTab); }
    /// The pager's page, such as `kShopPage`.
    static int GetCurrentTab();

    /// Refreshes all three badges.
    void CheckForUpgrade();
    void CheckForShopAlert();
    void UpdateCollectionIcons();
    void SetButtonLockStates();

    bool TabsInteractable() const;
    void SetTabsInteractable(bool interactable);
    Ref<Button> ShopButtonRect() const { return tabButtons.at(kShopTab); }
    Ref<Button> CollectionButtonRect() const { return tabButtons.at(kCollectionTab); }
    Ref<Button> BattleButtonRect() const { return tabButtons.at(kBattleTab); }
    Ref<Button> GuildButtonRect() const { return tabButtons.at(kGuildTab); }
    Ref<Button> UpgradeSkillButtonRect() const { return tabButtons.at(kSkillTab); }
    /// A tab's whole slot; any other button's own rectangle.
    Ref<RectTransform> GetTutorialFocusRect(Ref<Button> button) const;
    Ref<Button> ButtonsOk() const { return buttonsOk; }
    Ref<RectTransform> MainCanvasTransform() const;
    void ShowOkButton(bool show, std::function<void()> action = {});

    void OnCreated() override { Instance(); }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    enum Tab { kShopTab, kCollectionTab, kBattleTab, kGuildTab, kSkillTab, kTabCount };

    static Tab TabOfPage(int page);
    static bool IsLocked(Tab tab);
    static bool IsTabAllowed(Tab tab);
    static void ExplainRefusal(Tab tab);

    Task<> FollowPagerSoon();
    void OnTabClicked(Tab tab);
    /// Whether the bar accepted the tab.
    bool HandleTabButtonClick(Tab tab);
    void OpenTab(Tab tab);
    void Highlight(Tab tab);
    void OnPageChangeStarted(int page);
    void OnPageChange(int page);
    Task<> GoToShopCurrencies();

    Ref<CanvasGroup> buttonsGroup;
    Ref<Button> buttonsOk;
    /// By tab; the buttons after the last tab are shortcuts to the shop's currencies.
    std::vector<Ref<Button>> tabButtons;
    std::vector<Ref<Image>> buttonImages;
    std::vector<Ref<MenuTabButton>> menuTabButtons;
    Ref<BadgeView> shopButtonBadge, collectionButtonBadge, skillButtonBadge;
    FIELDS(buttonsGroup, buttonsOk, tabButtons, buttonImages, menuTabButtons, shopButtonBadge, collectionButtonBadge,
           skillButtonBadge)

    int _lastValidMenuPage = kBattlePage;
    bool _isHandlingSwipeRedirect = false;
};

} // namespace menu
