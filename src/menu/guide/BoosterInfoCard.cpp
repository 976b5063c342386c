#include "menu/guide/BoosterInfoCard.h"

#include "data/AppData.h"
#include "data/design/battle/BattleResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(BoosterInfoCard)

void BoosterInfoCard::UpdateView(BoosterType type) {
    const BoosterData* booster = AppData::Instance()->GetBoosterDataByType(type);
    if (!booster) return;
    boosterIcon->SetSprite(booster->sprite);
    titleText->SetKey(booster->title);
    descriptionText->SetText(booster->DescriptionText());
}

} // namespace menu
