#include "menu/cards/merge/MergeGuideRuleView.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace menu {

REGISTER_COMPONENT(MergeGuideRuleView)

void MergeGuideCardView::UpdateView(const RarityData* rank) const {
    rarityBackground->SetActive(rank != nullptr);
    if (!rank) return;
    rarityBackground->SetColor(rank->rarityColor);
    rarityText->SetText(Localize(rank->rarityName));
}

void MergeGuideRuleView::UpdateView(const MergeGuideRuleConfig& rule) {
    const RarityResources& ranks = *AppData::Instance()->rarityResources;
    for (int i = 0; i < std::ssize(inputRuleViews); ++i)
        inputRuleViews[i].UpdateView(i < rule.inputCount ? ranks.Get(rule.inputRarity) : nullptr);
    for (int i = 0; i < std::ssize(addIcons); ++i)
        addIcons[i]->SetActive(i < rule.inputCount - 1);
    resultRuleView.UpdateView(ranks.Get(rule.resultRarity));
}

} // namespace menu
