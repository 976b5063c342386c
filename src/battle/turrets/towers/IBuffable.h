/*
 * Lets support towers buff a tower through their detectors, each of which is handed to Buff and
 * later to Debuff.
 */
#pragma once

#include "foundation/Prelude.h"

namespace battle {

class BuffDetector;

/// What a support tower can strengthen.
class IBuffable {
public:
    virtual const std::vector<Ref<BuffDetector>>& BuffSources() const = 0;
    virtual bool IsBuffed() const = 0;
    virtual bool IsBuffable() const = 0;
    virtual void Buff(Ref<BuffDetector> detector) = 0;
    virtual void Debuff(Ref<BuffDetector> detector) = 0;

protected:
    // Protected and not virtual, so nobody can delete a tower through this interface.
    ~IBuffable() = default;
};

} // namespace battle
