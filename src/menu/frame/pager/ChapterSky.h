#pragma once

#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace data {
struct ChapterThemeConfig;
}
namespace engine {
class CanvasGroup;
class Image;
} // namespace engine

namespace menu {

/// The sky of the chapter on show, which lies over the background's own colours while the battle page is in view.
class ChapterSky : public Component {
public:
    void SetTheme(const ChapterThemeConfig& theme);
    void Fade(bool visible, float seconds);

private:
    Ref<CanvasGroup> group;
    Ref<Image> sky, horizon;
    FIELDS(group, sky, horizon)

    Tween fade;
};

} // namespace menu
