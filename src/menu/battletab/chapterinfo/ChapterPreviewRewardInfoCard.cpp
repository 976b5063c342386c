#include "menu/battletab/chapterinfo/ChapterPreviewRewardInfoCard.h"

#include "app/rewards/ChestIconView.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/rewards/ChestResources.h"
#include "data/enums/RewardType.h"
#include "data/rewards/Reward.h"
#include "economy/chests/ChapterChestBonusRewardPolicy.h"
#include "economy/chests/ChestRewardHelper.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/ui/widgets/BubbleTail.h"
#include "menu/battletab/chapterinfo/ChestInfoElementView.h"

namespace menu {
namespace {

using economy::ChestRewardHelper;

int BaseAmount(RewardType type, const ChestData& chest, int season) {
    switch (type) {
    case RewardType::Coin:
        return ChestRewardHelper::CalculateCoinCount(chest, season, 1);
    case RewardType::Blueprint:
        return ChestRewardHelper::CalculateBlueprintCount(chest, season, 1);
    case RewardType::Greenprint:
        return ChestRewardHelper::CalculateGreenprintCount(chest, season, 1);
    default:
        return 0;
    }
}

std::vector<Reward> GetChestRewards(const ChestData& chest, int season) {
    std::vector<Reward> contents;
    for (const Reward& entry : chest.chestRewards) {
        const int amount = BaseAmount(entry.rewardType, chest, season);
        if (amount >= 1) contents.push_back({entry.rewardType, amount, Reward::kCertain});
    }
    const auto& bonuses = AppData::Instance()->chestResources->chapterChestBonusConfig;
    for (const Reward& bonus :
         economy::ChapterChestBonusRewardPolicy::GetPotentialRewards(bonuses, chest.chestType, season)) {
        if (bonus.chance > 0) contents.push_back(bonus);
    }
    return contents;
}

} // namespace

REGISTER_COMPONENT(ChapterPreviewRewardInfoCard)

void ChapterPreviewRewardInfoCard::OnCreated() {
    infoButton->onClick.Subscribe(this, &ChapterPreviewRewardInfoCard::OnButtonInfoClicked);
}

void ChapterPreviewRewardInfoCard::UpdateView(const ChapterConfig& chapter) {
    const ChestData* chest = AppData::Instance()->chestResources->Get(chestType);
    if (!chest) return SetActive(false);
    chestIconView->UpdateView(chestType);
    blueprintCount->SetText(fmt::format("X {}", BaseAmount(RewardType::Blueprint, *chest, chapter.season)));
    greenprintCount->SetText(fmt::format("X {}", BaseAmount(RewardType::Greenprint, *chest, chapter.season)));
    SetInfoData(GetChestRewards(*chest, chapter.season));
}

void ChapterPreviewRewardInfoCard::SetInfoData(const std::vector<Reward>& contents) {
    while (_rewardViews.size() < contents.size())
        _rewardViews.push_back(rewardTileTemplate.Instantiate<ChestInfoElementView>(rewardsContent));
    for (size_t i = 0; i < _rewardViews.size(); ++i)
        _rewardViews[i]->SetActive(i < contents.size());

    const auto append = [&](bool guaranteed) {
        int count = 0;
        for (size_t i = 0; i < contents.size(); ++i) {
            if ((contents[i].chance >= Reward::kCertain) != guaranteed) continue;
            _rewardViews[i]->Owner()->SetAsLastSibling();
            _rewardViews[i]->UpdateView(contents[i]);
            ++count;
        }
        return count;
    };
    append(true);
    mayInclude->SetAsLastSibling();
    mayInclude->SetActive(append(false) > 0);
}

void ChapterPreviewRewardInfoCard::OnButtonInfoClicked() {
    if (infoPanelCanvas->IsActive()) return; // A tap on the list reaches the card below it.
    infoPanelCanvas->SetActive(true);
    const Ref<RectTransform> bubble = RectTransform::Of(infoPanelCanvas);
    bubble->SetLocalScale(Vec3(1));
    Layout::RebuildNow(bubble);
    BubbleTail::PointAt(infoPanelCanvas->Owner(), bubble->ScreenToLocal(GetTransform()->Position()));
    infoPanelCanvas->SetAlpha(0);
    TweenUtils::DOFade(infoPanelCanvas, 1, animDuration);
    TweenUtils::DOScaleFrom(infoPanelCanvas->GetTransform(), Vec3(1), animDuration, 0.0f, {.ease = animEase});
    onInfoOpened();
}

void ChapterPreviewRewardInfoCard::CloseInfoPanel() {
    infoPanelCanvas->SetActive(false);
}

} // namespace menu
