#pragma once

#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "data/design/menus/FeatureResources.h"
#include "data/enums/CardTypes.h"
#include "data/enums/MenuTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace menu {

enum class IntroduceItemType : uint8_t {
    None = 0,
    Card = 1,
    Enemy = 2,
    Boss = 3,
    Chapter = 4,
    Feature = 5,
    LevelUp = 6
};

/// What one announcement shows. The texts are keys, except for a level-up's title, which is the level.
struct IntroduceItemUIData {
    /// The number under which the profile remembers it.
    int ID = 0;
    IntroduceItemType itemType = IntroduceItemType::None;
    Sprite itemSprite = {};
    std::string title = {};
    std::string subTitleText = {};
    std::string description = {};
    VideoType videoType = VideoType::None;
    ClassType classType = ClassType::None;
    Vec3 itemImageScale{1};
    /// The picture is unlocked when it appears, and flies to the target on closing.
    bool hasAnimation = false;
    Ref<Transform> targetAnimation = {};

    bool ContainVideo() const { return videoType != VideoType::None; }
    bool IsPassedAnnouncement() const;
    /// The caller saves.
    void MarkPassed() const;
};

// The records of what the design data holds.
IntroduceItemUIData Introduce(const ChapterConfig& chapter);
IntroduceItemUIData Introduce(const FeatureData& feature, VideoType video);
IntroduceItemUIData Introduce(const BossData& boss);
IntroduceItemUIData Introduce(const EnemyData& enemy);
IntroduceItemUIData Introduce(const TurretItemData& turret);
IntroduceItemUIData Introduce(const AbilityData& ability);
IntroduceItemUIData IntroduceLevel(int level);
/// The last chapter is won; each mode has its own end.
IntroduceItemUIData IntroduceCampaignEnd(const ChapterConfig& lastChapter, bool isEpic);

} // namespace menu
