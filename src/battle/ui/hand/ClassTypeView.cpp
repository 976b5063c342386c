#include "battle/ui/hand/ClassTypeView.h"

#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/Image.h"

namespace battle {

REGISTER_COMPONENT(ClassTypeView)

void ClassTypeView::OnFirstFrame() {
    if (staticClassType != ClassType::None) UpdateView(staticClassType);
}

void ClassTypeView::UpdateView(ClassType classType) {
    const ClassData* record = AppData::Instance()->GetClassDataByType(classType);
    classBackground->SetSprite(record ? record->classBackgroundIcon : Sprite());
    classIcon->SetSprite(record ? record->classIcon : Sprite());
}

} // namespace battle
