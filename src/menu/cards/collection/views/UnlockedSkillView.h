#pragma once

#include "menu/cards/collection/views/OwnedCardView.h"

namespace menu {

/// An owned ability card. Its template, "cards/SkillCard", takes any size.
class UnlockedSkillView : public OwnedCardView<data::AbilityItem> {
public:
    const AbilityItemPtr& AbilityItem() const { return ShownCard(); }
    void OnButtonClick(Data viewData);

private:
    void OnClick() override { OnButtonClick(BoundData()); }
};

} // namespace menu
