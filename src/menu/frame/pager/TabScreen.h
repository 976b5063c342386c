#pragma once

#include "app/navigation/UIBaseScreen.h"
#include "foundation/ui/IUIView.h"

namespace menu {

/// The pager's pages, from left to right.
inline constexpr int kShopPage = 0;
inline constexpr int kCollectionPage = 1;
inline constexpr int kBattlePage = 2;
inline constexpr int kSkillPage = 3;

/// A tab screen is known by the name of its object.
namespace TabNames {
inline constexpr const char* kShop = "ShopTabUI-Canvas";
inline constexpr const char* kCollection = "CollectionTabUI-Canvas";
inline constexpr const char* kBattle = "BattleTabUI-Canvas";
inline constexpr const char* kGuild = "GuildTabUI-Canvas";
inline constexpr const char* kSkill = "SkillTabUI-Canvas";
inline constexpr const char* kChapterSelection = "ChapterSelection-Canvas";
inline constexpr const char* kMergeTurret = "MergeTurretTabUI-Canvas";
inline constexpr const char* kMergeSkill = "MergeSkillTabUI-Canvas";
} // namespace TabNames

/// A page of the main menu. It gets `InitView` and one `Show` behind the splash, while it is still active, and then
/// `Show` each time the player arrives on it. It is inactive while it cannot be seen.
class TabScreen : public app::UIMenu, public IUIView {
public:
    void InitView() override {}
};

} // namespace menu
