#pragma once

#include "data/cards/JokerInventory.h"
#include "foundation/Prelude.h"

namespace menu {

class JokerResourceItemView;

/// The jokers of one card family: the cards by falling rank, then the prints. It hides while there are none.
class JokerRow : public Component {
public:
    void Show(std::vector<JokerCardStack> cardStacks, int printCount);

private:
    JokerKind cardKind = JokerKind::TurretCard;
    JokerKind printKind = JokerKind::Blueprint;
    Prefab cardTemplate;
    Ref<SceneObject> jokerItemContainer;
    Ref<JokerResourceItemView> printView;
    FIELDS(cardKind, printKind, cardTemplate, jokerItemContainer, printView)

    std::vector<Ref<JokerResourceItemView>> _jokerViews;
};

} // namespace menu
