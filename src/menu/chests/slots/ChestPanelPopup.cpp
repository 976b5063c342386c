#include "menu/chests/slots/ChestPanelPopup.h"

#include "app/NavigationManager.h"
#include "app/rewards/ChestIconView.h"
#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/shop/ShopResources.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/logging/OrvCrashDebug.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/chests/slots/ChestAdButton.h"
#include "menu/chests/slots/ChestPanelBarView.h"

namespace menu {

using NumberUtils::FormatAmount;

namespace {

RewardType GetDisplayRewardType(RewardType type) {
    if (type == RewardType::Blueprint) return RewardType::RandomBlueprint;
    return type == RewardType::Greenprint ? RewardType::RandomGreenprint : type;
}

bool IsRandomPrint(RewardType type) {
    return type == RewardType::RandomBlueprint || type == RewardType::RandomGreenprint;
}

RewardItemDTO AsDisplayed(RewardItemDTO item) {
    item.rewardType = GetDisplayRewardType(item.rewardType);
    if (!IsRandomPrint(item.rewardType)) return item;
    const RewardData* look = AppData::Instance()->shopResources->GetRewardData(item.rewardType);
    if (!look) {
        OrvCrashDebug::LogWarning(
            fmt::format("ChestPanelPopup missing ShopResources reward data for {}", item.rewardType));
        return item;
    }
    item.icon = look->icon;
    item.background = look->background;
    item.color = look->rewardColor;
    item.text = look->title;
    return item;
}

std::string ChapterText(int chapterIndex) {
    const bool isFirstBattle = chapterIndex < 0;
    return isFirstBattle ? Localize("ProfileTutorial") : Localize("Chapter") + " " + FormatAmount(chapterIndex + 1);
}

} // namespace

REGISTER_COMPONENT(ChestPanelPopup)

void ChestPanelPopup::OnCreated() {
    closeButton->onClick.Subscribe(this, [] { app::CloseTopPopup(); });
    deleteChestButton->OnClick().Subscribe(this, [this] { onDeleteChestButtonClicked(); });
}

void ChestPanelPopup::Show(const ChestPanelDto& dto, const ChestPanelBarDto& barDto, ChestViewState state) {
    closeWhenOnTop = false;
    chestIconView->UpdateView(dto.ChestType);
    chestChapter->SetText(ChapterText(dto.ChestChapter));
    chestWave->SetText(Localize("Wave") + " " + FormatAmount(dto.Wave));
    chestName->SetText(Localize(dto.Name));
    unlockTimeText->SetText(FormatAmount(dto.UnlockTime));
    unlockTimeRow->SetActive(dto.UnlockTime > 0);
    deleteChestButton->UpdateChances(dto.CurrentDeleteCount, dto.MaxDeleteCount);
    onDeleteChestButtonClicked = dto.OnDeleteChestButtonClicked;
    UpdateRewardViews(dto.Rewards);
    UpdatePanelBars(barDto, state);
    app::PlaySfx(EClipType::ChestWindowOpen);
}

void ChestPanelPopup::PlayShowAnimation() {
    constexpr Vec3 kHop{0, 14, 0};
    chestTween.Complete();
    chestTween = Sequence::Create(this, {.useUnscaledTime = true})
                     .Chain(TweenUtils::DOPunchLocalPosition(chestIconView->GetTransform(), kHop,
                                                             UIMotion::MoveDuration(), {.ease = Ease::OutCubic}));
}

void ChestPanelPopup::Close() {
    closeWhenOnTop = true;
    CloseIfOnTop();
}

/// Asked again each frame until `Hide`, because the navigation drops a close while another runs.
void ChestPanelPopup::OnFrame() {
    if (closeWhenOnTop) CloseIfOnTop();
}

void ChestPanelPopup::CloseIfOnTop() {
    const std::vector<Ref<app::UIPopup>> popups = app::NavigationManager::Instance()->PopupList();
    if (!popups.empty() && popups.back().Get() == this) app::CloseTopPopup();
}

RewardItems ChestPanelPopup::MergeForPreview(const RewardItems& rewards) {
    RewardItems merged;
    for (const RewardItemDTO& item : rewards) {
        const RewardType type = GetDisplayRewardType(item.rewardType);
        const auto same = std::ranges::find_if(merged, [&](const RewardItemDTO& entry) {
            return entry.rewardType == type && (IsRandomPrint(type) || entry.text == item.text);
        });
        if (same == merged.end()) {
            merged.push_back(AsDisplayed(item));
        } else {
            same->amount += item.amount;
        }
    }
    return merged;
}

void ChestPanelPopup::UpdateRewardViews(const ChestRewardDTO& rewards) {
    const RewardItems merged = MergeForPreview(rewards.rewards);
    for (size_t i = 0; i < rewardViews.size(); ++i) {
        rewardViews[i]->SetActive(i < merged.size());
        if (i >= merged.size()) continue;
        rewardViews[i]->UpdateView(merged[i]);
        rewardViews[i]->SetAmountText("x" + FormatAmount(merged[i].amount));
    }
}

void ChestPanelPopup::UpdatePanelBars(const ChestPanelBarDto& barDto, ChestViewState state) {
    const std::pair<ChestViewState, Ref<ChestPanelBarView>> bars[] = {{ChestViewState::Locked, lockedBar},
                                                                      {ChestViewState::Unlocking, unlockingBar},
                                                                      {ChestViewState::Queued, queuedBar},
                                                                      {ChestViewState::Free, freeBar}};
    for (const auto& [barState, bar] : bars) {
        bar->SetActive(barState == state);
        if (barState == state) bar->InitView(barDto);
    }
}

void ChestPanelPopup::UpdateGemCosts(int singleCost, int bothCost) {
    if (closeWhenOnTop) return; // The chest that it waited for is ready, and its own price is another one.
    for (const Ref<ChestPanelBarView>& bar : {lockedBar, unlockingBar, queuedBar})
        bar->UpdateGemCosts(singleCost, bothCost);
}

void ChestPanelPopup::UpdateChanceCounts(int deleteCount, int maxDeleteCount, int speedUpCount, int maxSpeedUpCount) {
    deleteChestButton->UpdateChances(deleteCount, maxDeleteCount);
    unlockingBar->UpdateSpeedUpChanceCount(speedUpCount, maxSpeedUpCount);
}

void ChestPanelPopup::UpdateTimer(TimeSpan remaining) {
    unlockingBar->UpdateTimer(remaining);
}

void ChestPanelPopup::UpdateDeleteTimer(TimeSpan remaining) {
    deleteChestButton->UpdateResetTimer(remaining);
}

void ChestPanelPopup::UpdateSpeedUpTimer(TimeSpan remaining) {
    unlockingBar->UpdateSpeedUpTimer(remaining);
}

} // namespace menu
