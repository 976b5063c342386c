#pragma once

#include "data/design/rewards/MileStoneRewardData.h"
#include "engine/scene/Prefab.h"

namespace engine {
class Button;
class HorizontalLayout;
class Image;
class Text;
} // namespace engine

namespace menu {

class MileStoneRewardItem;
class PurchaseAnimationHandler;

/// The rewards for passing one wave, in the chapter list. A tap claims every claimable card of its chapter.
class MileStoneRewardCard : public Component {
public:
    using CardList = std::vector<Ref<MileStoneRewardCard>>;

    /// The rows share one chapter and wave; there is at least one.
    void Init(const std::vector<MileStoneRewardData>& rows);

    int ChapterIndex() const { return firstRow.ChapterIndex(); }
    int Wave() const { return firstRow.wave; }
    int MileStoneId() const { return firstRow.MileStoneId(); }
    bool IsWavePassed() const;
    bool IsMileStoneEarned() const;
    bool IsLocked() const { return _isLocked; }
    bool CanClaim() const { return !_isLocked && !IsMileStoneEarned(); }
    Ref<Button> CardB() const { return cardB; }

    void SetGlowState(bool active);
    void OnClickCard();

private:
    void SetAsUnlock(bool unlock);
    void SetAsEarned(bool isEarned);
    void ExplainLock() const;
    void DoEarn(const CardList& cards);
    void ShowRewardSpart();

    Ref<Text> titleText;
    Prefab rewardItemTemplate;
    Ref<SceneObject> rewardItemPlace;
    Ref<Button> lockTintB, cardB;
    Ref<HorizontalLayout> horizontalLayout;
    Ref<Image> backgroundImage;
    Ref<SceneObject> glowParticle;
    Color lockColor = Color::White();
    Ref<PurchaseAnimationHandler> flight;
    FIELDS(titleText, rewardItemTemplate, rewardItemPlace, lockTintB, cardB, horizontalLayout, backgroundImage,
           glowParticle, lockColor, flight)

    MileStoneRewardData firstRow;
    std::vector<Ref<MileStoneRewardItem>> rewardItemObjects;
    bool _isLocked = true;
};

} // namespace menu
