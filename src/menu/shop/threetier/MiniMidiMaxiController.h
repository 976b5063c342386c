#pragma once

#include "foundation/Prelude.h"

namespace menu {

class MiniMidiMaxiMenuButtonView;
class MiniMidiMaxiPopupView;
class MiniMidiMaxiService;

/// Keeps the three-tier offer's popup and menu button in step with its state and its remote settings.
class MiniMidiMaxiController : public Component {
public:
    void TryShowOnMenuEntry();
    void ShowPopup();
    void ClosePopup();

    void OnFirstFrame() override;

private:
    void ApplyConfig();
    void Initialize();
    void PreparePopup();
    void Disable(const std::string& error);
    void RefreshViews();
    void HandleConfigChanged();
    void HandleStateChanged();

    Ref<MiniMidiMaxiMenuButtonView> menuButtonView;
    FIELDS(menuButtonView)

    /// Built when it is first shown.
    Ref<MiniMidiMaxiPopupView> popupView;
    /// Null until an enabled, valid configuration has been applied.
    std::shared_ptr<MiniMidiMaxiService> service;
};

} // namespace menu
