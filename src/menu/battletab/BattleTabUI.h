#pragma once

#include "engine/tween/Tween.h"
#include "menu/frame/pager/TabScreen.h"

namespace engine {
class Button;
class Image;
class Sprite;
class Text;
} // namespace engine

namespace data {
struct ChapterConfig;
struct ChestData;
} // namespace data

namespace menu {
class ChestManager;
}

namespace menu {

class ChangeModeAction;
class ChapterDetails;
class RewardUI;
class UnlockChestWithGem;

/// The menu's home page: the current chapter's floating island, which opens the chapter list, and the Battle button.
class BattleTabUI : public TabScreen {
public:
    /// Empty outside the menu.
    static Ref<BattleTabUI> Instance() { return instance; }

    void InitView() override;
    /// Shows the current chapter.
    void Show(ScreenDataPtr data) override;
    void UpdateChapterDetailPopup(const ChapterConfig& chapter);
    /// The picture flies in from a point on the screen.
    void ChangeChapterViewSprite(const Sprite& sprite, float x, float y, const std::string& nameKey);
    void ShowUnlockChestWithGem(const ChestData& chest, std::function<void()> action, const std::string& price);

    Ref<Button> BattleButton() const { return battleButton; }
    Ref<Button> CurrentChapterButton() const { return currentChapterButton; }

    void OnBound() override { instance = this; }
    void OnEnabled() override;
    void OnDisabled() override { StopChapterImageFloat(); }

private:
    Task<> OpenChapterList();
    void ShowDifficulty(const ChapterConfig& chapter);
    void HandleMileStoneBadge();
    void StartChapterImageFloat();
    void StopChapterImageFloat();

    static inline Ref<BattleTabUI> instance;

    Ref<Button> battleButton, currentChapterButton;
    Ref<SceneObject> difficultyBadge;
    Ref<Image> chapterDifficultyImage;
    Ref<Text> chapterDifficultyText;
    /// At rest it lies on its anchor, unscaled.
    Ref<Image> chapterImage;
    Ref<SceneObject> mileStoneAvailableBadge;
    Ref<Text> chapterName;
    Ref<ChangeModeAction> changeModeAction;
    Ref<ChapterDetails> chapterDetails;
    float chapterFloatDistance = 50;
    float chapterFloatDuration = 1.8f;
    float chapterFloatScale = 1.015f;
    Ref<ChestManager> chestManager;
    Ref<RewardUI> rewardUI;
    Ref<UnlockChestWithGem> unlockChestWithGem;
    FIELDS(chestManager, battleButton, currentChapterButton, difficultyBadge, chapterDifficultyImage,
           chapterDifficultyText, chapterImage, mileStoneAvailableBadge, chapterName, changeModeAction, chapterDetails,
           chapterFloatDistance, chapterFloatDuration, chapterFloatScale, rewardUI, unlockChestWithGem)

    Tween chapterFloatTween, chapterScaleTween;
};

} // namespace menu
