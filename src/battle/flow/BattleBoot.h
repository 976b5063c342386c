#pragma once

#include "foundation/Prelude.h"

namespace engine {
class ParticleSystem;
}
namespace data {
struct ChapterConfig;
}

namespace battle {

class BattleCamera;
class BattlePowers;
class GameManager;

/// Starts a battle: pools, screen, board, card draw and camera under the loading view, and then the waves.
class BattleBoot : public Component {
public:
    void Begin() { Start(Boot()); }
    const ChapterConfig* CurrentChapter() const { return currentChapter; }
    bool IsDone() const { return isDone; }

private:
    Task<> Boot();
    const ChapterConfig& ChosenChapter() const;
    Task<> InitiatePools();
    Task<> BuildBattle();
    /// From a random layout or the unfinished run.
    Task<> BuildBoard();
    void ReportStart();
    void Reveal();

    Ref<GameManager> game;
    Ref<BattleCamera> camera;
    Ref<BattlePowers> powers;
    Ref<SceneObject> poolParent;
    OptionalRef<ParticleSystem> cloudParticle;
    FIELDS(game, camera, powers, poolParent, cloudParticle)

    const ChapterConfig* currentChapter = nullptr;
    bool isDone = false;
};

} // namespace battle
