#pragma once

#include "battle/ui/screen/speed/SpeedupLogic.h"
#include "engine/tween/Sequence.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
} // namespace engine

namespace battle {

/// The game speed button, with the offer of a faster speed beside it. It beats now and then while the player could
/// go faster.
class SpeedupView : public Component {
public:
    /// The player tapped the offer of the quadruple speed.
    static inline Event<> OnSubscriptionAsked;

    static bool ShouldPlaySpeedupAnimation(app::TimeScaleState state);

    void Initialize(std::shared_ptr<SpeedupLogic> speedupLogic);
    void UpdateView(app::TimeScaleState state);
    void SetInteractable(bool interactable);
    void Show() { SetActive(_canShowSpeedup); }
    void Hide() { SetActive(false); }
    void CanShowSpeedup(bool canShow) { _canShowSpeedup = canShow; }

    void OnBound() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void OnChangeSubPlan();
    void OnSpeedupClicked();
    /// Only in play, once a tower stands.
    static bool IsX4OfferOpen();
    void OnX4OfferClicked();
    Task<> BeatNowAndThen();
    void PlaySpeedupHeartbeat();
    void StopSpeedupHeartbeat();

    Ref<Button> speedupButton;
    Ref<Text> speedText;
    Ref<Button> x4OfferButton;
    Ref<CanvasGroup> x4OfferLook;
    Ref<Transform> root;
    Ref<SceneObject> normalStateView;
    Ref<SceneObject> fastStateView;
    Ref<SceneObject> ultraStateView;
    OptionalRef<SceneObject> quadrupleStateView;
    float heartbeatScale = 1.06f;
    float heartbeatUpDuration = 0.12f;
    float heartbeatDownDuration = 0.18f;
    float heartbeatIntervalSeconds = 8;
    Ease heartbeatUpEase = Ease::InOutSine;
    Ease heartbeatDownEase = Ease::InOutSine;
    bool ignoreTimeScale = true;
    FIELDS(speedupButton, speedText, x4OfferButton, x4OfferLook, root, normalStateView, fastStateView, ultraStateView,
           quadrupleStateView, heartbeatScale, heartbeatUpDuration, heartbeatDownDuration, heartbeatIntervalSeconds,
           heartbeatUpEase, heartbeatDownEase, ignoreTimeScale)

    std::shared_ptr<SpeedupLogic> logic;
    bool _canShowSpeedup = true;
    Sequence _heartbeatSequence;
    Vec3 _defaultRootScale{1};
};

} // namespace battle
