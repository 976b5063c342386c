#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/EnemyTypes.h"
#include "data/enums/MenuTypes.h"
#include "engine/scene/Prefab.h"
#include "foundation/Prelude.h"

namespace engine {
class TemplateStage;
}

namespace app {

/// Plays the looping demonstration clip of a tower, ability, enemy or boss on its surface.
class VideoManager : public Component {
public:
    /// Each gives `None` for a type that has no clip of its own.
    static VideoType GetVideoClipByTurretType(TurretType type);
    static VideoType GetVideoClipByAbilityType(AbilityType type);
    static VideoType GetVideoClipByEnemyType(EnemyType type);
    static VideoType GetVideoClipByBossType(BossType type);

    /// Gives the clip played, which is the "Loading" one for a type without its own; empty when that is missing too.
    Prefab PlayVideo(VideoType type);

private:
    Ref<TemplateStage> videoPlayer;
    FIELDS(videoPlayer)
};

} // namespace app
