#pragma once

#include "engine/animation/Rig.h"
#include "engine/core/Time.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays clips on the objects below it, one named state at a time. Code plays states by name, or sets the parameters
/// that the authored transitions read. It starts over from `initial` each time it is enabled.
class Animator : public Component {
public:
    /// Both start the state from its beginning, and answer false when there is no such state.
    bool Play(std::string_view state, float normalizedTime = 0);
    bool CrossFade(std::string_view state, float fadeSeconds);
    /// Returns the objects to their rest poses.
    void Stop();

    bool HasState(std::string_view state) const;
    /// Empty when nothing plays.
    const std::string& CurrentState() const;
    /// Passes played so far: it goes on past 1 in a looping clip.
    float NormalizedTime() const { return static_cast<float>(progress); }
    /// In seconds; 0 when there is no such state.
    float ClipLength(std::string_view state) const;

    /// Multiplies `speed` for that state alone.
    void SetClipSpeed(std::string_view state, float clipSpeed);
    /// Calls back at that point of every pass of the state, in place of the callback set before.
    void SetClipEvent(std::string_view state, float normalizedTime, const Object* owner,
                      std::function<void()> callback);

    void SetBool(std::string_view parameter, bool value);
    bool GetBool(std::string_view parameter) const;
    /// A parameter that stays set until a transition uses it.
    void SetTrigger(std::string_view parameter);

    void ReadBody(const XmlElement& element) override;
    void OnBound() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

    float speed = 1;
    bool unscaledTime = false;
    /// These give the state's name, and `OnClipEvent` the name of an authored `<Event>`.
    Event<const std::string&> OnStateEntered;
    Event<const std::string&> OnStateExited;
    Event<const std::string&> OnClipFinished;
    Event<const std::string&> OnClipEvent;

private:
    struct ClipTuning {
        float speed = 1;
        float eventTime = 0;
        std::function<void()> callback;
    };
    struct Parameter {
        bool value = false;
        bool isTrigger = false;
    };

    const Clip* FindClip(std::string_view state) const;
    ClipTuning& TuningOf(const Clip& clip) { return tunings[&clip - clipSet->clips.data()]; }
    bool Enter(const Clip* clip, float fadeSeconds, float normalizedTime);
    void FollowTransitions();
    bool IsTurnToPose() const;
    void ApplyPose();
    /// Answers false when a listener changed the state.
    bool RaiseEvents(double from, double to);
    void Finish();

    /// A path under content/clips, for an animator that has no clips of its own.
    std::string clips;
    std::string initial;
    FIELDS(clips, initial, speed, unscaledTime)

    std::shared_ptr<const ClipSet> clipSet;
    Rig rig;
    bool rigged = false;
    std::vector<ClipTuning> tunings;
    std::map<std::string, Parameter, std::less<>> parameters;
    const Clip* current = nullptr;
    /// Counts the states entered, to notice a listener entering one.
    int visit = 0;
    int turn = 0;
    double progress = 0;
    bool finished = false;
    float fadeLeft = 0;
    float fadeLength = 0;
};

} // namespace engine
