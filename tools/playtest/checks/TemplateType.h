#pragma once

#include "engine/assets/Content.h"
#include "engine/scene/Prefab.h"

namespace playtest {

/// A unit takes its stats by the type in its template, so one of another type would act as that other.
template <class Unit, class Type>
void RequireType(std::string_view table, const engine::Prefab& prefab, Type type, Type (Unit::*typeOf)() const) {
    if (prefab && !prefab.Exists()) return; // Reading the table has reported it.
    const auto copy = prefab ? prefab.InstantiateInactive() : engine::Ref<engine::SceneObject>();
    const auto unit = copy ? copy->GetComponent<Unit>() : engine::Ref<Unit>();
    if (!unit || (unit.Get()->*typeOf)() != type)
        engine::Content::ReportProblem(
            table, 0, fmt::format("{0} needs a template whose {1} is {0}", type, engine::TypeName(typeid(Type))));
    if (copy) copy->Destroy();
}

} // namespace playtest
