#include "playtest/Legibility.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Selectable.h"

#include <algorithm>
#include <fmt/core.h>

namespace playtest {

using namespace engine;

namespace {

/// Fitting a text stops just short of the exact size.
constexpr float kTolerance = 0.3f;
/// What is scaled below this is hidden, not small.
constexpr float kHiddenScale = 0.05f;
constexpr float kScaleNoise = 0.0001f;

/// An object is exempt if its path holds one of these.
constexpr std::string_view kExempt[] = {
    // Only developers see these.
    "App/DevTools/",
};

bool IsExempt(const std::string& path) {
    return std::ranges::any_of(kExempt, [&](std::string_view name) { return path.find(name) != std::string::npos; });
}

/// Interface units on the screen for each unit of its own.
float ScaleOnScreen(const RectTransform& rect) {
    constexpr float kProbe = 100;
    return Distance(rect.LocalToScreen(Vec2(0)), rect.LocalToScreen({kProbe, 0})) / kProbe / Canvas::ScreenScale();
}

bool IsShown(const Ref<Text>& text) {
    if (!text->IsActiveAndEnabled() || text->IsCulled() || text->GetText().empty()) return false;
    return text->Alpha() > 0 && CanvasGroup::EffectOn(text->Owner()).alpha > 0;
}

bool IsPressable(const Ref<Selectable>& control) {
    if (!control->IsActiveAndEnabled()) return false;
    const CanvasGroup::Effect effect = CanvasGroup::EffectOn(control->Owner());
    return effect.alpha > 0 && effect.blocksRaycasts;
}

/// A text's height or a target's narrower side, in its own units, and its scale when it was measured.
struct Measure {
    Ref<RectTransform> rect;
    float size = 0;
    std::string content;
    float scale = ScaleOnScreen(*rect);
};

std::vector<Measure> MeasureTexts() {
    std::vector<Measure> measures;
    for (const Ref<Text>& text : Scenes::FindAll<Text>()) {
        if (IsShown(text)) measures.push_back({RectTransform::Of(text), text->FittedFontSize(), text->GetText()});
    }
    return measures;
}

std::vector<Measure> MeasureTargets() {
    std::vector<Measure> measures;
    for (const Ref<Selectable>& control : Scenes::FindAll<Selectable>()) {
        if (!IsPressable(control)) continue;
        const Vec2 size = control->GetRectTransform().Size() + 2 * control->TouchPadding();
        measures.push_back({RectTransform::Of(control), std::min(size.x, size.y)});
    }
    return measures;
}

void NoteSmall(const std::vector<Measure>& measures, float smallest, const std::string& picture,
               Legibility::Findings& findings) {
    for (const Measure& measure : measures) {
        if (!measure.rect || measure.scale < kHiddenScale) continue;
        // What is still in motion is judged by the size that it was given, unless it is enlarged.
        const bool isSettled = std::abs(ScaleOnScreen(*measure.rect) - measure.scale) < kScaleNoise;
        const float size = measure.size * (isSettled ? measure.scale : std::max(measure.scale, 1.0f));
        const std::string path = measure.rect->Owner()->Describe();
        if (size >= smallest - kTolerance || IsExempt(path)) continue;
        findings.emplace(measure.content.empty() ? path : path + ": " + measure.content,
                         fmt::format("{:.1f} in {}", size, picture));
    }
}

} // namespace

void Legibility::Inspect(support::Harness& game, const std::string& picture) {
    const std::vector<Measure> texts = MeasureTexts();
    const std::vector<Measure> targets = MeasureTargets();
    game.Step();
    NoteSmall(texts, kSmallestText, picture, smallTexts);
    NoteSmall(targets, kSmallestTarget, picture, smallTargets);
}

} // namespace playtest
