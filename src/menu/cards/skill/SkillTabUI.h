#pragma once

#include "data/enums/MenuTypes.h"
#include "engine/tween/Tween.h"
#include "engine/ui/pointer/PointerEvent.h"
#include "menu/shell/pager/TabScreen.h"

#include <map>

namespace engine {
class Button;
class ScrollView;
} // namespace engine

namespace menu {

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
    /// Binds the visible nodes again.
    void UpdateView();
    void CenterOnIndex(int number, bool instant, bool showUpgradePanel);
    /// The button of the next upgrade, which is brought into view if need be.
    Ref<Button> AvailableUpgradeButton();
    int LastUpgradeNumber() const { return totalUpgradeCount; }
    Ref<ScrollView> ScrollRect() const { return scrollRect; }
    Ref<SkillUpgradePanel> UpgradePanel() const { return upgradePanel; }

    void OnEnabled() override { FocusActiveSkill(); }
    void OnFrame() override;
    void OnPointerDown(PointerEvent&) override { ClosePanel(); }

private:
    void BuildPools();
    float ContentHeight() const;
    float ScrollableLength() const;
    /// From the top of the content down to the middle of that node.
    float DepthOf(int number) const;
    Ref<SkillUpgradeButton> VisibleNode(int number) const;
    void FocusActiveSkill();
    Task<> CenterNextFrameAsync();
    void FinishCentring();
    void ClosePanel();

    Ref<ScrollView> scrollRect;
    Ref<SceneObject> lockedView;
    Ref<SkillUpgradePanel> upgradePanel;
    Prefab healthUpgradeButtonTemplate;
    Prefab damageUpgradeButtonTemplate;
    Prefab attackSpeedUpgradeButtonTemplate;
    Ref<SkillTabBackgroundHandler> skillBackgroundHandler;
    float virtualItemHeight = 460;
    float topMargin = 0;
    float bottomMargin = 0;
    int poolPerType = 2;
    float scrollChangeThreshold = 0.001f;
    FIELDS(scrollRect, lockedView, upgradePanel, healthUpgradeButtonTemplate, damageUpgradeButtonTemplate,
           attackSpeedUpgradeButtonTemplate, skillBackgroundHandler, virtualItemHeight, topMargin, bottomMargin,
           poolPerType, scrollChangeThreshold)

    std::map<SkillType, std::vector<Ref<SkillUpgradeButton>>> buttonPools;
    std::map<int, Ref<SkillUpgradeButton>> visibleButtonsByIndex;
    int totalUpgradeCount = 1;
    float lastBoundPosition = 0;
    /// Where the last centring ended; any other position means that the player has scrolled.
    std::optional<float> restingPosition;
    Tween scrollTween;
    TaskHandle focusRoutine;
};

} // namespace menu
