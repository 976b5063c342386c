#pragma once

namespace engine::gl {

/// Something that lives on the graphics device. It may outlive the context that it was made in; it is then stale, and
/// has nothing left to free.
class GpuObject {
public:
    GpuObject() = default;
    GpuObject(const GpuObject&) = delete;
    GpuObject& operator=(const GpuObject&) = delete;

    bool IsStale() const { return context != currentContext; }
    static void MarkAllStale() { ++currentContext; }

private:
    static inline int currentContext = 0;
    int context = currentContext;
};

} // namespace engine::gl
