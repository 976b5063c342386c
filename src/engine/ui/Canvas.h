#pragma once

#include "engine/ui/UiComponent.h"

namespace engine {

ENUM(CanvasMode, Screen, World)

/// The root of an interface tree. On the screen it is 1080 units wide and at least 1920 high; where the screen is
/// broader than 9:16 it is 1920 high and wider. In the world it has its own size and pose, and the cameras draw it.
///
/// A canvas inside another that overrides sorting is drawn, and touched, by its own order and outside its parents'
/// masks. A disabled canvas hides what it holds.
class Canvas : public UiComponent {
public:
    static constexpr float kReferenceWidth = 1080;
    static constexpr float kReferenceHeight = 1920;

    /// Brings every layout up to date now.
    static void ForceUpdateCanvases();
    /// The active canvases that have an order of their own, from back to front.
    static std::vector<Ref<Canvas>> Sorted(CanvasMode mode);

    /// A child's rectangle, if it is drawn and touched along with its parent.
    static const RectTransform* AsMember(const SceneObject& child);
    /// Screen pixels for each unit of a screen canvas.
    static float ScreenScale();

    bool IsRoot() const;
    bool HasOwnOrder() const { return (overrideSorting && IsEnabled()) || IsRoot(); }
    Ref<Canvas> RootCanvas() const { return GetRectTransform().RootCanvas(); }
    CanvasMode Mode() const { return RootCanvas()->mode; }
    /// Screen pixels for each unit; 1 in the world.
    float ScaleFactor() const;

    int SortingOrder() const { return sortingOrder.value_or(0); }
    void SetSortingOrder(int value) { sortingOrder = value; }
    /// In a template, giving a sorting order is enough.
    bool OverrideSorting() const { return overrideSorting; }
    void SetOverrideSorting(bool value) { overrideSorting = value; }
    /// Whether touches can hit what it holds. Unless set, they can on the screen and cannot in the world.
    bool ReceivesTouches() const { return receivesTouches.value_or(Mode() == CanvasMode::Screen); }
    void SetReceivesTouches(bool value) { receivesTouches = value; }

    /// Makes a root canvas follow the screen's size and the language.
    void Refresh();

    void OnBound() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void FitToScreen();
    void FollowLanguage();

    CanvasMode mode = CanvasMode::Screen;
    std::optional<int> sortingOrder;
    std::optional<bool> receivesTouches;
    FIELDS(mode, sortingOrder, receivesTouches)

    bool overrideSorting = false;
    int languageRevision = 0;
};

} // namespace engine
