/*
 * Plays one clip of a clip set at a time on a rig, with fades, events and transitions that follow
 * parameters. Each clip starts through Enter, which raises the visit number, as Stop does.
 * Callbacks may start another clip or stop this one, so code that calls out compares the number
 * afterwards and gives up if it has changed. Progress counts passes, not seconds: 2.25 in a loop
 * is a quarter into the third pass.
 */
#include "engine/animation/Animator.h"

#include "engine/core/RunState.h"
#include "engine/scene/Registry.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr float kFadeToNext = 0.1f;
/// In a larger crowd the loops take turns to be posed. Their clocks and events go on in every frame.
constexpr int kMostPosesInAFrame = 500;

RunState<int> runningAnimators;

} // namespace

REGISTER_COMPONENT(Animator)

bool Animator::Play(std::string_view state, float normalizedTime) {
    return Enter(FindClip(state), 0, normalizedTime);
}

bool Animator::CrossFade(std::string_view state, float fadeSeconds) {
    return Enter(FindClip(state), fadeSeconds, 0);
}

void Animator::Stop() {
    // Tells a caller further up, in the middle of raising events, that its clip is no longer
    // current.
    ++visit;
    current = nullptr;
    progress = 0;
    rig.Rest();
}

bool Animator::HasState(std::string_view state) const {
    return FindClip(state) != nullptr;
}

const std::string& Animator::CurrentState() const {
    static const std::string none;
    return current ? current->name : none;
}

float Animator::ClipLength(std::string_view state) const {
    const Clip* clip = FindClip(state);
    return clip ? clip->length : 0;
}

void Animator::SetClipSpeed(std::string_view state, float clipSpeed) {
    if (const Clip* clip = FindClip(state)) TuningOf(*clip).speed = clipSpeed;
}

void Animator::SetClipEvent(std::string_view state, float normalizedTime, const Object* owner,
                            std::function<void()> callback) {
    const Clip* clip = FindClip(state);
    if (!clip) return;
    ClipTuning& tuning = TuningOf(*clip);
    tuning.eventTime = normalizedTime;
    // Cleared first, so that passing an empty callback removes the event.
    tuning.callback = nullptr;
    if (callback) tuning.callback = WhileAlive(owner, std::move(callback));
}

void Animator::SetBool(std::string_view parameter, bool value) {
    parameters[std::string(parameter)] = {value, false};
}

bool Animator::GetBool(std::string_view parameter) const {
    const auto found = parameters.find(parameter);
    return found != parameters.end() && found->second.value;
}

void Animator::SetTrigger(std::string_view parameter) {
    // A trigger is a bool with a mark that lets a transition use it up. SetBool on the same name
    // takes the mark away.
    parameters[std::string(parameter)] = {true, true};
}

void Animator::ReadBody(const XmlElement& element) {
    clipSet = ClipSet::From(element);
}

void Animator::OnBound() {
    if (!clips.empty()) clipSet = ClipSet::Load(clips);
    if (clipSet) tunings.resize(clipSet->clips.size());
    if (!initial.empty() && !HasState(initial)) throw JsonError("initial: there is no clip \"" + initial + "\"");
}

void Animator::OnEnabled() {
    // Successive numbers spread a crowd over the frames of a round. Numbers may repeat after
    // others were disabled, which only makes the spread less even.
    turn = (*runningAnimators)++;
    // A clip that was started before enabling is kept.
    if (!current) Play(initial);
}

void Animator::OnDisabled() {
    --*runningAnimators;
    Stop();
    parameters.clear();
}

void Animator::OnFrame() {
    if (clipSet && !clipSet->transitions.empty()) FollowTransitions();
    // A finished clip goes on while its fade lasts, so that its pose reaches full weight.
    if (!current || (finished && fadeLeft <= 0)) return;

    const float seconds = Time::Delta(unscaledTime ? Clock::Real : Clock::Game);
    const double before = progress;
    // 0.02 s at a clip speed of 1.5 in a clip of 0.6 s adds 0.05. Negative speeds hold the clip
    // still.
    progress += std::max(seconds * speed * TuningOf(*current).speed, 0.0f) / current->length;
    fadeLeft -= seconds;
    const bool ends = !current->loop && progress >= 1;
    if (ends) progress = 1;
    // Only loops take turns. Other clips are posed in every frame, so their last pose is not
    // skipped.
    if (!current->loop || IsTurnToPose()) ApplyPose();
    // An event at the very end belongs to the pass that ends there.
    if (finished || !RaiseEvents(before, ends ? std::nextafter(1.0, 2.0) : progress)) return;
    // Reached only when no callback has left the clip, so Finish still deals with the one that
    // ended.
    if (ends) Finish();
}

const Clip* Animator::FindClip(std::string_view state) const {
    return clipSet ? clipSet->Find(state) : nullptr;
}

bool Animator::Enter(const Clip* clip, float fadeSeconds, float normalizedTime) {
    if (!clip) return false;
    // Bound once, on the first entry, for the targets of the whole set, so later clips need no new
    // binding.
    if (!std::exchange(rigged, true)) rig.Bind(Owner(), clipSet->targets);
    const Clip* left = std::exchange(current, clip);
    const int thisVisit = ++visit;
    progress = std::max(normalizedTime, 0.0f);
    finished = false;
    fadeLeft = fadeLength = fadeSeconds;
    rig.BeginClip(*clip);
    ApplyPose();
    if (left) OnStateExited(left->name);
    // If the exit hook has already moved on to another clip, this one's entry is not announced.
    if (visit == thisVisit) OnStateEntered(clip->name);
    return true;
}

void Animator::FollowTransitions() {
    for (const ClipTransition& transition : clipSet->transitions) {
        // The first transition that fits ends the search, even when its clip is already playing,
        // so their order is their priority. An empty "from" fits every state.
        if (!transition.from.empty() && transition.from != CurrentState()) continue;
        if ((!transition.when.empty() && !GetBool(transition.when)) || GetBool(transition.unless)) continue;
        const auto used = parameters.find(transition.when);
        const bool triggered = used != parameters.end() && used->second.isTrigger;
        if (triggered) used->second.value = false;
        // A trigger restarts even the clip that is playing. A bool that stays true must not, or
        // its clip would begin anew in each frame.
        if (triggered || transition.to != CurrentState()) CrossFade(transition.to, transition.fade);
        return;
    }
}

bool Animator::IsTurnToPose() const {
    // Up to 499 running animators pose in every frame; 1200 give 1 + 2 = 3, so each loop is posed
    // in every third frame.
    const int framesInARound = 1 + *runningAnimators / kMostPosesInAFrame;
    return (Time::Frame() + turn) % framesInARound == 0;
}

void Animator::ApplyPose() {
    // Only loops are wrapped: a clip that has ended at 1 would otherwise jump back to its start.
    const double time = current->loop ? progress - std::floor(progress) : progress;
    // With 0.025 s left of a 0.1 s fade the weight is 0.75. Without a fade the division is
    // skipped, as the length may be 0.
    rig.Pose(*current, static_cast<float>(time), fadeLeft > 0 ? 1 - fadeLeft / fadeLength : 1);
}

bool Animator::RaiseEvents(double from, double to) {
    const Clip& clip = *current;
    if (clip.events.empty() && !TuningOf(clip).callback) return true;
    const int thisVisit = visit;
    const double lastPass = clip.loop ? std::floor(to) : 0;
    // Begins one pass early, because an event at 1.0 falls on the start of the next pass: from 2.0
    // to 2.05, it is due as pass 1 + 1.0.
    for (double pass = clip.loop ? std::max(std::floor(from) - 1, 0.0) : 0; pass <= lastPass; ++pass) {
        // The start is included and the end is not, so an event on the border of two frames is
        // raised once.
        const auto isDue = [&](float at) { return visit == thisVisit && pass + at >= from && pass + at < to; };
        for (const ClipEvent& event : clip.events)
            if (isDue(event.at)) OnClipEvent(event.name);
        const ClipTuning& tuning = TuningOf(clip);
        // The callback is copied because it may replace itself.
        if (tuning.callback && isDue(tuning.eventTime)) RunGuarded(this, std::function(tuning.callback));
    }
    return visit == thisVisit;
}

void Animator::Finish() {
    const Clip& clip = *current;
    const int thisVisit = visit;
    finished = true;
    OnClipFinished(clip.name);
    // Skipped if the hook has chosen a clip itself. If there is no clip of the next name, nothing
    // is entered and the last pose stays.
    if (visit == thisVisit) CrossFade(clip.next, kFadeToNext);
}

} // namespace engine
