/*
 * Lines up the enemies and then the bosses along the two paths of one battle chapter and takes
 * pictures of them standing, under effects and dying. Both entries first start a quiet battle with
 * the main hall switched off, then spawn units and move each one to a chosen distance from the end
 * of its path, which spreads them over the picture.
 */
#include "battle/damage/feedback/FeedbackManager.h"
#include "battle/enemies/bosses/BaseBoss.h"
#include "battle/enemies/units/BaseEnemy.h"
#include "battle/hall/MainHall.h"
#include "battle/roads/PathManager.h"
#include "data/AppData.h"
#include "playtest/Playtest.h"
#include "support/BattleDriver.h"

namespace playtest {

using namespace battle;
using support::BattleDriver;

namespace {

constexpr int kTwoPathChapter = 2;

void StartQuietBattle(support::Harness& game) {
    BattleDriver(game).Start({.chapter = kTwoPathChapter});
    const Ref<MainHall> hall = PathManager::Instance()->MainHall();
    hall->UpdateDate(1e6f, 0, 1000);
    hall->SetEnabled(false);
    FeedbackManager::Instance()->SetShowDamageFeedback(true);
}

/// Puts the unit that many way points before the end of its path.
void Advance(BaseMover& mover, int pointsLeft) {
    // Counts back from the last way point: with 20 points and pointsLeft 3 the index is 20 - 1 - 3
    // = 16. The path must have more points than pointsLeft, or the index turns negative.
    mover.SetPaths(mover.Paths(), {}, static_cast<int>(mover.Paths().size()) - 1 - pointsLeft);
}

void Enemies(support::Harness& game) {
    StartQuietBattle(game);
    std::vector<Ref<BaseEnemy>> enemies;
    for (const EnemyData& enemy : AppData::Instance()->enemyResources->enemiesData) {
        // Entries without a template are skipped, so index counts the spawned enemies and the
        // spacing has no gaps.
        if (!enemy.objectTemplate) continue;
        const int index = static_cast<int>(enemies.size());
        enemies.push_back(BattleDriver::SpawnEnemy(enemy.enemyType, index < 8 ? 1 : 25, 1 + index % 2));
        // Neighbours share a distance, since the division drops the remainder: enemies 0 and 1 get
        // 3 points, 2 and 3 get 6, 4 and 5 get 9.
        Advance(*enemies.back()->Mover(), 3 + index / 2 * 3);
    }
    game.Wait(0.6);
    TakePicture(game, "enemies");

    for (size_t i = 0; i < enemies.size(); ++i) {
        enemies[i]->ApplyVisualEffect(static_cast<EnemyVfxType>(i % 5), 10);
        enemies[i]->Stun(i % 5 == 0 ? 10 : 0, 30);
    }
    game.Wait(0.9);
    // Enemies 6 and 7 are picked by index, so at least eight must have been spawned.
    enemies[6]->Die();
    enemies[7]->TakeDamage({20, ClassType::Swift, true, {}});
    game.Wait(0.1);
    TakePicture(game, "enemies-effects");
}

void Bosses(support::Harness& game) {
    StartQuietBattle(game);
    const std::vector<BossData>& all = AppData::Instance()->bossResources->bossDatas;
    constexpr size_t kPerPicture = 4;
    // Nine bosses would make three pictures of 4, 4 and 1; std::min ends the last group at the end
    // of the list.
    for (size_t first = 0; first < all.size(); first += kPerPicture) {
        std::vector<Ref<BaseBoss>> bosses;
        for (size_t i = first; i < std::min(first + kPerPicture, all.size()); ++i) {
            bosses.push_back(BattleDriver::SpawnBoss(all[i].bossType, 1 + static_cast<int>(i % 2)));
            Advance(*bosses.back()->Mover(), i - first < 2 ? 3 : 14);
        }
        game.Wait(3.9);
        TakePicture(game, fmt::format("bosses-{}", first / kPerPicture + 1));
        // Clears the group so that it does not stand in the next picture.
        BattleDriver::KillAllEnemies();
        game.Wait(0.55);
        if (first == 0) TakePicture(game, "bosses-death");
        game.Wait(3);
    }
}

const GalleryEntry kEnemies({"enemies", Enemies});
const GalleryEntry kBosses({"bosses", Bosses});

} // namespace
} // namespace playtest
