/*
 * Draws one prepared row into a block that the panel reuses for other rows. Render therefore sets
 * the texts, pictures, bar and stars anew each time, and blanks or disables what the row lacks so
 * that nothing of the previous row shows through.
 */
#include "battle/ui/results/stats/DamageStatDisplayerBlockView.h"

#include "app/text/DynamicTexts.h"
#include "data/AppData.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(DamageStatDisplayerBlockView)

namespace {

// Disabling the image keeps a row without a picture from leaving an empty one on screen.
void ShowPicture(Ref<Image> image, const Sprite& picture) {
    image->SetSprite(picture);
    image->SetEnabled(static_cast<bool>(picture));
}

} // namespace

void DamageStatDisplayerBlockView::Render(const DamageStatDisplayData& row) {
    nameText->SetText(row.DisplayName);
    countText->SetText(row.ShowCount ? "x" + std::to_string(row.Count) : "");
    ShowPicture(iconImage, row.Icon);
    // A rank without rarity data has no background picture either, so a tint kept from an earlier
    // row stays unseen.
    ShowPicture(iconBackgroundImage, row.RarityItemBackgroundImage);
    ShowPicture(classIconBackgroundImage, row.ClassBackgroundIcon);
    ShowPicture(classIconImage, row.ClassIcon);
    // The ranks share one white background.
    if (const RarityData* rarity = AppData::Instance()->GetRarityDataByType(row.RarityType))
        iconBackgroundImage->SetColor(rarity->rarityColor);

    const bool hasDamage = row.TotalDamage > 0;
    fillImage->SetFillAmount(row.DamagePercent);
    damageText->SetText(DamageStatsPresentationFactory::FormatDamage(row.TotalDamage));
    percentText->SetText(hasDamage ? DamageStatsPresentationFactory::FormatShare(row.DamagePercent)
                                   : Localize("_NO_DAMAGE"));
    percentText->SetAlignment(hasDamage ? Alignment::Right : Alignment::Center);
    RenderStars(row);
}

void DamageStatDisplayerBlockView::RenderStars(const DamageStatDisplayData& row) {
    const int slots = static_cast<int>(levelStarBackgrounds.size());
    // A maximum of 0 shows all the slots. With 5 slots, a maximum of 3 and a level of 2, three
    // backgrounds appear and two stars are lit.
    const int shown = row.MaxDisplayLevel > 0 ? std::min(row.MaxDisplayLevel, slots) : slots;
    for (int i = 0; i < slots; ++i) {
        levelStarBackgrounds[i]->SetActive(i < shown);
        // `at` throws past the end, so the prefab needs at least as many lit stars as backgrounds.
        levelStarOnImages.at(i)->SetAlpha(i < row.DisplayLevel ? 1 : 0);
    }
}

} // namespace battle
