#pragma once

#include "engine/core/Enum.h"
#include "engine/core/Fields.h"
#include "foundation/Prelude.h"

namespace tutorial {

ENUM(TutorialType, None = 0, InGamePlay = 1, InGamePause = 2, InUILimit = 3, InUIUnLimit = 4, AreaGame = 5)

struct TutorialsData {
    TutorialType tutorialType = TutorialType::None;
    std::string tutorialMessage;
    FIELDS(tutorialType, tutorialMessage)
};

/// Spare: the texts of the simple in-battle messages.
struct TutorialMessages {
    std::vector<TutorialsData> tutorialsData;
    FIELDS(tutorialsData)
};

} // namespace tutorial
