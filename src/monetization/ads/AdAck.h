#pragma once

#include "foundation/Prelude.h"

namespace monetization {

/// Spare: a plain answer to an ad request, for a provider that reports by value.
struct AdAck {
    bool hasError = false;
    bool isClosed = false;
    bool isClicked = false;
    std::string Error = {};
    FIELDS(hasError, isClosed, isClicked, Error)

    static AdAck OnError(std::string message) { return {.hasError = true, .Error = std::move(message)}; }
    static AdAck OnFinish(bool isClicked, bool isClosed) { return {.isClosed = isClosed, .isClicked = isClicked}; }

    static AdAck Done() { return {}; }
    static AdAck Busy() { return OnError("Busy"); }
    static AdAck NotInited() { return OnError("Provider Not Inited"); }
    static AdAck CancelByUser() { return OnError("CancelByUser"); }
    static AdAck ExitPlayMode() { return OnError("Application Exit Playing"); }
    static AdAck TimeOut() { return OnError("TimeOut"); }
    static AdAck NotPrepared() { return OnError("NotPrepared"); }
    static AdAck ShowingRightNow() { return OnError("ShowingRightNow"); }

    std::string ToString() const { return ToJson(*this).Dump(); }
};

} // namespace monetization
