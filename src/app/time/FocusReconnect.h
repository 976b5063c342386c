#pragma once

#include "foundation/Prelude.h"

namespace app {

/// Synchronises the clock again when the app, or the network, comes back. Each change of focus ends the attempt
/// before it.
class FocusReconnect {
public:
    static constexpr int FocusReconnectTimeoutSeconds = 15;

    /// `owner` holds this object, and runs its attempts.
    explicit FocusReconnect(Object& owner) : owner(owner) {}

    bool HasFocus() const { return _isAppInFocus; }
    void SetFocus(bool focused);
    void NoteReachability();
    /// Due once a frame.
    void ReconnectIfNetworkReturned();

private:
    void CancelFocusReconnect();
    Task<> Reconnect();
    Task<bool> Synchronize();
    void ShowConnecting(bool show);

    Object& owner;
    bool _isAppInFocus = true;
    bool _lastInternetReachability = false;
    bool _isShowingFocusReconnectLoading = false;
    TaskHandle attempt;
};

} // namespace app
