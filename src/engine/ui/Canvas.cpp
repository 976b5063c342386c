/*
 * Keeps the list of enabled canvases and fits root canvases to the screen and the language.
 * Enabling adds a canvas to the list and refreshes it, and disabling takes it out. Nested canvases
 * leave size and language to their root.
 */
#include "engine/ui/Canvas.h"

#include "engine/core/Localization.h"
#include "engine/core/RunState.h"
#include "engine/input/Screen.h"
#include "engine/scene/Registry.h"
#include "engine/ui/layout/Layout.h"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(Canvas)

namespace {
RunState<std::vector<Ref<Canvas>>> activeCanvases;
}

void Canvas::ForceUpdateCanvases() {
    for (const Ref<Canvas>& canvas : *activeCanvases) {
        if (canvas) canvas->Refresh();
    }
    // Comes last because a refresh can itself mark layouts, after a change of language.
    Layout::RebuildMarked();
}

std::vector<Ref<Canvas>> Canvas::Sorted(CanvasMode mode) {
    std::vector<Ref<Canvas>> sorted;
    for (const Ref<Canvas>& canvas : *activeCanvases) {
        if (!canvas || !canvas->HasOwnOrder()) continue;
        const Ref<Canvas> root = canvas->RootCanvas();
        if (root->mode == mode && root->IsEnabled()) sorted.push_back(canvas);
    }
    // The object's id breaks ties, so that equal orders do not swap from call to call: (0, 7)
    // comes before (0, 9), and both before (1, 2).
    std::ranges::sort(sorted, {},
                      [](const Ref<Canvas>& it) { return std::pair(it->SortingOrder(), it->Owner()->Id()); });
    return sorted;
}

const RectTransform* Canvas::AsMember(const SceneObject& child) {
    if (!child.IsActiveSelf()) return nullptr;
    const RectTransform* rect = child.GetTransform().As<RectTransform>().Get();
    const Canvas* canvas = rect ? rect->Parts().canvas.Get() : nullptr;
    // A canvas that overrides sorting is left to its own pass, and a disabled one is left out with
    // all below it.
    return canvas && (canvas->overrideSorting || !canvas->IsEnabled()) ? nullptr : rect;
}

float Canvas::ScreenScale() {
    // At least one pixel each way keeps the scale above zero, since FitToScreen divides by it.
    const Vec2 size = glm::max(Screen::Size(), Vec2(1));
    // A screen of 1536 x 2048 gives min(1.42, 1.07), so the canvas becomes 1440 x 1920 units.
    return std::min(size.x / kReferenceWidth, size.y / kReferenceHeight);
}

bool Canvas::IsRoot() const {
    return RootCanvas().Get() == this;
}

float Canvas::ScaleFactor() const {
    return Mode() == CanvasMode::Screen ? ScreenScale() : 1.0f;
}

void Canvas::Refresh() {
    if (!IsRoot()) return;
    if (mode == CanvasMode::Screen) FitToScreen();
    if (languageRevision != Localization::Revision()) FollowLanguage();
}

void Canvas::FitToScreen() {
    RectTransform& rect = GetRectTransform();
    const float scale = ScreenScale();
    if (rect.LocalScale() != Vec3(scale)) rect.SetLocalScale(Vec3(scale));
    rect.SetSizeDelta(Screen::Size() / scale);
    // The position is in pixels, unlike the size: a centred pivot on 1080 x 2400 lands at (540,
    // 1200).
    rect.SetAnchoredPosition(Screen::Size() * rect.Pivot());
}

void Canvas::FollowLanguage() {
    languageRevision = Localization::Revision();
    for (const Ref<RectTransform>& rect : GetComponentsInChildren<RectTransform>(true)) {
        rect->UpdateRect();
        Layout::MarkForRebuild(rect);
    }
}

void Canvas::OnBound() {
    overrideSorting = sortingOrder.has_value();
    // Set before the refresh, so that a newly bound canvas does not go through its whole tree for
    // a language it already has.
    languageRevision = Localization::Revision();
    Refresh();
}

void Canvas::OnEnabled() {
    activeCanvases->push_back(this);
    Refresh();
}

void Canvas::OnDisabled() {
    std::erase(*activeCanvases, Ref<Canvas>(this));
}

} // namespace engine
