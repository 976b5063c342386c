#pragma once

#include "app/navigation/UIPopup.h"
#include "data/records/CardItems.h"

#include <variant>

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine
namespace battle {
class ClassTypeView;
}

namespace menu {

struct JokerUpgradePopupData : ScreenData {
    /// The player's own record.
    std::variant<TurretItemPtr, AbilityItemPtr> card;
    /// Runs once the new level has been paid.
    std::function<void()> OnCommitted;
    std::function<void()> OnGoToShop;
};

/// Offers one level for a card that lacks prints, with joker prints making up the gap.
class JokerUpgradePopUp : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::JokerUpgradePopUp; }
    /// Without data it keeps the card that it had.
    void Show(ScreenDataPtr screenData) override;
    void Hide() override;

    void OnCreated() override;

private:
    void Refresh();
    template <class Card>
    void ShowCard(const Card& card);
    template <class Card>
    void UseJokers(const CardPtr<Card>& card);
    void FinishUpgradeAfterPayment();

    Ref<Button> useButton;
    Ref<Button> closeButton;
    Ref<Image> targetIcon;
    Ref<battle::ClassTypeView> classTypeView;
    Ref<Image> targetCardBackground;
    Ref<Image> headerBackground;
    Ref<Image> jokerPrintBackground;
    Ref<Image> jokerPrintIcon;
    Ref<Image> useButtonPrintIcon;
    Ref<Text> useJokerPrintsText;
    Ref<Text> question;
    Ref<Text> level;
    Ref<Text> ownedCount;
    Ref<Text> useCount;
    FIELDS(useButton, closeButton, targetIcon, classTypeView, targetCardBackground, headerBackground,
           jokerPrintBackground, jokerPrintIcon, useButtonPrintIcon, useJokerPrintsText, question, level, ownedCount,
           useCount)

    std::shared_ptr<JokerUpgradePopupData> _data;
};

} // namespace menu
