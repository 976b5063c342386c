/*
 * Registers the assigner and adder components, then on creation runs the listed ones: variables
 * first, sets after.
 */
#include "foundation/runtime/AssignToVarController.h"

#include "engine/ui/controls/Button.h"

namespace foundation {

REGISTER_COMPONENT(AssignToVarButton)
REGISTER_COMPONENT(AssignToVarRect)
REGISTER_COMPONENT(AssignToVarTransform)
REGISTER_COMPONENT(AddTransformToSet)
REGISTER_COMPONENT(AddTransformToSetRef)
REGISTER_COMPONENT(AssignToVarController)

void AssignToVarController::OnCreated() {
    for (const auto& assigner : assignToVarTransforms)
        assigner->ExecuteAssign();
    for (const auto& adder : addTransformToSets)
        adder->ExecuteAssign();
    // Adding waits for the adder's own load, so the task is started on the adder and not awaited.
    for (const auto& adder : addTransformToSetRefs)
        adder->Start(adder->ExecuteAssign());
}

} // namespace foundation
