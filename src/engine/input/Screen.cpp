#include "engine/input/Screen.h"

#include "engine/Application.h"
#include "platform/Platform.h"
#include "platform/Window.h"

namespace engine {

int Screen::Width() {
    return Device().window->Size().width;
}

int Screen::Height() {
    return Device().window->Size().height;
}

Vec2 Screen::Size() {
    return {Width(), Height()};
}

Rect Screen::SafeArea() {
    const platform::SafeInsets insets = Device().window->SafeArea();
    const Vec2 corner(insets.left, insets.bottom);
    const Vec2 size = Size() - corner - Vec2(insets.right, insets.top);
    return {corner.x, corner.y, size.x, size.y};
}

float Screen::Dpi() {
    return Device().window->DotsPerInch();
}

} // namespace engine
