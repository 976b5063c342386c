#pragma once

namespace foundation {

/// A part of the battle screen that is set up once, while the battle boots.
class IUIView {
public:
    virtual ~IUIView() = default;
    virtual void InitView() = 0;
};

} // namespace foundation
