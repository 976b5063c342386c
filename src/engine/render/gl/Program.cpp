/*
 * Builds a shader program from two sources and sets its uniforms. The constructor compiles each
 * stage through Attach, links them, and throws the device's log on failure. Use must come before
 * Set, since uniforms are written to whichever program is current.
 */
#include "engine/render/gl/Program.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include <stdexcept>

namespace engine::gl {
namespace {

constexpr int kLogLength = 1024;

void Attach(GLuint program, GLenum stage, std::string_view source, std::string_view define) {
    // GLSL ES wants #version on the very first line, so the sources themselves must not carry it.
    const std::string text = fmt::format(
        "#version 300 es\n#define {}\nprecision highp float;\nprecision lowp sampler2DArray;\n{}", define, source);
    const char* characters = text.c_str();
    const GLuint shader = glCreateShader(stage);
    glShaderSource(shader, 1, &characters, nullptr);
    glCompileShader(shader);
    GLint compiled = GL_FALSE;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    char log[kLogLength] = {};
    glGetShaderInfoLog(shader, kLogLength, nullptr, log);
    glAttachShader(program, shader);
    // Only marks the shader for deletion: it lives on for as long as it is attached to the
    // program.
    glDeleteShader(shader);
    if (!compiled) throw std::runtime_error(fmt::format("A shader does not compile: {}", log));
}

} // namespace

Program::Program(std::string_view vertexSource, std::string_view fragmentSource, std::string_view define)
    : id(glCreateProgram()) {
    Attach(id, GL_VERTEX_SHADER, vertexSource, define);
    Attach(id, GL_FRAGMENT_SHADER, fragmentSource, define);
    glLinkProgram(id);
    GLint linked = GL_FALSE;
    glGetProgramiv(id, GL_LINK_STATUS, &linked);
    if (linked) return;
    char log[kLogLength] = {};
    glGetProgramInfoLog(id, kLogLength, nullptr, log);
    throw std::runtime_error(fmt::format("A shader does not link: {}", log));
}

Program::~Program() {
    if (!IsStale()) glDeleteProgram(id);
}

void Program::Use() const {
    glUseProgram(id);
}

// A name that the linked program lacks yields location -1, which the call ignores, so a variant
// may go without some uniforms.
void Program::Set(const char* name, int value) const {
    glUniform1i(glGetUniformLocation(id, name), value);
}

void Program::Set(const char* name, const Vec4& value) const {
    glUniform4fv(glGetUniformLocation(id, name), 1, &value.x);
}

void Program::Set(const char* name, const Mat4& value) const {
    glUniformMatrix4fv(glGetUniformLocation(id, name), 1, GL_FALSE, &value[0].x);
}

} // namespace engine::gl
