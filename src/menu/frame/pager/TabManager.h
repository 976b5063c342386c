#pragma once

#include "engine/tween/Tween.h"
#include "foundation/scene/SceneSingleton.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/pager/TabScreen.h"

namespace engine {
class Image;
} // namespace engine

namespace menu {

class ChapterSky;

/// Owns the menu's pages: it sets each up once, keeps only the visible ones awake, and fades the background to the
/// colours of the page in view. Unknown names and pages are ignored.
class TabManager : public SceneSingleton<TabManager> {
public:
    void InitView();
    /// Shows that screen, and puts every other to sleep.
    void CreateScreen(std::string_view screenName, ScreenDataPtr data = {});
    void DeactivateScreen(std::string_view screenName);
    Ref<app::UIMenu> ActiveMenu() const { return _activeMenu; }

    /// Takes any of `TabNames`, also of a screen that is no page.
    void ApplyBackgroundColor(std::string_view screenName);
    void OnChangeBackGroundColor() { ApplyBackgroundColor(TabNames::kBattle); }
    Ref<menu::ChapterSky> ChapterSky() const { return chapterSky; }

    void PrepareAllScreensForDrag();
    void PrepareScreensForTransition(int fromPage, int toPage);
    void KeepOnlyScreenForPage(int page);
    Ref<app::UIMenu> GetScreenForPage(int page) const;

    void OnCreated() override { Instance(); }

private:
    Ref<app::UIMenu> FindScreen(std::string_view screenName) const;
    void SleepAllBut(Ref<app::UIMenu> kept);
    float BackgroundFadeSeconds() const;
    void FadeBackground(Color background, Color cameraColor);

    /// The first four are the pages, in their order.
    std::vector<Ref<app::UIMenu>> screenReferences;
    Ref<Image> backGroundImage;
    OptionalRef<menu::ChapterSky> chapterSky;
    bool useUIMotionConfig = true;
    /// Holds without the shared motion presets.
    float dynamicBackgroundFadeDuration = UIMotion::DynamicBackgroundFadeDuration();
    FIELDS(screenReferences, backGroundImage, chapterSky, useUIMotionConfig, dynamicBackgroundFadeDuration)

    Ref<app::UIMenu> _activeMenu;
    std::optional<size_t> activeColorEntry;
    Tween _backgroundColorTween;
};

} // namespace menu
