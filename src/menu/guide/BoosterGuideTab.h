#pragma once

#include "foundation/Prelude.h"

namespace menu {

class BoosterInfoCard;

/// The guide's list of boosters.
class BoosterGuideTab : public Component {
public:
    void UpdateView();

private:
    Ref<SceneObject> cardsParent;
    Prefab cardTemplate;
    FIELDS(cardsParent, cardTemplate)

    std::vector<Ref<BoosterInfoCard>> boosterInfoCards;
};

} // namespace menu
