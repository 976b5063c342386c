#include "menu/battletab/BattleTabUI.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/rewards/MileStoneRewardData.h"
#include "data/save/ProgressionData.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenUtils.h"
#include "menu/battletab/BattleLaunch.h"
#include "menu/battletab/ChangeModeAction.h"
#include "menu/battletab/ChapterDetails.h"
#include "menu/chests/rewards/RewardUI.h"
#include "menu/chests/slots/ChestManager.h"
#include "menu/chests/slots/UnlockChestWithGem.h"
#include "menu/frame/pager/ChapterSky.h"
#include "menu/frame/pager/MainMenuUIMenu.h"
#include "menu/frame/pager/TabManager.h"

namespace menu {
namespace {

constexpr float kListOpenDelay = 0.01f;
constexpr float kSwapSeconds = 0.2f;
constexpr float kShortestFloat = 0.1f;
constexpr Color kMediumColor{1, 0.92156863f, 0.015686275f, 1};
constexpr Color kHardColor = Color::Rgb(0xef4d55);

bool CanClaim(const MileStoneRewardData& milestone) {
    const Ref<AppData> appData = AppData::Instance();
    return milestone.wave != 0 && appData->IsWavePassed(milestone.ChapterIndex(), milestone.wave) &&
           !appData->IsMileStoneClaimed(milestone.MileStoneId());
}

} // namespace

REGISTER_COMPONENT(BattleTabUI)

void BattleTabUI::InitView() {
    rewardUI->InitView();
    unlockChestWithGem->InitView();
    changeModeAction->InitView();
    chestManager->Init();
    currentChapterButton->onClick.Unsubscribe(this);
    currentChapterButton->onClick.Subscribe(this, [this] { Start(OpenChapterList()); });
    battleButton->onClick.Unsubscribe(this);
    battleButton->onClick.Subscribe(this, BattleLaunch::OnBattleButtonClicked);
}

void BattleTabUI::ShowUnlockChestWithGem(const ChestData& chest, std::function<void()> action,
                                         const std::string& price) {
    unlockChestWithGem->UpdateView(chest, std::move(action), price);
}

void BattleTabUI::OnEnabled() {
    HandleMileStoneBadge();
    StartChapterImageFloat();
}

Task<> BattleTabUI::OpenChapterList() {
    const Ref<app::NavigationManager> navigation = app::NavigationManager::Instance();
    navigation->ShowLoading(true);
    co_await Seconds(kListOpenDelay);
    // The list hides the loading view once it is laid out.
    if (!navigation->ShowMenu(app::UIScreenName::ChapterSelectMenu)) navigation->ShowLoading(false);
    MainMenuUIMenu::Instance()->ChangePage(kBattlePage);
}

void BattleTabUI::Show(ScreenDataPtr) {
    const ChapterConfig& chapter = AppData::Instance()->GetCurrentLevelConfig();
    chapterImage->SetSprite(chapter.icon);
    chapterName->SetKey(chapter.levelName);
    UpdateChapterDetailPopup(chapter);
    HandleMileStoneBadge();
}

void BattleTabUI::ShowDifficulty(const ChapterConfig& chapter) {
    using enum ChapterDifficultyType;
    difficultyBadge->SetActive(CurrentProgression().lastUnlockedChapter == chapter.season);
    const ChapterDifficultyType difficulty = chapter.chapterDifficulty;
    chapterDifficultyText->SetKey("Difficulty" + EnumName(difficulty == None ? Easy : difficulty));
    if (difficulty == Easy) chapterDifficultyImage->SetColor(Color::White());
    if (difficulty == Medium) chapterDifficultyImage->SetColor(kMediumColor);
    if (difficulty == Hard || difficulty == VeryHard) chapterDifficultyImage->SetColor(kHardColor);
}

void BattleTabUI::UpdateChapterDetailPopup(const ChapterConfig& chapter) {
    if (const auto sky = TabManager::Instance()->ChapterSky()) sky->SetTheme(*chapter.chapterThemeConfig);
    ShowDifficulty(chapter);
    chapterDetails->SetChapter(chapter);
}

void BattleTabUI::HandleMileStoneBadge() {
    const std::vector<MileStoneRewardData>& milestones = AppData::Instance()->mileStoneRewardDataRepository->rewards;
    // The Epic mode's list of chapters has no milestones.
    mileStoneAvailableBadge->SetActive(!AppData::Instance()->isEpic && std::ranges::any_of(milestones, CanClaim));
}

void BattleTabUI::ChangeChapterViewSprite(const Sprite& sprite, float x, float y, const std::string& nameKey) {
    StopChapterImageFloat();
    const Ref<Transform> picture = chapterImage->GetTransform();
    const Vec3 rest = picture->Position();
    chapterImage->SetSprite(sprite);
    chapterName->SetKey(nameKey);
    picture->SetPosition({x, y, 0});
    chapterFloatTween = TweenUtils::DOMove(picture, rest, kSwapSeconds, {.ease = Ease::OutSine});
    chapterFloatTween.OnComplete(this, [this] {
        if (IsActive()) StartChapterImageFloat();
    });
}

void BattleTabUI::StartChapterImageFloat() {
    StopChapterImageFloat();
    const Ref<RectTransform> picture = RectTransform::Of(chapterImage);
    const float duration = std::max(chapterFloatDuration, kShortestFloat);
    const TweenOptions endless{
        .ease = Ease::InOutSine, .useUnscaledTime = true, .cycles = -1, .cycleMode = CycleMode::Yoyo};
    chapterFloatTween = TweenUtils::DOAnchorPosY(picture, std::abs(chapterFloatDistance), duration, endless);
    chapterScaleTween = TweenUtils::DOScale(picture, std::max(chapterFloatScale, 1.0f), duration, endless);
}

void BattleTabUI::StopChapterImageFloat() {
    chapterFloatTween.Stop();
    chapterScaleTween.Stop();
    const Ref<RectTransform> picture = RectTransform::Of(chapterImage);
    picture->SetAnchoredPosition(Vec2(0));
    picture->SetLocalScale(Vec3(1));
}

} // namespace menu
