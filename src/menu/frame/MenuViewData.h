#pragma once

#include "data/enums/CurrencyType.h"
#include "data/enums/MenuTypes.h"
#include "data/enums/RewardType.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"
#include "foundation/ui/ScreenData.h"

namespace menu {

class SkillTabUI;
class SkillUpgradePanel;

// What the skill page and the battle tab hand to their views.

struct SkillButtonData : ScreenData {
    Ref<SkillUpgradePanel> upgradePanel;
    Ref<SkillTabUI> skillTabUI;
    int index = 0;
};

struct SkillUpgradeData : ScreenData {
    SkillType skillType = SkillType::None;
    Vec3 position{};
    Ref<SkillTabUI> skillTabUI;
    int skillIndex = 0;
};

/// Spare: made for `CardToUnlockView`.
struct CardToUnlockViewData : ScreenData {
    Sprite backGround;
    Sprite card;
    Sprite type;
};

/// Spare: made for `ChapterMissionView`.
struct ChapterMissionViewData : ScreenData {
    Sprite chapterSprite;
};

} // namespace menu
