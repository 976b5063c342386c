#pragma once

#include "app/navigation/UIBaseScreen.h"

namespace engine {
class Image;
} // namespace engine

namespace menu {

/// Spare: the picture of a chapter's mission. It shows a `ChapterMissionViewData`, and reports any other data as an
/// error.
class ChapterMissionView : public app::UIMenu {
public:
    void Show(ScreenDataPtr data) override;

private:
    Ref<Image> chapterImage;
    FIELDS(chapterImage)
};

} // namespace menu
