#include "menu/hall/SkillTabUI.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/hall/HallStatsView.h"
#include "menu/hall/SkillProgress.h"
#include "menu/hall/SkillTabBackgroundHandler.h"
#include "menu/hall/SkillUpgradeButton.h"
#include "menu/hall/SkillUpgradePanel.h"

#include <ranges>

namespace menu {

REGISTER_COMPONENT(SkillTabUI)

void SkillTabUI::InitView() {
    _totalUpgradeCount = SkillProgress::LastNumber();
    scrollRect->Content()->SetSize(kVertical, ContentHeight());
    BuildVirtualizedUpgradeButtons();
    upgradePanel->InitView();
    lockedView->SetActive(CurrentProgression().IsFeatureLocked(FeatureType::SkillTab));
    if (const auto pager = MainMenuUIMenu::Instance())
        pager->onPageChange.Subscribe(this, &SkillTabUI::OnMainMenuPageChanged);
}

void SkillTabUI::OnMainMenuPageChanged(int page) {
    if (page == kSkillPage) FocusActiveSkillNextFrame();
}

void SkillTabUI::BuildVirtualizedUpgradeButtons() {
    const std::pair<SkillType, Prefab> templates[] = {{SkillType::MaxHealth, healthUpgradeButtonTemplate},
                                                      {SkillType::Dps, damageUpgradeButtonTemplate},
                                                      {SkillType::AttackSpeed, attackSpeedUpgradeButtonTemplate}};
    for (const auto& [stat, node] : templates) {
        for (int i = 0; i < CalculatePoolSizePerType(); ++i)
            _buttonPools[stat].push_back(node.Instantiate<SkillUpgradeButton>(scrollRect->Content()->Owner()));
    }
}

void SkillTabUI::CelebrateUpgrade(int number) {
    UpdateView();
    hallStats->Refresh();
    if (const Ref<SkillUpgradeButton> node = VisibleNode(number)) node->CelebrateUpgrade();
    // The next one takes its place, as "Upgrade" comes up where it lay before.
    CenterOnIndex(SkillProgress::NextNumber(), false, true);
}

void SkillTabUI::Show(ScreenDataPtr) {
    hallStats->Refresh();
    RebindVisibleButtons();
    FocusActiveSkillNextFrame();
}

float SkillTabUI::ContentHeight() const {
    return topMargin + bottomMargin + virtualItemHeight * static_cast<float>(_totalUpgradeCount);
}

float SkillTabUI::ScrollableLength() const {
    return std::max(0.0f, ContentHeight() - scrollRect->Viewport()->Size().y);
}

int SkillTabUI::GetUpgradeNumberFromDisplayIndex(int displayIndex) const {
    return _totalUpgradeCount - std::clamp(displayIndex, 0, _totalUpgradeCount - 1);
}

int SkillTabUI::GetDisplayIndexFromUpgradeNumber(int number) const {
    return _totalUpgradeCount - std::clamp(number, FirstUpgradeNumber, _totalUpgradeCount);
}

float SkillTabUI::DepthOf(int number) const {
    const int row = GetDisplayIndexFromUpgradeNumber(number);
    return topMargin + virtualItemHeight * (static_cast<float>(row) + 0.5f);
}

Ref<SkillUpgradeButton> SkillTabUI::GetPooledButton(int number) const {
    // A number always gets the same node, so one that is being pressed or pointed at stays where it is.
    const auto& pool = _buttonPools.at(AppData::GetMainHallUpgradeType(number));
    const size_t numberWithinStat = static_cast<size_t>(number - FirstUpgradeNumber) / _buttonPools.size();
    return pool[numberWithinStat % pool.size()];
}

void SkillTabUI::RebindVisibleButtons() {
    if (_buttonPools.empty()) return;
    _lastVirtualNormY = scrollRect->VerticalNormalizedPosition();
    const float offset = (1 - _lastVirtualNormY) * ScrollableLength() - topMargin;
    const int firstRow = std::max(0, static_cast<int>(std::max(0.0f, offset) / virtualItemHeight) - 1);
    const int nodeCount = static_cast<int>(_buttonPools.size()) * CalculatePoolSizePerType();
    const int highest = GetUpgradeNumberFromDisplayIndex(firstRow);
    const int lowest = GetUpgradeNumberFromDisplayIndex(firstRow + nodeCount - 1);

    SkillButtonData data;
    data.upgradePanel = upgradePanel;
    data.skillTabUI = this;
    _visibleButtonsByIndex.clear();
    for (data.index = lowest; data.index <= highest; ++data.index) {
        const Ref<SkillUpgradeButton> node = GetPooledButton(data.index);
        RectTransform::Of(node)->SetAnchoredPosition({0, -DepthOf(data.index)});
        node->Show(data);
        _visibleButtonsByIndex[data.index] = node;
    }
    const auto shown = std::views::values(_visibleButtonsByIndex);
    for (const auto& [stat, pool] : _buttonPools) {
        for (const Ref<SkillUpgradeButton>& node : pool)
            node->SetActive(std::ranges::find(shown, node) != shown.end());
    }
}

Ref<SkillUpgradeButton> SkillTabUI::VisibleNode(int number) const {
    const auto found = _visibleButtonsByIndex.find(std::clamp(number, FirstUpgradeNumber, _totalUpgradeCount));
    return found == _visibleButtonsByIndex.end() ? Ref<SkillUpgradeButton>() : found->second;
}

Ref<Button> SkillTabUI::AvailableUpgradeButton() {
    const int next = SkillProgress::NextNumber();
    if (!VisibleNode(next)) CenterOnIndex(next, true, false);
    const Ref<SkillUpgradeButton> node = VisibleNode(next);
    return node ? node->Button() : Ref<Button>();
}

void SkillTabUI::CenterOnIndex(int number, bool instant, bool showUpgradePanel) {
    ClosePanel();
    _scrollTween.Stop();
    scrollRect->StopMovement();
    Canvas::ForceUpdateCanvases();

    const float anchor = (showUpgradePanel ? ViewportAnchorY : CenterValue) * scrollRect->Viewport()->Size().y;
    const float length = ScrollableLength();
    const float offset = DepthOf(number) - anchor - extraVerticalSpace;
    CenterOnNormalized(length > 0 ? 1 - Clamp01(offset / length) : 1, instant);
}

void SkillTabUI::CenterOn(Ref<SkillUpgradeButton> node, bool instant, bool showUpgradePanel) {
    if (!node) return ClosePanel();
    CenterOnIndex(node->Index(), instant, showUpgradePanel);
}

void SkillTabUI::InvokeUpgradeButton(int number) {
    CenterOnIndex(number, true, true);
    if (_visibleButtonsByIndex.contains(number)) VisibleNode(number)->Button()->onClick();
}

void SkillTabUI::CenterOnNormalized(float position, bool instant) {
    if (instant) {
        scrollRect->SetVerticalNormalizedPosition(position);
        FinishCentring();
        return;
    }
    _scrollTween = TweenUtils::DOVerticalNormalizedPos(scrollRect, position, UIMotion::PageSnapDuration(),
                                                       {.ease = Ease::OutQuart, .useUnscaledTime = true});
    _scrollTween.OnComplete(this, [this] { FinishCentring(); });
}

void SkillTabUI::FinishCentring() {
    _lastNormY = scrollRect->VerticalNormalizedPosition();
    RebindVisibleButtons();
}

void SkillTabUI::FocusActiveSkillNextFrame() {
    if (!IsActiveAndEnabled() || _buttonPools.empty()) return;
    _focusActiveSkillRoutine.Cancel();
    _focusActiveSkillRoutine = StartRoutine(CenterNextFrameAsync());
}

Task<> SkillTabUI::CenterNextFrameAsync() {
    ClosePanel();
    co_await NextFrame();
    co_await NextFrame();
    CenterOnIndex(SkillProgress::NextNumber(), true, false);
}

void SkillTabUI::ClosePanel() {
    upgradePanel->Hide();
    _lastNormY.reset();
}

void SkillTabUI::SyncBackground() {
    // After a jump the last bought upgrade has no node; the glow then waits just beyond that end of the viewport.
    const float top = (1 - scrollRect->VerticalNormalizedPosition()) * ScrollableLength();
    const float bottom = top + scrollRect->Viewport()->Size().y;
    const float depth =
        std::clamp(DepthOf(SkillProgress::NextNumber() - 1), top - 2 * virtualItemHeight, bottom + virtualItemHeight);
    skillBackgroundHandler->SyncPosition(scrollRect->Content()->TransformPoint({0, -depth, 0}));
}

void SkillTabUI::OnFrame() {
    if (_buttonPools.empty()) return;
    const float position = scrollRect->VerticalNormalizedPosition();
    if (std::abs(position - _lastVirtualNormY) >= scrollChangeThreshold) RebindVisibleButtons();
    SyncBackground();
    if (_lastNormY && *_lastNormY != position) ClosePanel();
}

} // namespace menu
