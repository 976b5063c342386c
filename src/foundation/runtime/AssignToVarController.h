#pragma once

#include "foundation/runtime/AddItemToSet.h"
#include "foundation/runtime/AssignToVar.h"

namespace foundation {

/// Spare: runs the assignments of other components when it is created, whether or not their objects are active.
class AssignToVarController : public Component {
public:
    void OnCreated() override;

private:
    std::vector<Ref<AssignToVarTransform>> assignToVarTransforms;
    std::vector<Ref<AddTransformToSet>> addTransformToSets;
    std::vector<Ref<AddTransformToSetRef>> addTransformToSetRefs;
    FIELDS(assignToVarTransforms, addTransformToSets, addTransformToSetRefs)
};

} // namespace foundation
