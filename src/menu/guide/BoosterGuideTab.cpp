#include "menu/guide/BoosterGuideTab.h"

#include "data/AppData.h"
#include "data/design/battle/BattleResources.h"
#include "menu/guide/BoosterInfoCard.h"

namespace menu {

REGISTER_COMPONENT(BoosterGuideTab)

void BoosterGuideTab::UpdateView() {
    const std::vector<BoosterData>& boosters = AppData::Instance()->boosterRecources->boosterDatas;
    while (boosterInfoCards.size() < boosters.size())
        boosterInfoCards.push_back(cardTemplate.Instantiate<BoosterInfoCard>(cardsParent));
    for (size_t i = 0; i < boosters.size(); ++i)
        boosterInfoCards[i]->UpdateView(boosters[i].boosterType);
}

} // namespace menu
