#pragma once

#include "data/enums/MenuTypes.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "menu/frame/pager/TabScreen.h"

#include <map>

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {

class HallStatsView;
class SkillTabBackgroundHandler;
class SkillUpgradeButton;
class SkillUpgradePanel;

/// The skill page: the main hall's upgrades as one chain that climbs from number 1. Only a few nodes exist; they are
/// bound to other numbers as the list scrolls.
class SkillTabUI : public TabScreen, public IPointerDownHandler {
public:
    static constexpr int FirstUpgradeNumber = 1;
    /// How far down the viewport a node comes to rest, with the panel about to open and without.
    static constexpr float ViewportAnchorY = 0.7f;
    static constexpr float CenterValue = 0.4f;

    void InitView() override;
    void Show(ScreenDataPtr data) override;
    void UpdateView() { RebindVisibleButtons(); }
    /// Shows that the upgrade has been bought.
    void CelebrateUpgrade(int number);
    void CenterOnIndex(int number, bool instant, bool showUpgradePanel);
    /// Without a node it only closes the panel.
    void CenterOn(Ref<SkillUpgradeButton> node, bool instant, bool showUpgradePanel);
    /// Brings that upgrade's node into view and taps it.
    void InvokeUpgradeButton(int number);
    /// The button of the next upgrade, which is brought into view if need be.
    Ref<Button> AvailableUpgradeButton();
    int LastUpgradeNumber() const { return _totalUpgradeCount; }
    /// A display index is a row of the list; row 0, at the top, holds the last upgrade.
    int GetUpgradeNumberFromDisplayIndex(int displayIndex) const;
    int GetDisplayIndexFromUpgradeNumber(int number) const;
    int CalculatePoolSizePerType() const { return std::clamp(poolPerType, 1, _totalUpgradeCount); }
    Ref<ScrollView> ScrollRect() const { return scrollRect; }
    Ref<SkillUpgradePanel> UpgradePanel() const { return upgradePanel; }

    void OnEnabled() override { FocusActiveSkillNextFrame(); }
    void OnFrame() override;
    void OnPointerDown(PointerEvent&) override { ClosePanel(); }

private:
    void BuildVirtualizedUpgradeButtons();
    void RebindVisibleButtons();
    Ref<SkillUpgradeButton> GetPooledButton(int number) const;
    float ContentHeight() const;
    float ScrollableLength() const;
    /// From the top of the content down to the middle of that node.
    float DepthOf(int number) const;
    Ref<SkillUpgradeButton> VisibleNode(int number) const;
    void OnMainMenuPageChanged(int page);
    void FocusActiveSkillNextFrame();
    Task<> CenterNextFrameAsync();
    void CenterOnNormalized(float position, bool instant);
    void FinishCentring();
    void ClosePanel();
    void SyncBackground();

    Ref<ScrollView> scrollRect;
    Ref<SceneObject> lockedView;
    Ref<SkillUpgradePanel> upgradePanel;
    Ref<HallStatsView> hallStats;
    Prefab healthUpgradeButtonTemplate;
    Prefab damageUpgradeButtonTemplate;
    Prefab attackSpeedUpgradeButtonTemplate;
    Ref<SkillTabBackgroundHandler> skillBackgroundHandler;
    float virtualItemHeight = 460;
    float topMargin = 0;
    float bottomMargin = 0;
    int poolPerType = 2;
    /// How far below its line a centred node comes to rest.
    float extraVerticalSpace = 0;
    float scrollChangeThreshold = 0.001f;
    FIELDS(scrollRect, lockedView, upgradePanel, hallStats, healthUpgradeButtonTemplate, damageUpgradeButtonTemplate,
           attackSpeedUpgradeButtonTemplate, skillBackgroundHandler, virtualItemHeight, topMargin, bottomMargin,
           poolPerType, extraVerticalSpace, scrollChangeThreshold)

    std::map<SkillType, std::vector<Ref<SkillUpgradeButton>>> _buttonPools;
    std::map<int, Ref<SkillUpgradeButton>> _visibleButtonsByIndex;
    int _totalUpgradeCount = 1;
    /// The scroll position at which the nodes were last bound.
    float _lastVirtualNormY = 0;
    /// Where the last centring ended; any other position means that the player has scrolled.
    std::optional<float> _lastNormY;
    Tween _scrollTween;
    TaskHandle _focusActiveSkillRoutine;
};

} // namespace menu
