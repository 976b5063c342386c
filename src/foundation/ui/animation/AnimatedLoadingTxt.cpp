/*
 * Cycles a text through zero to three trailing dots for as long as its component is active.
 */
#include "foundation/ui/animation/AnimatedLoadingTxt.h"

#include "engine/ui/Text.h"
#include "foundation/text/StringTables.h"

namespace foundation {

REGISTER_COMPONENT(AnimatedLoadingTxt)

void AnimatedLoadingTxt::OnEnabled() {
    StopAllRoutines();
    StartRoutine(CycleDots());
}

Task<> AnimatedLoadingTxt::CycleDots() {
    constexpr int kStates = 4;
    while (IsActive()) {
        // Looked up anew for each round of dots, so a changed language shows from the next round.
        const std::string words = IsValidTextKey(placeHolderTxt) ? Localize(placeHolderTxt) : placeHolderTxt;
        for (int dots = 0; dots < kStates; ++dots) {
            text->SetText(words + std::string(dots, '.'));
            // Four states share the duration: 1 second gives 0.25 each.
            co_await Seconds(animationDuration / kStates);
        }
    }
}

} // namespace foundation
