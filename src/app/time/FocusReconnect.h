#pragma once

#include "foundation/Prelude.h"

namespace app {

/// Synchronises the clock again when the app, or the network, comes back, and when the device's date was changed. Each
/// change of focus ends the attempt before it.
class FocusReconnect : public Component {
public:
    static constexpr int FocusReconnectTimeoutSeconds = 15;

    void OnCreated() override { NoteReachability(); }
    void OnFrame() override;
    void OnAppFocus(bool focused) override;

private:
    void NoteReachability();
    void ReconnectIfNetworkReturned();
    void ReconnectIfDateJumped();
    void CancelFocusReconnect();
    Task<> Reconnect();
    Task<bool> Synchronize();
    void ShowConnecting(bool show);

    bool _isAppInFocus = true;
    bool _lastInternetReachability = false;
    bool _isShowingFocusReconnectLoading = false;
    TaskHandle attempt;
};

} // namespace app
