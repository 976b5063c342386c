#pragma once

#include "engine/tween/Easing.h"

#include <memory>

namespace foundation {

struct UIMotionConfig;

/// The timings, in seconds, and the easings that all interface motion shares. They come from the asset
/// "design/UIMotionConfig", which is read on first use, or from the defaults when there is none.
namespace UIMotion {

inline constexpr float DefaultMicroDuration = 0.10f;
inline constexpr float DefaultEnterDuration = 0.22f;
inline constexpr float DefaultExitDuration = 0.16f;
inline constexpr float DefaultMoveDuration = 0.26f;
inline constexpr float DefaultFillDuration = 0.20f;
inline constexpr float DefaultTrailFillDuration = 0.36f;
inline constexpr float DefaultPageSnapDuration = 0.28f;
inline constexpr float DefaultDynamicBackgroundFadeDuration = 0.08f;
inline constexpr float DefaultRewardPopDuration = 0.18f;
inline constexpr float DefaultPopupEnterDuration = 0.34f;
inline constexpr float DefaultPopupExitDuration = 0.23f;
inline constexpr float DefaultContentRevealDelay = 0.10f;
inline constexpr float DefaultContentStaggerDelay = 0.00f;
inline constexpr float DefaultPromptDelay = 1.00f;
inline constexpr float defaultUpdateCurrencyDelay = 0.75f;

/// What appears by itself takes no touch for so long, so that it cannot steal one that was meant for what was there.
inline constexpr float kUnaskedTouchDelay = 0.30f;
/// What costs the player something, in a window that came unasked, waits until it can have been read. That counts from
/// the window's opening, which takes less than half of it. So does a price in gems where something free lay.
inline constexpr float kUnaskedReadDelay = 1.70f;

inline constexpr engine::Ease EaseSoft = engine::Ease::OutCubic;
inline constexpr engine::Ease EaseMove = engine::Ease::OutQuart;
inline constexpr engine::Ease EaseFluid = engine::Ease::OutQuart;
inline constexpr engine::Ease EaseExit = engine::Ease::InCubic;
inline constexpr engine::Ease EaseEmphasis = engine::Ease::OutBack;
inline constexpr engine::Ease PopupEaseOpen = engine::Ease::OutBounce;
inline constexpr engine::Ease PopupEaseClose = engine::Ease::InOutBounce;

float MicroDuration();
float EnterDuration();
float ExitDuration();
float MoveDuration();
float FillDuration();
float TrailFillDuration();
float PageSnapDuration();
float DynamicBackgroundFadeDuration();
float RewardPopDuration();
float PopupEnterDuration();
float PopupExitDuration();
float ContentRevealDelay();
float ContentStaggerDelay();
float PromptDelay();
float UpdateCurrencyDelay();

engine::Easing SoftEasing();
engine::Easing MoveEasing();
engine::Easing ExitEasing();
engine::Easing EmphasisEasing();
engine::Easing PopupOpenEasing();
engine::Easing PopupCloseEasing();

/// Null when the defaults hold.
std::shared_ptr<const UIMotionConfig> Config();
void SetRuntimeConfig(std::shared_ptr<const UIMotionConfig> config);
void ReloadConfig();

} // namespace UIMotion
} // namespace foundation
