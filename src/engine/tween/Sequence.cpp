/*
 * Forwards the calls of a handle to the SequencePlayback behind it. Steps looks that playback up
 * on each call, and the adding methods do nothing when there is none. They return the handle by
 * value, so calls can be strung together, while the copies go on sharing one playback.
 */
#include "engine/tween/Sequence.h"

#include "engine/tween/SequencePlayback.h"
#include "engine/tween/TweenSystem.h"
#include "engine/tween/Tweens.h"

namespace engine {

Sequence Sequence::Create(Ref<Object> owner, TweenSettings settings) {
    // Replaced here because Default would otherwise ease the clock of the whole sequence like
    // OutQuad.
    if (settings.ease.StandardEase() == Ease::Default) settings.ease = Ease::Linear;
    Sequence sequence;
    static_cast<Tween&>(sequence) =
        TweenSystem::Play(std::make_shared<SequencePlayback>(std::move(owner), std::move(settings)));
    return sequence;
}

Sequence Sequence::Chain(const Tween& tween) const {
    // What Live returns may be unusable as a step; the playback's Insert turns away null, ended
    // and already nested ones.
    if (const auto steps = Steps()) steps->Chain(tween.Live());
    return *this;
}

Sequence Sequence::Group(const Tween& tween) const {
    if (const auto steps = Steps()) steps->Group(tween.Live());
    return *this;
}

Sequence Sequence::Insert(float atTime, const Tween& tween) const {
    if (const auto steps = Steps()) steps->Insert(std::max(0.0f, atTime), tween.Live());
    return *this;
}

Sequence Sequence::ChainDelay(float seconds) const {
    return Chain(Tweens::Delay(Target(), seconds));
}

Sequence Sequence::ChainCallback(std::function<void()> callback) const {
    // A callback is the completion of a wait of length 0, so it takes a place among the steps
    // without making the sequence longer.
    return Chain(Tweens::Delay(Target(), 0, std::move(callback)));
}

Sequence Sequence::InsertCallback(float atTime, std::function<void()> callback) const {
    return Insert(atTime, Tweens::Delay(Target(), 0, std::move(callback)));
}

float Sequence::CycleDuration() const {
    const auto steps = Steps();
    return steps ? static_cast<float>(steps->CycleDuration()) : 0;
}

Sequence Sequence::SetRemainingCycles(int cycles) const {
    Tween::SetRemainingCycles(cycles);
    return *this;
}

Sequence Sequence::OnComplete(std::function<void()> callback) const {
    Tween::OnComplete(Target(), std::move(callback));
    return *this;
}

std::shared_ptr<SequencePlayback> Sequence::Steps() const {
    // The unchecked cast relies on Create, which puts a SequencePlayback behind the handle.
    return std::static_pointer_cast<SequencePlayback>(Live());
}

} // namespace engine
