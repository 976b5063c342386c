#pragma once

#include "data/design/StatData.h"
#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace battle {

/// A tower, enemy or boss, as something that has a class and stats.
class IStatProvider {
public:
    virtual ClassType GetClassType() const = 0;
    virtual void SetClassType(ClassType value) = 0;
    /// An empty entry for a stat that it lacks.
    virtual StatData GetStatOfType(StatTypes type) const = 0;

protected:
    ~IStatProvider() = default;
};

} // namespace battle
