#pragma once

#include "engine/tween/Tween.h"
#include "menu/battletab/ChapterTally.h"

namespace engine {
class Button;
class RectTransform;
} // namespace engine

namespace battle {
class ClassTypeView;
} // namespace battle

namespace menu {

class ChapterStatPopUp;

ENUM(PopupContentType, EnemyDistribution = 0, BossList = 1, RoadInfo = 2, TopClass = 3)

/// The battle tab's four buttons about the chapter's troops, bosses, paths and top class, and the bubble that they
/// open. Any press closes the bubble.
class ChapterDetails : public Component {
public:
    void SetChapter(const ChapterConfig& chapter);
    bool IsPopupActive() const;

    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { HidePopup(); }

private:
    void ShowPopup(Ref<Button> source, PopupContentType content);
    void FillPopup(PopupContentType content);
    void HidePopup();

    Ref<Button> enemyNumberButton, bossTypeButton, roadButton, topClassTypeButton;
    Ref<battle::ClassTypeView> topClassTypeView;
    Ref<RectTransform> popupRect;
    Ref<ChapterStatPopUp> chapterStatPopUp;
    /// In layout units.
    Vec3 popUpOffset{13, 40, 0};
    FIELDS(enemyNumberButton, bossTypeButton, roadButton, topClassTypeButton, topClassTypeView, popupRect,
           chapterStatPopUp, popUpOffset)

    ChapterTally tally;
    Tween popTween;
};

} // namespace menu
