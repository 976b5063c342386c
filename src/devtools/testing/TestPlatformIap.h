#pragma once

#include "devtools/console/Controls.h"

namespace engine {
class Text;
class Toggle;
} // namespace engine
namespace monetization {
class StoreController;
}

namespace devtools {

/// Takes one test product through a store by hand: connect, buy, consume. It grants nothing.
class TestPlatformIap : public Component {
public:
    void OnCreated() override;

private:
    void Initialize();
    bool IsInitialized() const;
    void Listen();

    Ref<Text> m_text;
    Ref<Toggle> forceZarinpalToggle;
    Ref<Button> initializeButton, purchaseButton, consumeButton;
    FIELDS(m_text, forceZarinpalToggle, initializeButton, purchaseButton, consumeButton)

    std::shared_ptr<monetization::StoreController> store;
};

} // namespace devtools
