#include "menu/cards/merge/MergeTabGuideView.h"

#include "app/NavigationManager.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/controls/Button.h"
#include "menu/cards/merge/MergeGuideRuleView.h"

namespace menu {

REGISTER_COMPONENT(MergeTabGuideView)

void MergeTabGuideView::OnCreated() {
    exitButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void MergeTabGuideView::Show(ScreenDataPtr) {
    const std::vector<MergeGuideRuleConfig>& rules = AppData::Instance()->mergeGuideResources->rules;
    for (size_t i = 0; i < mergeGuideRuleViews.size(); ++i) {
        mergeGuideRuleViews[i]->SetActive(i < rules.size());
        if (i < rules.size()) mergeGuideRuleViews[i]->UpdateView(rules[i]);
    }
}

} // namespace menu
