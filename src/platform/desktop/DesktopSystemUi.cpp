#include "platform/desktop/DesktopSystemUi.h"

#include <SDL2/SDL.h>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace platform {
namespace {

/// Hands a link or an absolute path to the user's program for it, as one argument and with no shell between.
bool OpenWithDesktop(std::string target) {
    std::string program = "xdg-open";
    char* const arguments[] = {program.data(), target.data(), nullptr};
    pid_t child = 0;
    if (posix_spawnp(&child, program.c_str(), nullptr, nullptr, arguments, environ) != 0) return false;
    // It may run for as long as the browser does.
    std::thread([child] { waitpid(child, nullptr, 0); }).detach();
    return true;
}

} // namespace

bool DesktopSystemUi::OpenLink(const std::string& url) {
    return IsOpenableLink(url) && OpenWithDesktop(url);
}

void DesktopSystemUi::Share(const ShareRequest& request) {
    std::string text;
    for (const std::string& part : {request.subject, request.text, request.link}) {
        if (!part.empty()) text += (text.empty() ? "" : "\n") + part;
    }
    if (!text.empty()) SDL_SetClipboardText(text.c_str());
    if (request.filePath.starts_with('/')) OpenWithDesktop(request.filePath);
}

} // namespace platform
