#pragma once

#include "engine/scene/Component.h"
#include "sandbox/store/Till.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace sandbox {

/// The sandbox store's payment sheet. It lies over the whole game, as a phone's would, and outlives a scene change.
class StoreSheet : public engine::Component {
public:
    using Decision = std::function<void(Till::Outcome)>;

    static engine::Ref<StoreSheet> Open(const CatalogueItem& item, Currency currency, Decision decide);

private:
    engine::Ref<engine::Text> title;
    engine::Ref<engine::Text> price;
    engine::Ref<engine::Button> confirmButton;
    engine::Ref<engine::Button> cancelButton;
    engine::Ref<engine::Button> failButton;
    FIELDS(title, price, confirmButton, cancelButton, failButton)
};

} // namespace sandbox
