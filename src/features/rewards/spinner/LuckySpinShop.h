#pragma once

#include "engine/scene/Prefab.h"
#include "foundation/Prelude.h"

namespace features {

/// The ticket shop's page. It lists the packs anew whenever it appears, those that are used up last.
class LuckySpinShop : public Component {
public:
    void OnEnabled() override;

private:
    Prefab cardTemplate;
    Ref<SceneObject> cardPlaces;
    FIELDS(cardTemplate, cardPlaces)
};

} // namespace features
