#pragma once

#include "data/enums/CurrencyType.h"
#include "data/enums/MenuTypes.h"
#include "data/enums/RewardType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"
#include "menu/shell/ScreenData.h"

namespace menu {
class SkillTabUI;
class SkillUpgradePanel;
} // namespace menu

namespace data {

// What the skill page and the battle tab hand to their views.

struct SkillButtonData : menu::ScreenData {
    Ref<menu::SkillUpgradePanel> upgradePanel;
    Ref<menu::SkillTabUI> skillTabUI;
    int index = 0;
};

struct SkillUpgradeData : menu::ScreenData {
    SkillType skillType = SkillType::None;
    Vec3 position{};
    Ref<menu::SkillTabUI> skillTabUI;
    int skillIndex = 0;
};

struct CardToUnlockViewData : menu::ScreenData {
    Sprite backGround;
    Sprite card;
    Sprite type;
};

struct ChapterMissionViewData : menu::ScreenData {
    Sprite chapterSprite;
};

struct DailyRewardData {
    RewardType Type = RewardType::None;
    CurrencyType currency = CurrencyType::None;
    int Amount = 0;
    FIELDS(Type, currency, Amount)
};

} // namespace data
