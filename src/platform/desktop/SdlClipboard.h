#pragma once

#include <SDL2/SDL_clipboard.h>
#include <memory>
#include <string>

namespace platform {

inline std::string ReadClipboard() {
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

} // namespace platform
