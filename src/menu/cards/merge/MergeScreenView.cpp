#include "menu/cards/merge/MergeScreenView.h"

#include "app/text/DynamicTexts.h"
#include "data/design/cards/CardProgressionRules.h"
#include "engine/animation/Animator.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/ui/grid/VirtualizedGridSection.h"
#include "menu/cards/cardinfo/InfoTexts.h"

namespace menu {

REGISTER_COMPONENT(MergeScreenView)

namespace {

using Rules = CardProgressionRules;

constexpr float kFlightSeconds = 0.7f;
constexpr float kPopSeconds = 0.2f;
constexpr float kMergeButtonScale = 1.2f;
constexpr float kPreviewScale = 1.1f;

void PopIn(Ref<SceneObject> object, float scale) {
    TweenUtils::DOKill(object);
    object->SetActive(true);
    TweenUtils::DOScale(object->GetTransform(), scale, kPopSeconds, {.ease = Ease::OutBack});
}

void PopOut(Ref<SceneObject> object, bool animate) {
    const auto hide = [object] {
        object->SetActive(false);
        object->GetTransform()->SetLocalScale(Vec3(0));
    };
    TweenUtils::DOKill(object);
    if (!animate || !object->IsActive()) return hide();
    TweenUtils::DOScale(object->GetTransform(), 0.0f, kPopSeconds, {.ease = Ease::InBack}).OnComplete(object, hide);
}

} // namespace

void MergeScreenView::ShowEmpty(bool animate) {
    statsRoot->SetActive(false);
    defaultRoot->SetActive(true);
    for (const Ref<SceneObject>& slot : slots)
        slot->SetActive(true);
    PopOut(mergeRoot, false);
    mergeAllRoot->SetActive(true);
    PopOut(previewCard, animate);
}

void MergeScreenView::ShowComparison(RarityType rank, const StatList& current, const StatList& next) {
    defaultRoot->SetActive(false);
    statsRoot->SetActive(true);
    slots.back()->SetActive(Rules::GetRequiredCardCount(rank) == static_cast<int>(slots.size()));
    PopIn(previewCard, kPreviewScale);

    for (const MergeStatRow& row : statRows)
        row.root->SetActive(false);
    const int maxLevel = Rules::GetMaxDisplayLevel(rank);
    ShowStatRow(0, "MaxLevel", static_cast<float>(maxLevel), static_cast<float>(maxLevel + Rules::LevelsPerRank));
    size_t row = 1;
    for (const StatData& stat : current) {
        const float grown = StatValue(next, stat.statType);
        if (std::trunc(grown) > std::trunc(stat.statValue) && row < statRows.size())
            ShowStatRow(row++, stat.name, stat.statValue, grown);
    }
}

void MergeScreenView::ShowStatRow(size_t row, std::string_view nameKey, float current, float next) {
    const MergeStatRow& line = statRows.at(row);
    line.root->SetActive(true);
    line.nameText->SetText(Localize(nameKey));
    const auto format = [](float value) { return NumberUtils::FormatAmount(std::trunc(value)); };
    line.lastValueText->SetText(format(current));
    line.nextValueText->SetText(InfoTexts::InColor(format(next), InfoTexts::kEnoughColor));
}

void MergeScreenView::ShowComplete() {
    mergeAllRoot->SetActive(false);
    PopIn(mergeRoot, kMergeButtonScale);
}

void MergeScreenView::MoveIntoSlot(Ref<SceneObject> piece, int slot, Vec3 from) const {
    const Ref<RectTransform> rect = RectTransform::Of(piece);
    TweenUtils::DOKill(piece);
    piece->SetParent(slots.at(static_cast<size_t>(slot)), false);
    piece->SetActive(true);
    rect->SetAnchors(Vec2(0.5f), Vec2(0.5f));
    rect->SetPivot(Vec2(0.5f));
    rect->SetSize(normalCardSlotSize);
    // The slots shift when the third is hidden.
    Layout::RebuildMarked();
    rect->SetPosition(from);
    TweenUtils::DOAnchorPos(rect, Vec2(0), kFlightSeconds, {.ease = Ease::OutExpo, .useUnscaledTime = true});
}

float MergeScreenView::BeginMergeAnimation() {
    touchBlocker->SetActive(true);
    animator->SetBool(IdleToMerge, true);
    return animator->ClipLength(MergeClip);
}

void MergeScreenView::EndMergeAnimation() {
    animator->SetBool(IdleToMerge, false);
    touchBlocker->SetActive(false);
}

} // namespace menu
