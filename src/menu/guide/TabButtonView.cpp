#include "menu/guide/TabButtonView.h"

#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace menu {

REGISTER_COMPONENT(TabButtonView)

void TabButtonView::UpdateView(TabButtonState state) {
    const Ref<RectTransform> background = RectTransform::Of(backgroundImage);
    if (!defaultSize) defaultSize = background->Size();
    const bool isSelected = state == TabButtonState::Selected;
    tabIcon->SetActive(!isSelected);
    tabText->SetActive(isSelected);
    backgroundImage->SetSprite(isSelected ? selectedSprite : unselectedSprite);
    background->SetSize(*defaultSize * (isSelected ? Vec2(widthMultiplier, heightMultiplier) : Vec2(1)));
}

} // namespace menu
