#include "menu/chests/slots/ChestSlotsFullView.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "app/time/TimeManager.h"
#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace menu {
namespace {

constexpr TimeSpan HideDuration{TimeSpan::kTicksPerDay};
constexpr int64_t kTickBits = (int64_t(1) << 62) - 1;

} // namespace

REGISTER_COMPONENT(ChestSlotsFullView)

bool ChestSlotsFullView::IsHiddenForDay() {
    const std::optional<int64_t> stored = ParseInteger(Device().preferences->GetString(HideUntilPrefsKey));
    if (!stored || (*stored & kTickBits) > DateTime::Max().Ticks()) return false;
    return app::TimeManager::IsInCooldown(DateTime::FromBinary(*stored));
}

void ChestSlotsFullView::OnCreated() {
    app::SystemMessageView::OnCreated();
    closeButton->onClick.Subscribe(this, app::CloseTopPopup);
}

void ChestSlotsFullView::UpdateView(const PopupViewData& message, std::function<void()> confirmAction) {
    descriptionText->SetText(Localize(message.description));
    if (dontShowForDayToggle) dontShowForDayToggle->SetIsOn(false);
    app::SystemMessageView::UpdateView(message, std::move(confirmAction));
}

void ChestSlotsFullView::OnDisabled() {
    if (!dontShowForDayToggle || !dontShowForDayToggle->IsOn()) return;
    const DateTime until = app::TimeManager::UtcNow() + HideDuration;
    Device().preferences->SetString(HideUntilPrefsKey, std::to_string(until.ToBinary()));
    Device().preferences->Flush();
}

} // namespace menu
