#include "menu/cards/skill/SkillTabUI.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/cards/skill/SkillProgress.h"
#include "menu/cards/skill/SkillTabBackgroundHandler.h"
#include "menu/cards/skill/SkillUpgradeButton.h"
#include "menu/cards/skill/SkillUpgradePanel.h"
#include "menu/shell/pager/MainMenuUIMenu.h"

#include <ranges>

namespace menu {

REGISTER_COMPONENT(SkillTabUI)

void SkillTabUI::InitView() {
    totalUpgradeCount = SkillProgress::LastNumber();
    scrollRect->Content()->SetSize(kVertical, ContentHeight());
    BuildPools();
    upgradePanel->InitView();
    lockedView->SetActive(CurrentProgression().IsFeatureLocked(FeatureType::SkillTab));
    if (const auto pager = MainMenuUIMenu::Instance()) {
        pager->onPageChange.Subscribe(this, [this](int page) {
            if (page == kSkillPage) FocusActiveSkill();
        });
    }
}

void SkillTabUI::BuildPools() {
    const std::pair<SkillType, Prefab> templates[] = {{SkillType::MaxHealth, healthUpgradeButtonTemplate},
                                                      {SkillType::Dps, damageUpgradeButtonTemplate},
                                                      {SkillType::AttackSpeed, attackSpeedUpgradeButtonTemplate}};
    poolPerType = std::clamp(poolPerType, 1, totalUpgradeCount);
    for (const auto& [stat, node] : templates) {
        for (int i = 0; i < poolPerType; ++i)
            buttonPools[stat].push_back(node.Instantiate<SkillUpgradeButton>(scrollRect->Content()->Owner()));
    }
}

void SkillTabUI::Show(ScreenDataPtr) {
    UpdateView();
    FocusActiveSkill();
}

float SkillTabUI::ContentHeight() const {
    return topMargin + bottomMargin + virtualItemHeight * static_cast<float>(totalUpgradeCount);
}

float SkillTabUI::ScrollableLength() const {
    return std::max(0.0f, ContentHeight() - scrollRect->Viewport()->Size().y);
}

float SkillTabUI::DepthOf(int number) const {
    const int row = totalUpgradeCount - std::clamp(number, FirstUpgradeNumber, totalUpgradeCount);
    return topMargin + virtualItemHeight * (static_cast<float>(row) + 0.5f);
}

void SkillTabUI::UpdateView() {
    if (buttonPools.empty()) return;
    lastBoundPosition = scrollRect->VerticalNormalizedPosition();
    const float offset = (1 - lastBoundPosition) * ScrollableLength() - topMargin;
    const int firstRow = std::max(0, static_cast<int>(std::max(0.0f, offset) / virtualItemHeight) - 1);
    const int statCount = static_cast<int>(buttonPools.size());
    const int highest = totalUpgradeCount - firstRow;
    const int lowest = std::max(FirstUpgradeNumber, highest - statCount * poolPerType + 1);

    SkillButtonData data;
    data.upgradePanel = upgradePanel;
    data.skillTabUI = this;
    visibleButtonsByIndex.clear();
    for (data.index = lowest; data.index <= highest; ++data.index) {
        // A number always gets the same node, so one that is being pressed or pointed at stays where it is.
        const auto& pool = buttonPools.at(AppData::GetMainHallUpgradeType(data.index));
        const Ref<SkillUpgradeButton> node = pool.at((data.index - 1) / statCount % poolPerType);
        RectTransform::Of(node)->SetAnchoredPosition({0, -DepthOf(data.index)});
        node->Show(data);
        visibleButtonsByIndex[data.index] = node;
    }
    const auto shown = std::views::values(visibleButtonsByIndex);
    for (const auto& [stat, pool] : buttonPools) {
        for (const Ref<SkillUpgradeButton>& node : pool)
            node->SetActive(std::ranges::find(shown, node) != shown.end());
    }
}

Ref<SkillUpgradeButton> SkillTabUI::VisibleNode(int number) const {
    const auto found = visibleButtonsByIndex.find(std::clamp(number, FirstUpgradeNumber, totalUpgradeCount));
    return found == visibleButtonsByIndex.end() ? Ref<SkillUpgradeButton>() : found->second;
}

Ref<Button> SkillTabUI::AvailableUpgradeButton() {
    const int next = SkillProgress::NextNumber();
    if (!VisibleNode(next)) CenterOnIndex(next, true, false);
    const Ref<SkillUpgradeButton> node = VisibleNode(next);
    return node ? node->Button() : Ref<Button>();
}

void SkillTabUI::CenterOnIndex(int number, bool instant, bool showUpgradePanel) {
    ClosePanel();
    scrollTween.Stop();
    scrollRect->StopMovement();
    Canvas::ForceUpdateCanvases();

    const float anchor = (showUpgradePanel ? ViewportAnchorY : CenterValue) * scrollRect->Viewport()->Size().y;
    const float length = ScrollableLength();
    const float position = length > 0 ? 1 - Clamp01((DepthOf(number) - anchor) / length) : 1;
    if (instant) {
        scrollRect->SetVerticalNormalizedPosition(position);
        FinishCentring();
        return;
    }
    scrollTween = TweenUtils::DOVerticalNormalizedPos(scrollRect, position, UIMotion::PageSnapDuration(),
                                                      {.ease = Ease::OutQuart, .useUnscaledTime = true});
    scrollTween.OnComplete(this, [this] { FinishCentring(); });
}

void SkillTabUI::FinishCentring() {
    restingPosition = scrollRect->VerticalNormalizedPosition();
    UpdateView();
}

void SkillTabUI::FocusActiveSkill() {
    if (!IsActiveAndEnabled() || buttonPools.empty()) return;
    focusRoutine.Cancel();
    focusRoutine = StartRoutine(CenterNextFrameAsync());
}

Task<> SkillTabUI::CenterNextFrameAsync() {
    ClosePanel();
    co_await NextFrame();
    co_await NextFrame();
    CenterOnIndex(SkillProgress::NextNumber(), true, false);
}

void SkillTabUI::ClosePanel() {
    upgradePanel->Hide();
    restingPosition.reset();
}

void SkillTabUI::OnFrame() {
    if (buttonPools.empty()) return;
    const float position = scrollRect->VerticalNormalizedPosition();
    if (std::abs(position - lastBoundPosition) >= scrollChangeThreshold) UpdateView();
    if (const auto lastBought = VisibleNode(SkillProgress::NextNumber() - 1))
        skillBackgroundHandler->SyncPosition(*lastBought->GetTransform());
    if (restingPosition && *restingPosition != position) ClosePanel();
}

} // namespace menu
