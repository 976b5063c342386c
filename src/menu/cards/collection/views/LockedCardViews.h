#pragma once

#include "data/cards/views/CardViewData.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

class CardFace;

/// A tower type that the player has yet to find; a tap shows what it would be like.
class TowerToUnlockView : public Component {
public:
    void Show(const TowerToUnlockViewData& data);

private:
    Ref<CardFace> face;
    Ref<Button> towerButton;
    FIELDS(face, towerButton)
};

/// The same for an ability.
class SkillToUnlockView : public Component {
public:
    void Show(const SkillToUnlockViewData& data);

private:
    Ref<CardFace> face;
    Ref<Button> skillButton;
    FIELDS(face, skillButton)
};

} // namespace menu
