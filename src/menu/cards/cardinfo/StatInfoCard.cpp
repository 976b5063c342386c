#include "menu/cards/cardinfo/StatInfoCard.h"

#include "app/text/DynamicTexts.h"
#include "engine/core/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/text/NumberUtils.h"

namespace menu {

REGISTER_COMPONENT(StatInfoCard)

void StatInfoCard::UpdateView(const Sprite& icon, std::string_view statNameKey, float value) {
    iconImage->SetSprite(icon);
    statNameText->SetText(ReplaceAll(Localize(statNameKey), "_", " "));
    statValueText->SetText(NumberUtils::FormatNumberTwoDecimal(value));
    SetActive(true);
}

void StatInfoCard::SetValueText(std::string text) {
    statValueText->SetText(std::move(text));
}

} // namespace menu
