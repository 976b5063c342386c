#include "menu/battletab/ChangeModeButton.h"

#include "data/AppData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "menu/battletab/ChangeModeAction.h"
#include "menu/frame/pager/TabManager.h"

namespace menu {
namespace {

constexpr Color kBackToNormalColor = Color::Rgb(0x7be354);

} // namespace

REGISTER_COMPONENT(ChangeModeButton)

void ChangeModeButton::InitView() {
    if (std::exchange(isInit, true)) return;
    changeMode->OnModeChanged().Subscribe(this, &ChangeModeButton::OnModeChanged);
    OnModeChanged();
}

void ChangeModeButton::OnModeChanged() {
    isNormalMode = changeMode->GameMode() == GameMode::Normal;
    modeText->SetKey(isNormalMode ? "Epic" : "Normal");
    epicModeIcon->SetActive(isNormalMode);
    normalModeIcon->SetActive(!isNormalMode);
    epicView->SetActive(!isNormalMode);
    backGroundColor->SetColor(isNormalMode ? Color::White() : kBackToNormalColor);

    AppData::Instance()->isEpic = !isNormalMode;
    AppData::Instance()->SetGameMode(changeMode->GameMode());
    TabManager::Instance()->OnChangeBackGroundColor();
}

} // namespace menu
