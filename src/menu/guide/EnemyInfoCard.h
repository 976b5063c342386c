#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/EnemyTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace battle {
class ClassTypeView;
} // namespace battle

namespace menu {

/// An enemy or a boss in the guide. A tap opens its page.
class EnemyInfoCard : public Component {
public:
    void UpdateView(EnemyType type);
    void UpdateView(BossType type);
    void OnCreated() override;

private:
    void SetCardData(ClassType classType, const Sprite& picture, const std::string& nameKey);
    void OpenInfo();

    Ref<battle::ClassTypeView> classTypeView;
    Ref<Text> enemyNameText;
    Ref<Image> enemyImage;
    Ref<Button> button;
    FIELDS(classTypeView, enemyNameText, enemyImage, button)

    EnemyType _enemyType = EnemyType::None;
    BossType _bossType = BossType::None;
    bool _isBoss = false;
};

} // namespace menu
