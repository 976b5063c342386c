#include "menu/announcements/IntroduceItemUIData.h"

#include "app/media/VideoManager.h"
#include "data/CurrentSave.h"
#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/menus/FeatureResources.h"
#include "data/enums/MenuTypes.h"
#include "data/save/UserProfile.h"
#include "foundation/text/Messages.h"
#include "foundation/text/NumberUtils.h"
#include "menu/announcements/AnnouncementIdHandler.h"

namespace menu {
namespace {

using AnnouncementIdHandler::GetUniqueId;
using app::VideoManager;

constexpr int kLevelUpIdBase = 900000;

} // namespace

bool IntroduceItemUIData::IsPassedAnnouncement() const {
    return std::ranges::count(CurrentProfile().seenAnnouncements, ID) > 0;
}

void IntroduceItemUIData::MarkPassed() const {
    if (!IsPassedAnnouncement()) CurrentProfile().seenAnnouncements.push_back(ID);
}

IntroduceItemUIData Introduce(const ChapterConfig& chapter) {
    return {.ID = GetUniqueId(chapter),
            .itemType = IntroduceItemType::Chapter,
            .itemSprite = chapter.icon,
            .title = Messages::NewChapter,
            .subTitleText = chapter.levelName,
            .description = chapter.description};
}

IntroduceItemUIData Introduce(const FeatureData& feature, VideoType video) {
    return {.ID = feature.id,
            .itemType = IntroduceItemType::Feature,
            .itemSprite = feature.icon,
            .title = feature.title,
            .subTitleText = feature.subtitle,
            .description = feature.description,
            .videoType = video,
            .itemImageScale = Vec3(feature.iconScale, 1)};
}

IntroduceItemUIData Introduce(const BossData& boss) {
    return {.ID = GetUniqueId(boss),
            .itemType = IntroduceItemType::Boss,
            .itemSprite = boss.bossIcon,
            .title = Messages::NewBoss,
            .subTitleText = boss.bossName,
            .description = boss.bossDescription,
            .classType = boss.bossClass};
}

IntroduceItemUIData Introduce(const EnemyData& enemy) {
    return {.ID = GetUniqueId(enemy),
            .itemType = IntroduceItemType::Enemy,
            .itemSprite = enemy.enemyIcon,
            .title = Messages::NewEnemy,
            .subTitleText = enemy.enemyName,
            .description = enemy.enemyDescription,
            .videoType = VideoManager::GetVideoClipByEnemyType(enemy.enemyType),
            .classType = enemy.classType};
}

IntroduceItemUIData Introduce(const TurretItemData& turret) {
    return {.ID = GetUniqueId(turret),
            .itemType = IntroduceItemType::Card,
            .itemSprite = turret.sprite,
            .title = Messages::NewCard,
            .subTitleText = turret.itemName,
            .description = turret.description,
            .videoType = VideoManager::GetVideoClipByTurretType(turret.turretType),
            .classType = turret.classType};
}

IntroduceItemUIData Introduce(const AbilityData& ability) {
    return {.ID = GetUniqueId(ability),
            .itemType = IntroduceItemType::Card,
            .itemSprite = ability.sprite,
            .title = Messages::NewCard,
            .subTitleText = ability.abilityName,
            .description = ability.description,
            .videoType = VideoManager::GetVideoClipByAbilityType(ability.abilityType),
            .classType = ability.classType};
}

IntroduceItemUIData IntroduceLevel(int level) {
    return {.ID = kLevelUpIdBase + level,
            .itemType = IntroduceItemType::LevelUp,
            .title = NumberUtils::FormatAmount(level),
            .description = "_REACHED_LEVEL"};
}

IntroduceItemUIData IntroduceCampaignEnd(const ChapterConfig& lastChapter, bool isEpic) {
    return {.ID = AnnouncementIdHandler::JoinId(isEpic ? "EpicEnd" : "CampaignEnd", lastChapter.id),
            .itemType = IntroduceItemType::Chapter,
            .itemSprite = lastChapter.icon,
            .title = lastChapter.levelName,
            .subTitleText = "_MSG_LAST_CHAPTER_WON",
            .description = isEpic ? "" : "_EPIC_MODE_WAITS"};
}

} // namespace menu
