#include "menu/announcements/AnnouncementIdHandler.h"

#include "data/design/cards/AbilityResources.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/enemies/BossResources.h"
#include "data/design/enemies/EnemyResources.h"
#include "foundation/Errors.h"
#include "foundation/encoding/StringToInt.h"

namespace menu::AnnouncementIdHandler {

int JoinId(std::string_view prefixWord, int id) {
    constexpr int kLargestId = 999;
    if (id < 0) throw FormatError("An announced record has a negative id");
    if (id > kLargestId) throw std::overflow_error("An announced record has an id above 999");
    return std::stoi(std::to_string(StringToInt::GetDeterministicInt(prefixWord)) + std::to_string(id));
}

int GetUniqueId(const data::BossData& boss) {
    return JoinId("Boss", boss.id);
}

int GetUniqueId(const data::EnemyData& enemy) {
    return JoinId("Enemy", enemy.id);
}

int GetUniqueId(const data::ChapterConfig& chapter) {
    return JoinId("ChapterIndex", chapter.id);
}

int GetUniqueId(const data::TurretItemData& turret) {
    return JoinId("Turret", turret.id);
}

int GetUniqueId(const data::AbilityData& ability) {
    return JoinId("Ability", ability.id);
}

} // namespace menu::AnnouncementIdHandler
