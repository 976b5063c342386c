#pragma once

#include "engine/core/Math.h"
#include "engine/render/gl/GpuObject.h"

#include <string_view>

namespace engine::gl {

/// A linked pair of shaders. Making one throws, with the compiler's message, if the device refuses it.
class Program : public GpuObject {
public:
    /// `define` names a macro that both sources see, to pick a variant.
    Program(std::string_view vertexSource, std::string_view fragmentSource, std::string_view define = "PLAIN");
    ~Program();

    void Use() const;
    /// These set a uniform of the program in use.
    void Set(const char* name, int value) const;
    void Set(const char* name, const Vec4& value) const;
    void Set(const char* name, const Mat4& value) const;

private:
    unsigned id = 0;
};

} // namespace engine::gl
