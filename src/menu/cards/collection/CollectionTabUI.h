#pragma once

#include "menu/frame/bars/BadgeView.h"
#include "menu/frame/pager/TabScreen.h"

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {

class CollectionManager;
class DeckManager;
class InfoPanelController;

/// The collection page: the deck editor over the card lists, with the merge button and the sections' badges.
class CollectionTabUI : public TabScreen {
public:
    /// Empty outside the menu.
    static Ref<CollectionTabUI> Instance() { return instance; }
    /// `UpdateData`, if the page exists: due after any change to cards or decks.
    static void RefreshIfPresent();
    /// The same, and scrolls up to the deck, where the change is.
    static void ShowDeckIfPresent();
    /// Merging opens with the first three equal cards, and stays open. Opens it if that is due, and tells whether it
    /// is.
    static bool OpenMergingIfDue();

    void InitView() override;
    void Show(ScreenDataPtr) override { UpdateData(); }
    /// Rebuilds the whole page from the profile.
    void UpdateData();
    void UpdateBadges();
    void UpdateMergeButton();

    void SetScroll(bool on);
    void SetScrollPositionToTop();
    /// Also stays there through the layout changes of this frame and the next.
    void SnapScrollToTop();

    Ref<Button> MergeButton() const { return mergeButton; }
    Ref<menu::DeckManager> DeckManager() const { return deckManager; }
    Ref<menu::CollectionManager> CollectionManager() const { return collectionManager; }
    Ref<ScrollView> ScrollRect() const { return scrollRect; }

    void OnBound() override;
    void OnFirstFrame() override;

private:
    Task<> SnapScrollToTopAfterLayout();
    void OnMergeButtonClicked();
    void OnClassInfoButtonClicked();

    static inline Ref<CollectionTabUI> instance;

    Ref<menu::DeckManager> deckManager;
    Ref<menu::CollectionManager> collectionManager;
    Ref<Button> mergeButton;
    Ref<SceneObject> mergeableMarker;
    Ref<BadgeView> towersTabBadgeView;
    Ref<BadgeView> skillTabBadgeView;
    Ref<ScrollView> scrollRect;
    int distanceFromTopOffset = 150;
    Ref<Button> classInfoButton;
    Ref<InfoPanelController> classInfoPanel;
    FIELDS(deckManager, collectionManager, mergeButton, mergeableMarker, towersTabBadgeView, skillTabBadgeView,
           scrollRect, distanceFromTopOffset, classInfoButton, classInfoPanel)
};

} // namespace menu
