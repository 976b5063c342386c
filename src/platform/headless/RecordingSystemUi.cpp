#include "platform/headless/RecordingSystemUi.h"

#include "platform/Platform.h"

namespace platform {

RecordingSystemUi& RecordingSystemUi::Of(const Platform& platform) {
    return dynamic_cast<RecordingSystemUi&>(*platform.system);
}

bool RecordingSystemUi::OpenLink(const std::string& url) {
    if (!IsOpenableLink(url)) return false;
    links.push_back(url);
    return true;
}

} // namespace platform
