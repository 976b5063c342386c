#pragma once

#include "foundation/runtime/RuntimeVariables.h"

namespace foundation {

/// Writes its value into a runtime variable whenever it is enabled.
///
///     <AssignToVarButton value="#self" runtimeVariable="runtime/ConfirmButton"/>
template <class Variable>
class AssignToVarBase : public Component {
public:
    /// Through an asset reference the write comes a frame later.
    void ExecuteAssign() { Start(Assign()); }

    void OnEnabled() override { ExecuteAssign(); }
    void OnFirstFrame() override {
        if (disableAfterFirstAdding) SetActive(false);
    }
    void OnDisabled() override {
        if (!assignNullWhenDisabled) return;
        if (useAssetRef && !runtimeVariable) {
            if (var) var->Value = {};
        } else {
            runtimeVariable->Value = {};
        }
    }

private:
    Task<> Assign() {
        if (useAssetRef)
            var = co_await LoadAssetAsync<Variable>(runtimeVariableRef);
        else
            var = runtimeVariable;
        var->Value = value;
    }

    decltype(Variable::Value) value{};
    Asset<Variable> runtimeVariable;
    bool assignNullWhenDisabled = false;
    bool disableAfterFirstAdding = false;
    /// With `useAssetRef`, the path of the variable to load.
    std::string runtimeVariableRef;
    bool useAssetRef = false;
    FIELDS(value, runtimeVariable, assignNullWhenDisabled, disableAfterFirstAdding, runtimeVariableRef, useAssetRef)

    Asset<Variable> var;
};

using AssignToVarButton = AssignToVarBase<SORuntimeVarButton>;
using AssignToVarRect = AssignToVarBase<SORuntimeVarRectTransform>;
using AssignToVarTransform = AssignToVarBase<SORuntimeVarTransform>;

} // namespace foundation
