#include "menu/frame/pager/TabManager.h"

#include "data/AppData.h"
#include "data/design/menus/MenuResources.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"
#include "menu/frame/pager/ChapterSky.h"

namespace menu {
namespace {

constexpr size_t kBattleEntry = 2;
constexpr size_t kEpicBattleEntry = 7;

/// The screen's place in the theme's colour lists.
std::optional<size_t> ColorEntryOf(std::string_view screenName) {
    using namespace TabNames;
    static constexpr std::pair<std::string_view, size_t> kEntries[] = {
        {kShop, 0},  {kCollection, 1},       {kBattle, kBattleEntry}, {kGuild, 3},
        {kSkill, 4}, {kChapterSelection, 5}, {kMergeTurret, 6},       {kMergeSkill, 6}};
    if (screenName == kBattle && AppData::Instance()->isEpic) return kEpicBattleEntry;
    for (const auto& [name, entry] : kEntries) {
        if (name == screenName) return entry;
    }
    return std::nullopt;
}

} // namespace

REGISTER_COMPONENT(TabScreen)
REGISTER_COMPONENT(TabManager)

void TabManager::InitView() {
    for (const Ref<app::UIMenu>& screen : screenReferences) {
        // One faulty page must not keep the player behind the splash.
        RunGuarded(screen, [&] {
            if (const auto view = screen->GetComponent<IUIView>()) view->InitView();
            screen->Show({});
        });
        screen->SetActive(false);
    }
    CreateScreen(TabNames::kBattle);
}

Ref<app::UIMenu> TabManager::FindScreen(std::string_view screenName) const {
    for (const Ref<app::UIMenu>& screen : screenReferences) {
        if (screen->Owner()->Name() == screenName) return screen;
    }
    return {};
}

void TabManager::CreateScreen(std::string_view screenName, ScreenDataPtr data) {
    const Ref<app::UIMenu> screen = FindScreen(screenName);
    if (!screen) return;
    SleepAllBut(screen);
    _activeMenu = screen;
    screen->SetActive(true);
    RunGuarded(screen, [&] { screen->Show(data ? data : std::make_shared<ScreenData>()); });
    ApplyBackgroundColor(screenName);
}

void TabManager::DeactivateScreen(std::string_view screenName) {
    const Ref<app::UIMenu> screen = FindScreen(screenName);
    if (!screen) return;
    screen->SetActive(false);
    if (_activeMenu == screen) _activeMenu = {};
}

void TabManager::SleepAllBut(Ref<app::UIMenu> kept) {
    for (const Ref<app::UIMenu>& screen : screenReferences) {
        if (screen != kept) screen->SetActive(false);
    }
}

void TabManager::ApplyBackgroundColor(std::string_view screenName) {
    const std::optional<size_t> entry = ColorEntryOf(screenName);
    if (!entry || entry == activeColorEntry) return;
    activeColorEntry = entry;
    const MainMenuThemeResources& theme = *AppData::Instance()->mainMenuThemeResources;
    FadeBackground(theme.colors.at(*entry), theme.cameraColor.at(*entry));
    if (chapterSky) chapterSky->Fade(entry == kBattleEntry, BackgroundFadeSeconds());
}

float TabManager::BackgroundFadeSeconds() const {
    return useUIMotionConfig ? UIMotion::DynamicBackgroundFadeDuration() : dynamicBackgroundFadeDuration;
}

void TabManager::FadeBackground(Color background, Color cameraColor) {
    const Ref<Camera> camera = Camera::Main();
    const auto blend = [=, this, from = backGroundImage->GetColor(), cameraFrom = camera->backgroundColor](float t) {
        backGroundImage->SetColor(Lerp(from, background, t));
        camera->backgroundColor = Lerp(cameraFrom, cameraColor, t);
    };
    const Easing easing = useUIMotionConfig ? UIMotion::SoftEasing() : Easing(Ease::OutCubic);
    _backgroundColorTween.Stop();
    _backgroundColorTween =
        TweenUtils::To(this, [] { return 0.0f; }, blend, 1, BackgroundFadeSeconds(), {.ease = easing});
}

void TabManager::PrepareAllScreensForDrag() {
    for (const Ref<app::UIMenu>& screen : screenReferences)
        screen->SetActive(true);
}

void TabManager::PrepareScreensForTransition(int fromPage, int toPage) {
    for (int page = std::min(fromPage, toPage); page <= std::max(fromPage, toPage); ++page) {
        if (const Ref<app::UIMenu> screen = GetScreenForPage(page)) screen->SetActive(true);
    }
}

void TabManager::KeepOnlyScreenForPage(int page) {
    if (const Ref<app::UIMenu> screen = GetScreenForPage(page)) SleepAllBut(screen);
}

Ref<app::UIMenu> TabManager::GetScreenForPage(int page) const {
    if (page < 0 || page >= std::ssize(screenReferences)) return {};
    return screenReferences[page];
}

} // namespace menu
