#include "menu/frame/pager/ChapterSky.h"

#include "data/design/chapters/ChapterThemeConfig.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "foundation/tween/TweenUtils.h"

namespace menu {

REGISTER_COMPONENT(ChapterSky)

void ChapterSky::SetTheme(const ChapterThemeConfig& theme) {
    sky->SetColor(theme.skyColor);
    horizon->SetColor(theme.horizonColor);
}

void ChapterSky::Fade(bool visible, float seconds) {
    fade.Stop();
    fade = TweenUtils::DOFade(group, visible ? 1 : 0, seconds, {.useUnscaledTime = true});
}

} // namespace menu
