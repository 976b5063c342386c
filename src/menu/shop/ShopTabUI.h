#pragma once

#include "data/enums/ShopTypes.h"
#include "foundation/Prelude.h"
#include "menu/frame/pager/TabScreen.h"

namespace engine {
class Text;
}

namespace menu {

class PurchaseAnimationHandler;
class ShopDetailView;
class ShopListView;
struct ShopItemDTO;

/// The shop page of the main menu: the section list behind a lock screen, and the ways to lead the player to a section.
class ShopTabUI : public TabScreen {
public:
    /// Empty outside the main menu.
    static inline Ref<ShopTabUI> Instance;

    /// Builds the list once the clock is online; until then, and while the feature is locked, the lock screen shows.
    void InitView() override;
    void Show(ScreenDataPtr data) override;
    Ref<ShopListView> GetShopListView() const { return shopListView; }
    Ref<PurchaseAnimationHandler> AnimationHandler() const { return animationHandler; }
    Ref<ShopDetailView> DetailView() const { return detailView; }
    void ChestsSectionUpdateView();
    void ShowConfirmPanel(ShopItemDTO item);

    /// Opens the page on the gem packs.
    void MoveToShop();
    void MoveToShopSection(SectionType section, bool playItemPunchAnimation, bool openShopTab = true);
    /// False when there is no such section to scroll to, or a newer request has taken over.
    Task<bool> MoveToShopSectionAsync(SectionType targetSection, bool playItemPunchAnimation, bool openShopTab);

    /// Closes every way of leaving the page, or opens them again as they were.
    void SetSpinNavigationLocked(bool locked);

    void OnBound() override;
    void OnDestroyed() override;

private:
    Task<> BuildWhenOnline();
    void UpdateLockScreen(bool isOnline);
    Task<> MoveAndForget(SectionType section, bool playItemPunchAnimation, bool openShopTab);
    Task<bool> Move(int request, SectionType section, bool playItemPunchAnimation);
    Task<bool> SmoothScrollToItemAsync(int request, Ref<Transform> target);

    Ref<ShopListView> shopListView;
    Ref<SceneObject> lockScreen;
    Ref<Text> lockScreenText;
    Ref<SceneObject> spinInputBlocker;
    float topOffset = 120;
    Ref<PurchaseAnimationHandler> animationHandler;
    Ref<ShopDetailView> detailView;
    FIELDS(shopListView, lockScreen, lockScreenText, spinInputBlocker, topOffset, animationHandler, detailView)

    /// The number of the newest move request; an older one stops when it sees that.
    int latestMove = 0;
    bool _spinNavigationLocked = false;
    bool _shopScrollWasEnabled = true;
    bool _mainMenuScrollWasEnabled = true;
    bool _tabsWereInteractable = true;
    bool _headerWasInteractable = true;
};

} // namespace menu
