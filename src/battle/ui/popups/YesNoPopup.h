#pragma once

#include "app/navigation/UIPopup.h"
#include "data/enums/GameMode.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine
namespace data {
struct PopupViewData;
struct SaveChapterModel;
} // namespace data

namespace battle {

/// Asks whether to resume the unfinished run, under a picture of its battlefield.
class YesNoPopup : public app::UIPopup {
public:
    /// The picture, chapter and wave of a run, as `UpdateView` takes them.
    static PopupViewData DescribeRun(const SaveChapterModel& run);

    app::UIScreenName Name() const override { return app::UIScreenName::YesNoPopup; }
    void UpdateView(const PopupViewData& data, GameMode gameMode, std::function<void()> confirm,
                    std::function<void()> cancel);
    void OnConfirmClicked() { Answer(_onConfirm); }
    void OnCancelClicked() { Answer(_onCancel); }

    void OnCreated() override;
    void OnEnabled() override;

private:
    static void Answer(std::function<void()> callback);

    Ref<Text> gameModeText, chapterNumberText, descriptionText;
    Ref<Image> icon;
    Ref<Button> yesB, noB;
    Color campaignColor, epicColor;
    FIELDS(gameModeText, chapterNumberText, descriptionText, icon, yesB, noB, campaignColor, epicColor)

    std::function<void()> _onConfirm, _onCancel;
};

} // namespace battle
