#include "menu/battletab/ChapterDetails.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "battle/damage/CalculateDamage.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/cards/RarityResources.h"
#include "data/save/ProgressionData.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/text/Figures.h"
#include "foundation/text/Messages.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/ui/widgets/BubbleTail.h"
#include "menu/battletab/chapterinfo/ChapterStatPopUp.h"

namespace menu {
namespace {

constexpr float kPopSeconds = 0.4f;

/// Which towers to bring against the class.
std::string AdviceAgainst(ClassType enemies) {
    for (const ClassData& tower : AppData::Instance()->classDataResources->classDatas) {
        const int advantage = battle::CalculateDamage::GetClassModifierPercent(tower.classType, enemies);
        if (advantage <= 0) continue;
        return app::WithHashParams(Localize("_CLASS_ADVICE"), {Localize(tower.className), Figures::Percent(advantage)});
    }
    return {};
}

} // namespace

REGISTER_COMPONENT(ChapterDetails)

void ChapterDetails::OnCreated() {
    const auto bind = [this](Ref<Button> button, PopupContentType content) {
        button->onClick.Subscribe(this, [=, this] { ShowPopup(button, content); });
    };
    bind(enemyNumberButton, PopupContentType::EnemyDistribution);
    bind(bossTypeButton, PopupContentType::BossList);
    bind(roadButton, PopupContentType::RoadInfo);
    bind(topClassTypeButton, PopupContentType::TopClass);
    HidePopup();
}

void ChapterDetails::OnFrame() {
    if (IsPopupActive() && Input::PointerPressed()) HidePopup();
}

void ChapterDetails::SetChapter(const ChapterConfig& chapter) {
    tally = ChapterTally::Of(chapter);
    topClassTypeButton->SetActive(!CurrentProgression().IsFeatureLocked(FeatureType::ChapterTopClassView));
    topClassTypeView->UpdateView(tally.topClass);
}

bool ChapterDetails::IsPopupActive() const {
    return popupRect->IsActive();
}

void ChapterDetails::ShowPopup(Ref<Button> source, PopupContentType content) {
    popTween.Stop();
    popupRect->SetActive(true);
    popupRect->SetLocalScale(Vec3(1));
    popupRect->SetPosition(source->GetTransform()->Position() + popUpOffset * Canvas::ScreenScale());
    FillPopup(content);
    Layout::RebuildNow(popupRect);
    BubbleTail::PointAt(popupRect->Owner(), popupRect->ScreenToLocal(source->GetTransform()->Position()));
    popTween = TweenUtils::DOScaleFrom(popupRect, Vec3(1), kPopSeconds, 0.0f, {.ease = Ease::OutBack});
}

void ChapterDetails::FillPopup(PopupContentType content) {
    switch (content) {
    case PopupContentType::EnemyDistribution:
        return chapterStatPopUp->Set(tally.troops, tally.totalEnemyCount);
    case PopupContentType::BossList:
        return chapterStatPopUp->Set(tally.bossNames);
    case PopupContentType::RoadInfo:
        return chapterStatPopUp->Set("Path", tally.isSinglePath ? "SinglePath" : "DualPath");
    case PopupContentType::TopClass:
        const ClassData* topClass = AppData::Instance()->GetClassDataByType(tally.topClass);
        return chapterStatPopUp->Set(Messages::ClassType, topClass ? topClass->className : "",
                                     AdviceAgainst(tally.topClass));
    }
}

void ChapterDetails::HidePopup() {
    popTween.Stop();
    popupRect->SetActive(false);
}

} // namespace menu
