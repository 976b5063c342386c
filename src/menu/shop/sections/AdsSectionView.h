#pragma once

#include "foundation/Prelude.h"

namespace engine {
class Button;
} // namespace engine

namespace menu {

/// The entry at the top of the shop list, which explains how to be rid of ads.
class AdsSectionView : public Component {
public:
    void OnCreated() override;

private:
    Ref<Button> openAdsSectionPopupButton;
    FIELDS(openAdsSectionPopupButton)
};

} // namespace menu
