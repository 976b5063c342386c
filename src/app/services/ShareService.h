#pragma once

#include "foundation/Prelude.h"

namespace app {

/// The store links of share texts, and the device's share sheet.
class IShareService {
public:
    virtual ~IShareService() = default;
    virtual std::string AndroindShareLink() const = 0;
    virtual std::string IosShareLink() const = 0;
    /// Parts that are empty are left out.
    virtual void NativeShare(const std::string& filePath, const std::string& subject, const std::string& text,
                             const std::string& link) = 0;
};

class ShareService : public IShareService {
public:
    std::string AndroindShareLink() const override;
    std::string IosShareLink() const override;
    void NativeShare(const std::string& filePath, const std::string& subject, const std::string& text,
                     const std::string& link) override;
};

} // namespace app
