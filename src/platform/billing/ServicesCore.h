#pragma once

#include <functional>
#include <string>

namespace platform {

struct ServicesStartResult {
    enum class Status { Succeeded, Faulted, Cancelled };

    Status status = Status::Succeeded;
    std::string error;
};

/// The online-services core, which must be running before any store is opened.
class ServicesCore {
public:
    virtual ~ServicesCore() = default;

    virtual void Start(const std::string& environment, std::function<void(const ServicesStartResult&)> done) = 0;
};

} // namespace platform
