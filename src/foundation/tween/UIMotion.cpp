/*
 * Answers each request for a timing or an easing from one shared configuration. The accessors go
 * through `Values`, which picks the loaded or injected config, or else a built-in set. Nothing is
 * cached in between, so a replaced config counts from the next call on, while a tween already
 * built keeps the numbers it was given.
 */
#include "foundation/tween/UIMotion.h"

#include "engine/assets/Asset.h"
#include "engine/assets/Content.h"
#include "engine/core/RunState.h"
#include "foundation/tween/UIMotionConfig.h"

namespace foundation::UIMotion {
namespace {

const std::string kAssetPath = "design/UIMotionConfig";

struct Source {
    std::shared_ptr<const UIMotionConfig> config;

    // The file's existence is tested with its extension, but the asset is loaded by the bare path.
    // Without a file, `config` stays null, which `Values` takes as the sign to use the defaults.
    Source() {
        if (engine::Content::Exists(kAssetPath + ".json")) config = engine::Asset<UIMotionConfig>(kAssetPath).Shared();
    }
};

engine::RunState<Source> source;

// The reference lasts only as long as the config behind it. Read from it at once, as the accessors
// do, and don't keep it across a change of config.
const UIMotionConfig& Values() {
    static const UIMotionConfig defaults;
    return source->config ? *source->config : defaults;
}

} // namespace

float MicroDuration() {
    return Values().microDuration;
}

float EnterDuration() {
    return Values().enterDuration;
}

float ExitDuration() {
    return Values().exitDuration;
}

float MoveDuration() {
    return Values().moveDuration;
}

float FillDuration() {
    return Values().fillDuration;
}

float TrailFillDuration() {
    return Values().trailFillDuration;
}

float PageSnapDuration() {
    return Values().pageSnapDuration;
}

float DynamicBackgroundFadeDuration() {
    return Values().dynamicBackgroundFadeDuration;
}

float RewardPopDuration() {
    return Values().rewardPopDuration;
}

float PopupEnterDuration() {
    return Values().popupEnterDuration;
}

float PopupExitDuration() {
    return Values().popupExitDuration;
}

float ContentRevealDelay() {
    return Values().contentRevealDelay;
}

float ContentStaggerDelay() {
    return Values().contentStaggerDelay;
}

float PromptDelay() {
    return Values().promptDelay;
}

float UpdateCurrencyDelay() {
    return Values().updateCurrencyDelay;
}

// The constant passed to `Resolve` matters only when the config says `Custom` but has no usable
// curve.
engine::Easing SoftEasing() {
    return Values().soft.Resolve(EaseSoft);
}

engine::Easing MoveEasing() {
    return Values().move.Resolve(EaseMove);
}

engine::Easing ExitEasing() {
    return Values().exit.Resolve(EaseExit);
}

engine::Easing EmphasisEasing() {
    return Values().emphasis.Resolve(EaseEmphasis);
}

engine::Easing PopupOpenEasing() {
    return Values().popupOpen.Resolve(PopupEaseOpen);
}

engine::Easing PopupCloseEasing() {
    return Values().popupClose.Resolve(PopupEaseClose);
}

std::shared_ptr<const UIMotionConfig> Config() {
    return source->config;
}

// Passing null brings the defaults back.
void SetRuntimeConfig(std::shared_ptr<const UIMotionConfig> config) {
    source->config = std::move(config);
}

// Builds a fresh `Source`, which looks for the asset again and drops a config given to
// `SetRuntimeConfig`.
void ReloadConfig() {
    *source = Source();
}

} // namespace foundation::UIMotion
