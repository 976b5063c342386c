#pragma once

#include "platform/Platform.h"
#include "platform/Pollable.h"

#include <functional>
#include <memory>
#include <stdexcept>
#include <vector>

namespace sandbox {

/// The base of every stand-in. Like a real service it answers on a later frame, and a test can make it slow,
/// silent or failing.
class StandIn : public platform::Pollable {
public:
    /// Frames from a request to its answer.
    int delayFrames = 1;
    /// While set, answers are held back; they arrive once it is cleared.
    bool stalled = false;
    /// While set, requests are answered with the service's failure.
    bool failing = false;

    void Poll() override;

protected:
    /// Runs `answer` after `delayFrames`.
    void Later(std::function<void()> answer);

private:
    struct Pending {
        long dueFrame;
        std::function<void()> answer;
    };

    std::vector<Pending> pending;
    long frame = 0;
};

/// Makes a stand-in and has the platform poll it.
template <class T, class... Args>
std::shared_ptr<T> Plug(platform::Platform& platform, Args&&... args) {
    auto standIn = std::make_shared<T>(std::forward<Args>(args)...);
    platform.pollables.push_back(standIn);
    return standIn;
}

/// The stand-in behind one of the platform's services.
template <class T, class Service>
T& As(const std::shared_ptr<Service>& service) {
    return dynamic_cast<T&>(*service);
}

/// The plugged-in stand-in of that type, for one that several services share.
template <class T>
T& Find(const platform::Platform& platform) {
    for (const auto& pollable : platform.pollables) {
        if (T* standIn = dynamic_cast<T*>(pollable.get())) return *standIn;
    }
    throw std::logic_error("no such stand-in is plugged in");
}

} // namespace sandbox
