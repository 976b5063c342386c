#include "battle/ui/popups/YesNoPopup.h"

#include "app/NavigationManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/flow/savedrun/ChapterScreenshot.h"
#include "data/AppData.h"
#include "data/design/chapters/ChapterConfig.h"
#include "data/design/menus/PopupResources.h"
#include "data/save/run/SaveChapterModel.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

REGISTER_COMPONENT(YesNoPopup)

PopupViewData YesNoPopup::DescribeRun(const SaveChapterModel& run) {
    const Ref<AppData> appData = AppData::Instance();
    const std::vector<PopupViewData>& entries = appData->popupResources->systemMessagePopupDatas;
    const auto entry = std::ranges::find(entries, SystemMessagePopupType::ContinueGame, &PopupViewData::popupType);
    PopupViewData data = entry != entries.end() ? *entry : PopupViewData{};

    const int waveCount = appData->GetChapters().at(run.chapter)->waveConfig.WaveCount();
    data.icon = ChapterScreenshot::LoadedSprite();
    data.description = fmt::format("{} {} {} {}", Localize(data.description), run.waveIndex + 1,
                                   Localize("_CARD_LEVEL_DIVIDER"), waveCount);
    data.message = fmt::format("{} {}", Localize(data.message), run.chapter + 1);
    return data;
}

void YesNoPopup::OnCreated() {
    yesB->onClick.Subscribe(this, &YesNoPopup::OnConfirmClicked);
    noB->onClick.Subscribe(this, &YesNoPopup::OnCancelClicked);
}

/// It comes unasked, and "No" gives the run up.
void YesNoPopup::OnEnabled() {
    noB->CoolDown(UIMotion::kUnaskedReadDelay);
}

void YesNoPopup::UpdateView(const PopupViewData& data, GameMode gameMode, std::function<void()> confirm,
                            std::function<void()> cancel) {
    icon->SetSprite(data.icon);
    descriptionText->SetText(data.description);
    chapterNumberText->SetText(data.message);
    const bool isEpic = gameMode == GameMode::Epic;
    gameModeText->SetText(Localize(isEpic ? "Epic" : "Campaign"));
    gameModeText->SetColor(isEpic ? epicColor : campaignColor);
    _onConfirm = std::move(confirm);
    _onCancel = std::move(cancel);
}

void YesNoPopup::Answer(std::function<void()> callback) {
    app::CloseTopPopup();
    if (callback) callback();
}

} // namespace battle
