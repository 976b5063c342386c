#include "platform/headless/HeadlessWindow.h"

#include "platform/Platform.h"
#include "platform/headless/OffscreenContext.h"

#include <utility>

namespace platform {

HeadlessWindow::HeadlessWindow(PixelSize size, bool graphics) : size(size) {
    if (graphics) context = std::make_unique<OffscreenContext>(size);
}

HeadlessWindow::~HeadlessWindow() = default;

HeadlessWindow& HeadlessWindow::Of(const Platform& platform) {
    return dynamic_cast<HeadlessWindow&>(*platform.window);
}

void HeadlessWindow::Inject(InputEvent event) {
    queued.push_back(std::move(event));
}

void HeadlessWindow::Resize(PixelSize newSize) {
    size = newSize;
    if (context) context->Resize(size);
    Inject({.type = InputType::Resized});
}

float HeadlessWindow::DotsPerInch() const {
    constexpr float kPhoneWidthInches = 2.7f;
    return static_cast<float>(size.width) / kPhoneWidthInches;
}

std::vector<InputEvent> HeadlessWindow::PollEvents() {
    return std::exchange(queued, {});
}

} // namespace platform
