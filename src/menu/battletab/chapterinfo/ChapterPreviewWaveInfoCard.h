#pragma once

#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace menu {

/// Without a name or an icon, the card keeps those of its template.
struct ChapterPreviewEnemyDto {
    std::string EnemyName = {};
    int EnemyCount = 0;
    Sprite EnemyIcon = {};
};

/// How many enemies of one kind, or how many bosses, a chapter sends.
class ChapterPreviewWaveInfoCard : public Component {
public:
    void UpdateView(const ChapterPreviewEnemyDto& enemy);

private:
    Ref<Text> titleText, enemyCount;
    Ref<Image> enemyIcon;
    FIELDS(titleText, enemyCount, enemyIcon)
};

} // namespace menu
