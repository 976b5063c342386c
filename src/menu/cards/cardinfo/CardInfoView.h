#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "data/enums/RewardType.h"
#include "foundation/Prelude.h"

#include <optional>

namespace engine {
class Button;
class Image;
class Slider;
class Text;
} // namespace engine
namespace app {
class VideoManager;
}
namespace battle {
class ClassTypeView;
}

namespace app {
class RewardView;
}

namespace menu {

class CardInfoBreadcrumbs;
class ItemsResourceView;
class MultiStateButton;
class PageScroller;
class StatInfoCard;
class UpgradeFlash;
struct CardFacts;
struct NextLevel;
struct UpgradePlan;

/// The face of the turret and ability info popups. Its controls are the popup's to bind.
class CardInfoView : public Component {
public:
    void ShowRank(RarityType rank, ClassType classType);
    void ShowFacts(const CardFacts& facts, const CardInfoBreadcrumbs& breadcrumbs);
    void ShowStats(const StatList& current, const StatList& next, const CardInfoBreadcrumbs& breadcrumbs);
    void ShowNextLevel(const NextLevel& next, const std::string& coinCost, bool locked);
    /// On the button that buys several levels at once.
    void ShowPlan(int currentLevel, const UpgradePlan& plan);
    /// For a spare card: the level of the one in the deck, and that an upgrade takes the prints which that one needs.
    void ShowSpareNote(std::optional<int> levelInDeck, std::string_view sharedPrintsKey);
    void CelebrateUpgrade();

    void OnCreated() override;

    Ref<Text> levelText;
    Ref<SceneObject> replaceableSceneObject;
    Ref<Button> exitButton;
    Ref<MultiStateButton> equipButton;
    Ref<Button> upgradeButton;
    Ref<Button> maxUpgradeButton;
    Ref<Button> disassembleButton;
    Ref<Button> jokerPlusButton;
    Ref<PageScroller> pages;
    Ref<app::VideoManager> videoManager;

private:
    void HandleLegendaryToken(int balance, int cost);

    Ref<Text> nameText;
    Ref<Text> rarityText;
    Ref<Text> descriptionText;
    Ref<Text> targetText;
    Ref<Image> cardSprite;
    Ref<Image> cardBackgroundImage;
    Ref<Image> rarityBanner;
    Ref<battle::ClassTypeView> classTypeView;
    std::vector<Ref<StatInfoCard>> statInfoCards;
    Ref<Text> coinCostText;
    RewardType printType = RewardType::Blueprint;
    Ref<app::RewardView> upgradeMaterialView;
    Ref<Image> blueprintImage;
    Ref<Text> blueprintCount;
    Ref<SceneObject> levelupArrow;
    Ref<Slider> printsBar;
    /// Its fill.
    Ref<Image> levelupView;
    Color levelUpColor;
    Color normalColor;
    Ref<SceneObject> legendaryTokenLine;
    Ref<ItemsResourceView> legendaryTokenResourceView;
    Ref<Text> legendaryTokenCountText;
    Ref<Text> planLevelText;
    Ref<SceneObject> planPrice;
    Ref<Text> planPriceText;
    Ref<SceneObject> spareNote;
    Ref<Text> spareNoteText;
    Ref<UpgradeFlash> upgradeFlash;
    FIELDS(levelText, replaceableSceneObject, exitButton, equipButton, upgradeButton, maxUpgradeButton,
           disassembleButton, jokerPlusButton, pages, videoManager, nameText, rarityText, descriptionText, targetText,
           cardSprite, cardBackgroundImage, rarityBanner, classTypeView, statInfoCards, coinCostText, printType,
           upgradeMaterialView, blueprintImage, blueprintCount, levelupArrow, printsBar, levelupView, levelUpColor,
           normalColor, legendaryTokenLine, legendaryTokenResourceView, legendaryTokenCountText, planLevelText,
           planPrice, planPriceText, spareNote, spareNoteText, upgradeFlash)
};

} // namespace menu
