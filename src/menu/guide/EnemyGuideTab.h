#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace menu {

class EnemyInfoCard;

ENUM(EnemyGuideTabType, Enemy = 0, Boss = 1)

/// Sorts every enemy, or every boss, into the four columns of their classes.
class EnemyGuideTab : public Component {
public:
    void UpdateView(EnemyGuideTabType type);

private:
    /// Empty for a class without a column.
    Ref<SceneObject> ColumnOf(ClassType classType) const;
    Ref<EnemyInfoCard> GetOrCreateCard(ClassType classType, size_t index);

    Prefab cardTemplate;
    Ref<SceneObject> swiftParent, elementalParent, vanguardParent, utilityParent;
    FIELDS(cardTemplate, swiftParent, elementalParent, vanguardParent, utilityParent)

    std::map<ClassType, std::vector<Ref<EnemyInfoCard>>> cards;
};

} // namespace menu
