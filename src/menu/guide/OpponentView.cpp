#include "menu/guide/OpponentView.h"

#include "app/text/DynamicTexts.h"
#include "battle/enemies/movement/BaseMover.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/text/Messages.h"
#include "menu/cards/cardinfo/InfoTexts.h"

namespace menu {

REGISTER_COMPONENT(OpponentView)

namespace {

TargetType MoveTypeOf(const Prefab& unitTemplate) {
    if (!unitTemplate) return TargetType::Ground;
    const Ref<SceneObject> unit = unitTemplate.InstantiateInactive();
    const auto mover = unit->GetComponentInChildren<battle::BaseMover>(true);
    unit->Destroy();
    return mover ? mover->TargetType() : TargetType::Ground;
}

std::string ClassName(ClassType classType) {
    const ClassData* definition = AppData::Instance()->GetClassDataByType(classType);
    return definition ? Localize(definition->className) : std::string();
}

} // namespace

void OpponentView::UpdateView(const OpponentFacts& facts) {
    titleText->SetText(Localize(facts.nameKey));
    descriptionText->SetText(Localize(facts.descriptionKey));
    picture->SetSprite(facts.picture);
    classView->UpdateView(facts.classType);
    classTypeText->SetText(ClassName(facts.classType));
    ShowMoveType(facts.unitTemplate);
    ShowWeakness(facts.classType);
}

void OpponentView::ShowMoveType(const Prefab& unitTemplate) {
    const TargetType moveType = MoveTypeOf(unitTemplate);
    moveTypeText->SetText(InfoTexts::TargetName(moveType == TargetType::None ? TargetType::Ground_Air : moveType));
    moveTypeIcon->SetSprite(moveType == TargetType::Ground ? groundMoveSprite : airMoveSprite);
}

void OpponentView::ShowWeakness(ClassType classType) {
    const ClassType weak = AppData::GetWeakAgainstClassType(classType);
    weakAgainst->SetActive(weak != ClassType::None);
    if (weak == ClassType::None) return;
    weakAgainstText->SetText(Localize(Messages::WeakAgainst) + " <color=#E9C21D> " + ClassName(weak));
    weakAgainstClassView->UpdateView(weak);
}

} // namespace menu
