/*
 * Builds the payment sheet from its prefab, shows the item's title and price, and ties three
 * buttons to the three outcomes. Pressing one only reports the decision; closing the sheet is left
 * to the receiver.
 */
#include "sandbox/store/StoreSheet.h"

#include "engine/scene/Prefab.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"

namespace sandbox {

REGISTER_COMPONENT(StoreSheet)

engine::Ref<StoreSheet> StoreSheet::Open(const CatalogueItem& item, Currency currency, Decision decide) {
    const auto sheet = engine::Prefab("sandbox/StoreSheet").Instantiate<StoreSheet>();
    sheet->Owner()->KeepAcrossScenes();
    sheet->title->SetText(item.title);
    sheet->price->SetText(PriceOf(item, currency).text);
    // bind_front stores its own copy of decide with the outcome fixed, so the buttons outlast this
    // call's parameters.
    sheet->confirmButton->onClick.Subscribe(sheet.Get(), std::bind_front(decide, Till::Outcome::Confirmed));
    sheet->cancelButton->onClick.Subscribe(sheet.Get(), std::bind_front(decide, Till::Outcome::Cancelled));
    sheet->failButton->onClick.Subscribe(sheet.Get(), std::bind_front(decide, Till::Outcome::Failed));
    return sheet;
}

} // namespace sandbox
