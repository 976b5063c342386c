/*
 * Fills and poses the popup over a selected tower. Opening it restarts the pop-in, writes the
 * header and the stat rows, and fits the border to the content. On each late frame while it is
 * active, it is placed above its anchor and scaled to the zoom, then turned to the camera and
 * shifted into view. The opening tween writes only a progress factor, which is multiplied into the
 * zoom's scale, so zooming during the pop-in does not disturb it.
 */
#include "battle/ui/popups/TurretInfoUI.h"

#include "app/sound/SoundManager.h"
#include "app/text/DynamicTexts.h"
#include "battle/turrets/towers/TurretManager.h"
#include "battle/ui/hand/CardLooks.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "battle/ui/popups/PopupPose.h"
#include "battle/ui/popups/TurretStatInfoView.h"
#include "data/AppData.h"
#include "data/design/cards/ItemLevelupCalculator.h"
#include "data/design/cards/RarityResources.h"
#include "data/records/RunningBattle.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Layout.h"
#include "foundation/tween/TweenUtils.h"

namespace battle {

namespace {

constexpr float kOpenSeconds = 0.4f;
constexpr float kHalfCell = 0.5f;

} // namespace

REGISTER_COMPONENT(TurretInfoUI)

StatList TurretInfoUI::RowsFor(const TurretDataDto& data) {
    const StatResources& table = *AppData::Instance()->statResources;
    StatList rows = data.stats;
    table.Label(rows);
    std::erase_if(rows, [&](const StatData& stat) { return AppData::ShouldSkipStat(data.turretType, stat.statType); });
    // The position in the stat table is the sort key. A stat missing from the table gets the end
    // position and goes last, and the stable sort keeps such rows in their given order.
    std::ranges::stable_sort(rows, {}, [&](const StatData& stat) {
        return std::ranges::find(table.statIconDatas, stat.statType, &StatIconData::statTypes);
    });

    // The ramp's rows are worked out from the base damage and replace the values that came with
    // the data. With a damage of 10 and a step multiplier of 1.5, the row would read 15.
    const float damage = StatValue(rows, StatTypes::Damage);
    if (StatData* medium = FindStat(rows, StatTypes::MediumDamage))
        medium->statValue = damage * ItemLevelupCalculator::GetLaserMultiplierByStep(1);
    if (StatData* high = FindStat(rows, StatTypes::HighDamage))
        high->statValue = damage * ItemLevelupCalculator::GetLaserMultiplierByStep(2);
    return rows;
}

void TurretInfoUI::InitView() {
    root->SetActive(false);
    for (const Ref<TurretStatInfoView>& row : turretStatInfoViews)
        row->InitView();
}

void TurretInfoUI::UpdateView(const TurretDataDto& data) {
    if (IsTutorialBattle()) return;
    PlayOpening();
    ShowHeader(data);
    ShowStats(data);
    // Has to follow ShowStats, because the height depends on how many rows are shown, and precedes
    // activation so that the popup does not appear in its old place.
    ApplyZoomTransform();
    root->SetActive(true);
    ResizeBorder();
}

void TurretInfoUI::Hide() {
    openTween.Stop();
    for (const Ref<TurretStatInfoView>& row : turretStatInfoViews)
        row->Hide();
    root->SetActive(false);
}

void TurretInfoUI::PlayOpening() {
    app::PlaySfx(EClipType::StandardBtn);
    openTween.Stop();
    // Set here as well as by the tween, so that the pose applied later in UpdateView already has
    // zero size. OutBack runs past 1 before it settles, which makes the popup briefly larger than
    // its final scale.
    scaleProgress = 0;
    openTween = TweenUtils::To(
        this, [] { return 0.0f; }, [this](float progress) { scaleProgress = progress; }, 1, kOpenSeconds,
        {.ease = Ease::OutBack, .useUnscaledTime = true});
}

void TurretInfoUI::ShowHeader(const TurretDataDto& data) {
    const RarityData* rank = FindDeckRank(data.turretType);
    turretNameText->SetText(Localize(data.itemName));
    turretRarityText->SetText(rank ? Localize(rank->rarityName) : "");
    classTypeView->UpdateView(AppData::Instance()->GetClassTypeByTurretType(data.turretType));
    const auto level = static_cast<size_t>(TurretManager::Instance()->GetTurretCurrentLevel(data.turretType));
    for (size_t i = 0; i < stars.size(); ++i)
        stars[i]->SetActive(i <= level);
    for (const Ref<Image>& image : rarityImages)
        image->SetColor(rank ? rank->rarityColor : neutralColor);
}

void TurretInfoUI::ShowStats(const TurretDataDto& data) {
    const StatList rows = RowsFor(data);
    for (size_t i = 0; i < turretStatInfoViews.size(); ++i) {
        // Hiding each row first clears what a tower with more stats left behind. Stats beyond the
        // available rows are not shown.
        turretStatInfoViews[i]->Hide();
        if (i < rows.size()) turretStatInfoViews[i]->UpdateView(rows[i]);
    }
}

void TurretInfoUI::ResizeBorder() {
    // Without the rebuild, the size read below could still be that of the previous content. With
    // the default margins, content of 300 by 200 gets a border of 320 by 230.
    Layout::RebuildNow(contentContainer);
    borderImage->SetSize(contentContainer->Size() + Vec2(_leftOffset + _rightOffset, _topOffset + _bottomOffset));
}

void TurretInfoUI::SetAnchorPosition(Vec3 position) {
    anchorPosition = position;
    ApplyZoomTransform();
}

void TurretInfoUI::OnLateFrame() {
    if (!root->IsActive()) return;
    ApplyZoomTransform();
    // The scale passed is the fully opened one, without the pop-in's progress, so the choice of
    // side holds while the popup grows. Half a cell is added to reach from the tower's centre to
    // the lower edge of its cell.
    FaceCameraAndStayInView(*root, *borderImage, {GetVisibleScale(), HeightOnScreen() + kHalfCell});
}

float TurretInfoUI::ZoomScale() const {
    const Ref<Camera> camera = Camera::Main();
    // An orthographic size of 13 against the reference of 6.5 gives 2: the popup doubles in the
    // world and so looks the same on the screen. Without a camera or a positive reference the
    // factor is 1.
    return camera && referenceOrthographicSize > 0 ? camera->orthographicSize / referenceOrthographicSize : 1;
}

float TurretInfoUI::GetVisibleScale() const {
    return visibleScale * ZoomScale();
}

float TurretInfoUI::HeightOffset(float orthographicSize) const {
    const auto shownRows = std::ranges::count_if(turretStatInfoViews, [](const auto& row) { return row->IsShown(); });
    if (shownRows < 2) return singleStatYOffset;
    // Equal limits leave no range to interpolate over.
    if (Approximately(zoomForMinYOffset, zoomForMaxYOffset)) return multiStatMinYOffset;
    // With the defaults, a size of 12.5 lies halfway between 5 and 20, which gives 2.4, halfway
    // between 1.6 and 3.2. ApplyZoomTransform multiplies this by the zoom factor as well.
    return Lerp(multiStatMinYOffset, multiStatMaxYOffset,
                InverseLerp(zoomForMinYOffset, zoomForMaxYOffset, orthographicSize));
}

float TurretInfoUI::HeightOnScreen() const {
    const Ref<Camera> camera = Camera::Main();
    const Vec3 lift = GetTransform()->Position() - anchorPosition;
    // The lift is along the world's up axis, which a tilted camera sees shortened. Looking down at
    // 60 degrees, it sees a lift of 2 as 2 * cos 60° = 1.
    return camera ? glm::dot(lift, camera->GetTransform()->TransformDirection(kUp)) : 0;
}

void TurretInfoUI::ApplyZoomTransform() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    GetTransform()->SetPosition(anchorPosition + kUp * HeightOffset(camera->orthographicSize) * ZoomScale());
    root->SetLocalScale(Vec3(GetVisibleScale() * scaleProgress));
}

} // namespace battle
