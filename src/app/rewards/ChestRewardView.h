#pragma once

#include "data/enums/ChestType.h"
#include "foundation/Prelude.h"

namespace engine {
class Text;
}

namespace app {

class ChestIconView;

/// The chest on the finish screen: its picture and name, or a locked look.
class ChestRewardView : public Component {
public:
    void InitView();
    void UpdateView(ChestType chestType, bool isAvailable);
    /// A text key; empty for a type without a definition.
    static std::string GetChestNameByType(ChestType chestType);

private:
    Ref<SceneObject> root;
    Ref<ChestIconView> chestIconView;
    Ref<Text> chestTitleText;
    Ref<SceneObject> lockedChestView;
    Ref<SceneObject> fullSlotsNote;
    FIELDS(root, chestIconView, chestTitleText, lockedChestView, fullSlotsNote)
};

} // namespace app
