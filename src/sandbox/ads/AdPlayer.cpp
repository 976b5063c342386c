#include "sandbox/ads/AdPlayer.h"

#include "engine/scene/SceneObject.h"
#include "sandbox/ads/AdScreen.h"

namespace sandbox {

void AdPlayer::Play(bool rewarded, std::function<void(bool)> closed) {
    onClosed = std::move(closed);
    isRewarded = rewarded;
    secondsLeft = Duration();
    screen = AdScreen::Open(rewarded, [this] { Close(); });
    screen->ShowProgress(secondsLeft, Duration());
}

void AdPlayer::Poll() {
    if (!IsPlaying() || secondsLeft == 0) return;
    secondsLeft = std::max(0.0, secondsLeft - engine::Time::RealDelta());
    if (screen) screen->ShowProgress(secondsLeft, Duration());
}

void AdPlayer::Close() {
    if (!IsPlaying()) return;
    if (screen) screen->Owner()->Destroy();
    std::exchange(onClosed, {})(isRewarded && secondsLeft == 0);
}

} // namespace sandbox
