#pragma once

#include "devtools/Prelude.h"

namespace devtools {

/// Makes the button on its object lead from a testers' scene back to the main menu.
class LeaveButton : public Component {
public:
    void OnCreated() override;
};

} // namespace devtools
