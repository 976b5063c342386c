/*
 * Puts the sprite of its mission data into one image; null data or data of another type is logged
 * and leaves the image as it was.
 */
#include "menu/battletab/chapters/ChapterMissionView.h"

#include "engine/ui/Image.h"
#include "menu/frame/MenuViewData.h"

namespace menu {

REGISTER_COMPONENT(ChapterMissionView)

void ChapterMissionView::Show(ScreenDataPtr data) {
    const auto mission = std::dynamic_pointer_cast<ChapterMissionViewData>(data);
    if (!mission) return Log::Error("yeja kharabe");
    chapterImage->SetSprite(mission->chapterSprite);
}

} // namespace menu
