#pragma once

#include "data/enums/CardTypes.h"
#include "engine/render/Sprite.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
class Text;
} // namespace engine
namespace battle {
class ClassTypeView;
}

namespace menu {

struct OpponentFacts {
    std::string nameKey;
    std::string descriptionKey;
    Sprite picture;
    ClassType classType = ClassType::None;
    /// Its mover tells how the unit moves.
    Prefab unitTemplate;
};

/// What the enemy and boss popups have in common: who it is, its class, how it moves and what beats it.
class OpponentView : public Component {
public:
    void UpdateView(const OpponentFacts& facts);

private:
    void ShowMoveType(const Prefab& unitTemplate);
    void ShowWeakness(ClassType classType);

    Ref<Text> titleText;
    Ref<Text> descriptionText;
    Ref<Image> picture;
    Ref<battle::ClassTypeView> classView;
    Ref<Text> classTypeText;
    Ref<Text> moveTypeText;
    Ref<Image> moveTypeIcon;
    Sprite groundMoveSprite;
    Sprite airMoveSprite;
    Ref<SceneObject> weakAgainst;
    Ref<Text> weakAgainstText;
    Ref<battle::ClassTypeView> weakAgainstClassView;
    FIELDS(titleText, descriptionText, picture, classView, classTypeText, moveTypeText, moveTypeIcon, groundMoveSprite,
           airMoveSprite, weakAgainst, weakAgainstText, weakAgainstClassView)
};

} // namespace menu
