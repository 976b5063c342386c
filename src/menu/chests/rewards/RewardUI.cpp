#include "menu/chests/rewards/RewardUI.h"

#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/rewards/ChestResources.h"
#include "data/enums/RewardType.h"
#include "data/rewards/DataRewardResult.h"
#include "engine/render/Sprite.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/TweenOptions.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/MainSceneHandler.h"
#include "menu/chests/rewards/RewardCard.h"

namespace menu {
namespace {

constexpr float kBackdropAlpha = 0.97f;
constexpr float kShakeSeconds = 1;
constexpr float kShakeStrength = 1;

} // namespace

REGISTER_COMPONENT(RewardUI)

void RewardUI::InitView() {
    Reset();
    root->SetActive(false);
    for (const Ref<Button>& button : {backButton, okButton}) {
        button->onClick.Unsubscribe(this);
        button->onClick.Subscribe(this, [this] {
            Hide();
            MainSceneHandler::UpdateDetails();
        });
    }
}

void RewardUI::Show() {
    root->SetActive(true);
}

std::vector<RewardUI::CardContent> RewardUI::ListCards(const DataRewardResult& result) {
    std::vector<CardContent> cards;
    if (result.coinReward >= 1) cards.push_back({RewardType::Coin, 0, std::to_string(result.coinReward)});
    for (const auto& [type, rarity] : result.turretRewards)
        cards.push_back({RewardType::Turret, static_cast<int>(type), fmt::format("({}, {})", type, rarity)});
    for (const auto& [type, rarity] : result.abilityTypes)
        cards.push_back({RewardType::Ability, 0, fmt::format("({}, {})", type, rarity)});

    std::map<TurretType, int> unlisted;
    for (const BlueprintItem& prints : result.blueprintItems)
        unlisted[prints.turretType] += prints.count;
    for (const BlueprintItem& prints : result.blueprintItems) {
        if (const auto sum = unlisted.extract(prints.turretType))
            cards.push_back({RewardType::Blueprint, static_cast<int>(sum.key()), std::to_string(sum.mapped())});
    }
    for (const GreenBlueprintItem& prints : result.greenBlueprintItems)
        cards.push_back({RewardType::Greenprint, 0, std::to_string(prints.count)});
    return cards;
}

Task<> RewardUI::UpdateData(DataRewardResult result, ChestData chest) {
    const TweenOptions opening{.ease = UIMotion::PopupOpenEasing(), .useUnscaledTime = true};
    chestIcon->SetSprite(chest.chestIcon);
    TweenUtils::DOKill(panel);
    TweenUtils::DOScale(panel, 1, UIMotion::PopupEnterDuration(), opening);
    TweenUtils::DOFade(blackOverlayImage, kBackdropAlpha, UIMotion::PopupEnterDuration(), opening);
    co_await WaitFor(TweenUtils::DOShakeScale(chestIcon->GetTransform(), kShakeSeconds, kShakeStrength));
    chestIcon->SetSprite(chest.chestOpenIcon);

    ResetCards();
    const std::vector<CardContent> cards = ListCards(result);
    Tween pop;
    for (size_t i = 0; i < std::min(cards.size(), rewardCards.size()); ++i) {
        rewardCards[i]->UpdateRewardCard(GetRewardIcon(cards[i].type, cards[i].turretNumber), cards[i].text);
        rewardCards[i]->SetActive(true);
        pop = TweenUtils::DOScaleFrom(rewardCards[i]->GetTransform(), GetRewardTargetScale(cards[i].type),
                                      UIMotion::RewardPopDuration(), 0.0f,
                                      {.ease = Ease::OutCubic, .useUnscaledTime = true});
    }
    co_await WaitFor(pop);
}

void RewardUI::Hide() {
    const TweenOptions closing{.ease = UIMotion::PopupCloseEasing(), .useUnscaledTime = true};
    TweenUtils::DOScale(panel, 0, UIMotion::PopupExitDuration(), closing).OnComplete(this, [this] {
        root->SetActive(false);
    });
    TweenUtils::DOFade(blackOverlayImage, 0, UIMotion::PopupExitDuration(), closing);
}

void RewardUI::Reset() {
    TweenUtils::DOFade(blackOverlayImage, 0, 0);
    panel->SetLocalScale(Vec3(0));
    ResetCards();
}

void RewardUI::ResetCards() {
    for (const Ref<RewardCard>& card : rewardCards) {
        card->Reset();
        card->SetActive(false);
    }
}

Sprite RewardUI::GetRewardIcon(RewardType type, int amount) const {
    if (type != RewardType::Turret && type != RewardType::Blueprint) return defaultSprite;
    const auto turret = AppData::Instance()->GetTurretItemDataByType(static_cast<TurretType>(amount));
    if (!turret) return defaultSprite;
    return type == RewardType::Turret ? turret->sprite : turret->blueprintSprite;
}

Vec3 RewardUI::GetRewardTargetScale(RewardType type) const {
    return Vec3(type == RewardType::Blueprint || type == RewardType::Greenprint ? printRewardScale : 1);
}

} // namespace menu
