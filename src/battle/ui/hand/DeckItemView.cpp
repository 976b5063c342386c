#include "battle/ui/hand/DeckItemView.h"

#include "app/sound/SoundManager.h"
#include "battle/GameManager.h"
#include "battle/ground/placing/DeckItem.h"
#include "battle/ui/hand/CardLooks.h"
#include "battle/ui/hand/CardStatRows.h"
#include "battle/ui/hand/ClassTypeView.h"
#include "battle/ui/hand/DeckItemFlipAnimation.h"
#include "battle/ui/hand/DeckItemInfo.h"
#include "battle/ui/hand/DeckItemStar.h"
#include "battle/ui/hand/DeckItemUpgradeStatText.h"
#include "battle/ui/hand/PlayCard.h"
#include "battle/ui/screen/FirstOffer.h"
#include "data/AppData.h"
#include "data/design/cards/ItemDefinitions.h"
#include "data/design/cards/RarityResources.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "foundation/input/InputManager.h"
#include "foundation/tween/TweenUtils.h"
#include "foundation/tween/UIMotion.h"

namespace battle {

using data::EClipType;

namespace {

constexpr float kShownY = -270;
constexpr float kHiddenY = -900;

void FillUpgradeBack(DeckItemInfo& back, const UpgradeItemData& upgrade) {
    const Ref<AppData> appData = AppData::Instance();
    if (upgrade.turretType == TurretType::None) {
        const AbilityData* ability = appData->GetAbilityDataByType(upgrade.abilityType);
        back.InitView({.AbilityData = ability, .UpgradeStats = GetAbilityUpgradeData(upgrade.abilityType)},
                      TurretType::None);
    } else if (const auto tower = appData->GetTurretItemDataByType(upgrade.turretType)) {
        back.InitView({.ItemData = tower, .UpgradeStats = GetTurretUpgradeData(upgrade.turretType, false)},
                      TurretType::None);
    }
}

void FillBack(DeckItemInfo& back, const std::shared_ptr<BaseItemData>& card) {
    if (const auto* tower = dynamic_cast<const TurretItemData*>(card.get())) {
        back.InitView({.ItemData = card, .InfoStats = GetCurrentTurretInfoStats(*tower)}, tower->turretType);
    } else if (const auto* upgrade = dynamic_cast<const UpgradeItemData*>(card.get())) {
        FillUpgradeBack(back, *upgrade);
    } else {
        back.InitView({.ItemData = card}, TurretType::None);
    }
}

} // namespace

REGISTER_COMPONENT(DeckItemView)

void DeckItemView::OnBound() {
    buttonItem->onClick.Subscribe(this, [this] { OnItemClicked(Vec3(0)); });
    buttonItem->SetMeaning("a card");
    buttonInfo->onClick.Subscribe(this, &DeckItemView::OnInfoButtonClicked);
    buttonReturnToCard->onClick.Subscribe(this, &DeckItemView::OnReturnToCardButtonClicked);
}

DeckItemType DeckItemView::ItemType() const {
    return cardItem ? cardItem->itemType : DeckItemType::None;
}

void DeckItemView::InitView() {
    root->SetLocalPosition(WithY(root->LocalPosition(), kHiddenY));
    PlayAnimation(kShownY, 0);
}

void DeckItemView::Show(float delayInSeconds) {
    FlipToFace();
    SetActive(true);
    PlayAnimation(kShownY, delayInSeconds);
    app::PlaySfx(EClipType::Bong);
}

void DeckItemView::Hide(float delayInSeconds) {
    PlayAnimation(kHiddenY, delayInSeconds);
}

void DeckItemView::PlayAnimation(float targetPositionY, float delayInSeconds) {
    root->SetLocalScale(Vec3(1));
    root->SetLocalRotation(kNoRotation);
    slide.Stop();
    slide = TweenUtils::DOLocalMoveY(root, targetPositionY, UIMotion::MoveDuration(),
                                     {.ease = Ease::OutQuart, .delay = delayInSeconds, .useUnscaledTime = true});
}

void DeckItemView::UpdateView(std::shared_ptr<BaseItemData> card) {
    cardItem = std::move(card);
    const auto* upgrade = dynamic_cast<const UpgradeItemData*>(cardItem.get());
    const UpgradeRows rows = upgrade ? GetUpgradePreviewRows(*upgrade) : UpgradeRows{};
    upgradeStatText->InitView(rows);
    upgradePanel->SetActive(!rows.empty());
    upgradeTitle->SetText(HandleItemName(*cardItem));
    title->SetActive(rows.empty());
    title->SetText(HandleItemName(*cardItem));
    img->SetSprite(HandleIcon(*cardItem));

    const Color color = HandleColor(*cardItem);
    for (const Ref<Image>& image : {background, buttonInfo->GetImage(), buttonReturnToCard->GetImage()})
        image->SetColor(color);
    for (const Ref<Image>& glow : glowImages)
        glow->SetColor(color);
    SetClassType();
    HandleStars();
}

Color DeckItemView::HandleColor(const BaseItemData& card) const {
    if (card.itemType == DeckItemType::Spike) return turretColor;
    if (card.itemType == DeckItemType::Upgrade) return upgradeColor;
    const auto* tower = dynamic_cast<const TurretItemData*>(&card);
    return tower ? HandleTurretColor(*tower) : normalColor;
}

Color DeckItemView::HandleTurretColor(const TurretItemData& tower) const {
    const RarityData* rank = FindDeckRank(tower.turretType);
    return rank ? rank->rarityColor : normalColor;
}

void DeckItemView::SetClassType() {
    const auto* tower = dynamic_cast<const TurretItemData*>(cardItem.get());
    const bool hasClass = tower && ItemType() == DeckItemType::Turret;
    classTypeView->SetActive(hasClass);
    if (hasClass) classTypeView->UpdateView(tower->classType);
}

void DeckItemView::HandleStars() {
    const int slotCount = static_cast<int>(stars.size());
    const CardStars wanted = StarsOf(*cardItem, slotCount);
    for (int i = 0; i < slotCount; ++i) {
        DeckItemStar& star = *stars[static_cast<size_t>(i)];
        star.SetActive(i < wanted.shown);
        if (i >= wanted.filled) {
            star.SetEmpty();
        } else if (wanted.lastIsNew && i == wanted.filled - 1) {
            star.SetAnimatedStar();
        } else {
            star.SetActiveStar();
        }
    }
}

Ref<DeckItem> DeckItemView::OnItemClicked(Vec3 position) {
    // Playing the card may put the next offer into this view.
    const std::shared_ptr<BaseItemData> card = cardItem;
    if (!card) return {};
    app::PlaySfx(EClipType::MiniButton);
    LogFirstOfferEvent("InGame_Event_SuggestCard_Click");

    const Ref<GameManager> game = GameManager::Instance();
    const bool onlyTurnsBack = deckItemInfo->IsShown() && !game->IsTutorial();
    if (game->HasSelectedDeckItem()) game->DeselectDeckItem();
    if (onlyTurnsBack) {
        FlipToFace();
        buttonItem->Rest(UIMotion::kUnaskedTouchDelay); // or the second tap of a double tap would play it
        return {};
    }
    game->MarkFirstCardInteraction();
    return PlayCard(*card, position);
}

void DeckItemView::OnInfoButtonClicked() {
    app::PlaySfx(EClipType::MoveTurret);
    ShowFaceControls(false);
    deckItemFlipAnimation->PlayToInfo([this] { deckItemInfo->Show(); });
    FillBack(*deckItemInfo, cardItem);
}

void DeckItemView::OnReturnToCardButtonClicked() {
    app::PlaySfx(EClipType::MiniButton);
    FlipToFace();
}

void DeckItemView::FlipToFace() {
    deckItemFlipAnimation->PlayToView();
    ShowFaceControls(true);
    deckItemInfo->Hide();
}

void DeckItemView::ShowFaceControls(bool face) {
    buttonInfo->SetActive(face);
    buttonReturnToCard->SetActive(!face);
    cardContainer->SetActive(face);
}

bool DeckItemView::IsDragAllowed() const {
    using enum DeckItemType;
    if (!IsCardDragPlacementEnabled || GameManager::Instance()->IsTutorial()) return false;
    const DeckItemType type = ItemType();
    return type == Turret || type == Road || type == ExtraField || type == Spike || type == ExtraRange;
}

void DeckItemView::OnBeginDrag(PointerEvent& event) {
    dragTriggered = false;
    // A card that cannot be dragged takes an unsteady tap for what it is.
    if (!IsDragAllowed()) event.eligibleForClick = true;
}

void DeckItemView::OnDrag(PointerEvent& event) {
    if (!IsDragAllowed() || dragTriggered || cardContainer->ContainsScreenPoint(event.position)) return;
    dragTriggered = true;
    event.eligibleForClick = false;
    TriggerItemActionFromDrag();
}

void DeckItemView::OnEndDrag(PointerEvent&) {
    dragTriggered = false;
    GameManager::Instance()->OnDragEnds();
}

void DeckItemView::TriggerItemActionFromDrag() {
    const Vec3 position = InputManager::RoundedInputPosition(InputManager::Instance()->GetMouseWorldPosition());
    const Ref<DeckItem> item = OnItemClicked(position);
    if (!item) BetterDebug::Log("[DRAG_TRACE] OnItemClicked FAILED (deckItem is NULL)", Color::Red());

    const Ref<GameManager> game = GameManager::Instance();
    game->CurrentSpawnedItem = item;
    if (!game->CurrentSpawnedItem) BetterDebug::Log("[DRAG_TRACE] CurrentSpawnedItem assignment FAILED", Color::Red());
    game->UpdateDragState(static_cast<bool>(item));
    if (!game->IsDragHold()) BetterDebug::Log("[DRAG_TRACE] IsDragHold NOT set (deckItem null)", Color::Red());
}

} // namespace battle
