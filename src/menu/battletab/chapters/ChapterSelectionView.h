#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace engine {
class RectTransform;
} // namespace engine

namespace menu {

class ChapterView;

/// The screen around the chapter list, with a line that runs up the list as far as the player has come.
class ChapterSelectionView : public app::UIMenu {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::ChapterSelectMenu; }
    void Show(ScreenDataPtr data) override;
    Ref<ChapterView> GetChapterView() const { return chapterView; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    Ref<ChapterView> chapterView;
    Ref<RectTransform> mileStoneSliderFill;
    FIELDS(chapterView, mileStoneSliderFill)

    int chapterPassed = 0;
    int wavePassed = 0;
};

} // namespace menu
