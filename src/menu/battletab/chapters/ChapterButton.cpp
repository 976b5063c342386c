#include "menu/battletab/chapters/ChapterButton.h"

#include "app/AppUI.h"
#include "app/NavigationManager.h"
#include "app/rewards/RewardView.h"
#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/shop/ShopResources.h"
#include "data/progression/ProgressionSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/text/NumberUtils.h"
#include "menu/battletab/BattleTabUI.h"
#include "menu/battletab/chapterinfo/ChapterPreviewPopUp.h"
#include "menu/battletab/chapters/MileStoneRewardCard.h"
#include "menu/battletab/chapters/MileStoneRewardItem.h"

namespace menu {
namespace {

constexpr float kStripeAlpha = 0.2f;

/// Null when the reward's amount names no tower.
std::shared_ptr<TurretItemData> TurretOf(const Reward& reward) {
    const auto type = static_cast<TurretType>(reward.Amount & 0xff);
    return IsDefined(type) && type != TurretType::None ? AppData::Instance()->GetTurretItemDataByType(type) : nullptr;
}

void ShowReward(app::RewardView& view, const Reward& reward) {
    view.InitView();
    if (reward.rewardType == RewardType::Turret) {
        const std::shared_ptr<TurretItemData> turret = TurretOf(reward);
        const RewardData* look = app::RewardView::GetRewardData(RewardType::Turret);
        if (!turret || !look) return;
        view.UpdateView(look->background, turret->sprite, Color::White(), 1, RewardType::Turret);
    } else {
        // An ability's amount is the number of its card, and an amount of 0 is left for the battle to decide.
        view.UpdateView(reward, reward.Amount > 0 && reward.rewardType != RewardType::Ability);
    }
    view.ForceScaleUp();
}

} // namespace

REGISTER_COMPONENT(ChapterButton)

std::vector<Reward> ChapterButton::MergeRewards(const ChapterConfig& chapter) {
    std::vector<Reward> merged;
    for (const ChapterReward& list : chapter.chapterRewards) {
        for (const Reward& reward : list.chapterRewards) {
            const auto same = std::ranges::find(merged, reward.rewardType, &Reward::rewardType);
            if (same == merged.end()) {
                merged.push_back({.rewardType = reward.rewardType, .Amount = reward.Amount, .chance = reward.chance});
            } else if (reward.rewardType != RewardType::Turret && reward.rewardType != RewardType::Ability) {
                same->Amount += reward.Amount;
            }
        }
    }
    merged.resize(std::min(merged.size(), kMostRewards));
    return merged;
}

void ChapterButton::InitView() {
    mainButton->onClick.Subscribe(this, &ChapterButton::OnButtonClick);
    mainButton->SetMeaning("a chapter");
    chapterPreviewButton->onClick.Subscribe(this, [this] { ShowPreview(); });
}

void ChapterButton::UpdateView(Asset<ChapterConfig> chapter) {
    config = std::move(chapter);
    Owner()->SetName(fmt::format("Chapter {}", Season()));
    background->SetColor(Color::Black().WithAlpha(Season() % 2 == 0 ? kStripeAlpha : 0));
    icon->SetSprite(config->icon);
    icon->SetColor(config->isComingSoon ? Color::Black() : Color::White());
    title->SetText(config->GetChapterDisplayName());
    chapterNumberText->SetText(NumberUtils::FormatAmount(Season() + 1));
    waveText->SetText(fmt::format("{}-0", Season() + 1));

    isLocked = ProgressionSystem::GetLastUnlockedChapter() < Season();
    lockedView->SetActive(isLocked);
    lockedViewImage->SetSprite(config->icon);
    ShowRewards();
    InitMileStones();
}

void ChapterButton::ShowRewards() {
    rewardRow->DestroyChildren();
    rewardRow->SetActive(!config->isComingSoon);
    for (const Reward& reward : MergeRewards(*config))
        ShowReward(*rewardViewTemplate.Instantiate<app::RewardView>(rewardRow), reward);
}

void ChapterButton::InitMileStones() {
    mileStoneRewardCardPlace->DestroyChildren();
    mileStoneRewardCards.clear();
    mileStoneUnlocksPlace->DestroyChildren();
    unlockSection->SetActive(false);
    if (AppData::Instance()->isEpic) return;

    std::map<int, std::vector<MileStoneRewardData>> rowsByWave;
    for (const auto& row : AppData::Instance()->mileStoneRewardDataRepository->GetRelatedChapterRewards(Season())) {
        if (row.wave > 0) {
            rowsByWave[row.wave].push_back(row);
            continue;
        }
        rewardViewGameItem.Instantiate<MileStoneRewardItem>(mileStoneUnlocksPlace)->Init(row);
        unlockSection->SetActive(true);
    }
    for (const auto& [wave, rows] : rowsByWave) {
        const auto card = mileStoneRewardCardTemplate.Instantiate<MileStoneRewardCard>(mileStoneRewardCardPlace);
        card->Init(rows);
        card->Owner()->SetAsFirstSibling();
        mileStoneRewardCards.push_back(card);
    }
}

float ChapterButton::ProgressHeight(int wavesPassed, Ref<Transform> line) const {
    for (auto card = mileStoneRewardCards.rbegin(); card != mileStoneRewardCards.rend(); ++card) {
        if ((*card)->Wave() > wavesPassed) continue;
        const Rect bounds = RectTransform::Of(*card)->BoundsIn(line);
        return bounds.Center().y + bounds.Size().y / 2;
    }
    return marker->BoundsIn(line).Center().y;
}

void ChapterButton::OnButtonClick() {
    if (config->isComingSoon) return app::ShowToast(Localize("_MSG_COMING_SOON"));
    if (isLocked) return app::ShowToast(Localize("_MSG_UNLOCK_PREVIOUS_CHAPTERS_FIRST"));

    const Vec3 from = icon->GetTransform()->Position();
    AppData::Instance()->SetCurrentChapter(Season());
    app::NavigationManager::Instance()->ShowMenu(app::UIScreenName::MainMenu);
    BattleTabUI::Instance()->ChangeChapterViewSprite(config->icon, from.x, from.y, config->levelName);
    BattleTabUI::Instance()->UpdateChapterDetailPopup(*config);
    app::PlaySfx(EClipType::BottonPositive);
}

void ChapterButton::ShowPreview() const {
    app::NavigationManager::Instance()
        ->ShowPopup<ChapterPreviewPopUp>(app::UIScreenName::ChapterPreviewPopUp)
        ->InitView(*config);
}

} // namespace menu
