#include "playtest/Playtest.h"
#include "playtest/checks/NewPlayer.h"
#include "playtest/checks/TemplateType.h"

#include "app/media/VideoManager.h"
#include "battle/powers/abilities/BaseAbility.h"
#include "battle/turrets/towers/BaseTurret.h"
#include "data/CurrentSave.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/DeckItemResources.h"
#include "data/design/chapters/GameLevelResources.h"
#include "data/design/menus/MenuResources.h"
#include "data/design/rewards/ChestResources.h"
#include "data/design/rewards/MileStoneRewardData.h"
#include "economy/rewards/CardFamilies.h"
#include "engine/assets/Content.h"

namespace playtest {

using namespace data;

namespace {

/// What a new player has, and what chapters, chests and milestones pay.
template <class Rewards>
std::set<typename Rewards::Type> CardsWithinReach(const AppData& design, MilestoneCategory category) {
    using Type = typename Rewards::Type;
    const std::vector<Type> owned = Rewards::OwnedTypes();
    std::set<Type> cards(owned.begin(), owned.end());
    const auto add = [&cards](const std::vector<Reward>& rewards) {
        for (const Reward& reward : rewards) {
            if (reward.rewardType == Rewards::kCardKind) cards.insert(CardTypeOf<Type>(reward).value_or(Type::None));
        }
    };
    for (const Asset<ChapterConfig>& chapter : design.gameLevelResources->chapterConfig)
        add(chapter->chapterRewards.at(ChapterConfig::kBattleRewardList).chapterRewards);
    for (const ChestData& chest : design.chestResources->chestDatas)
        add(chest.chestRewards);
    for (const MileStoneRewardData& row : design.mileStoneRewardDataRepository->rewards) {
        if (row.wave > 0 && row.category == category) cards.insert(ParseEnum<Type>(row.item).value_or(Type::None));
    }
    return cards;
}

template <class Rewards>
void CheckCards(const AppData& design, MilestoneCategory category, VideoType (*filmOf)(typename Rewards::Type)) {
    const auto reachable = CardsWithinReach<Rewards>(design, category);
    for (const auto card : EnumValues<typename Rewards::Type>()) {
        if (int(card) == 0) continue;
        if (!reachable.contains(card))
            Content::ReportProblem("design/chapters", 0,
                                   fmt::format("no player ever gets {}: it can be a chapter's battle reward", card));
        const VideoType film = filmOf(card);
        if (film == VideoType::None || !FindBy(design.videoResources->videoResources, &VideoData::videoType, film))
            Content::ReportProblem("design/menus/Videos.json", 0,
                                   fmt::format("{} needs a film, and a VideoType of its name", card));
    }
}

void CheckAllCards(support::Harness&, Json&) {
    const Ref<AppData> design = DataOfNewPlayer();
    CurrentPlayerData().SetPreTutorialData();
    CurrentPlayerData().SetPostTutorialCards();
    CheckCards<economy::TurretRewards>(*design, MilestoneCategory::Turret, app::VideoManager::GetVideoClipByTurretType);
    CheckCards<economy::AbilityRewards>(*design, MilestoneCategory::Ability,
                                        app::VideoManager::GetVideoClipByAbilityType);

    for (const auto& tower : design->deckItemResources->turrets)
        RequireType("design/cards/DeckItems.json", tower->turretTemplate, tower->turretType,
                    &battle::BaseTurret::TurretType);
    for (const AbilityData& ability : design->abilityResources->abilityDatas)
        RequireType("design/cards/Abilities.json", ability.objectTemplate, ability.abilityType,
                    &battle::BaseAbility::AbilityType);
}

const ContentCheck kCards({"cards", CheckAllCards});

} // namespace
} // namespace playtest
