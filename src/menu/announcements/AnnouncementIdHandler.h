#pragma once

#include <string_view>

namespace data {
struct AbilityData;
struct BossData;
struct ChapterConfig;
struct EnemyData;
struct TurretItemData;
} // namespace data

/// The identifiers under which the profile remembers that new content was announced. They must never change.
namespace menu::AnnouncementIdHandler {

int GetUniqueId(const data::BossData& boss);
int GetUniqueId(const data::EnemyData& enemy);
int GetUniqueId(const data::ChapterConfig& chapter);
int GetUniqueId(const data::TurretItemData& turret);
int GetUniqueId(const data::AbilityData& ability);

/// The digits of the word's number, then those of the id. Throws for an id outside 0..999, which would not fit.
int JoinId(std::string_view prefixWord, int id);

} // namespace menu::AnnouncementIdHandler
