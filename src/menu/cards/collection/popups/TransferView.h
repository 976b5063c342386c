#pragma once

#include "app/navigation/UIPopup.h"

namespace data {
struct TransferTurretAndSkillData;
}

namespace engine {
class Button;
class Text;
} // namespace engine

namespace menu {

class UnlockedSkillView;
class UnlockedTowerView;

/// Offers to give a deck card the higher rank of a new card of its type. The transfer itself is the caller's.
class TransferView : public app::UIPopup {
public:
    app::UIScreenName Name() const override { return app::UIScreenName::TransferPopup; }
    void OnCreated() override;

    static void Open(const TransferTurretAndSkillData& cards, std::function<bool()> transfer);
    /// `action` does the transfer, and says whether the card could rise in level then.
    void UpdateView(std::string_view messageKey, const TransferTurretAndSkillData& cards, std::function<bool()> action);

private:
    void Close();
    void Confirm();

    Ref<Text> descriptionMessage;
    std::vector<Ref<Button>> exitButtons;
    Ref<Button> confirmButton;
    Ref<UnlockedTowerView> lowerRankTurretCard;
    Ref<UnlockedTowerView> higherRankTurretCard;
    Ref<UnlockedSkillView> lowerRankAbilityCard;
    Ref<UnlockedSkillView> higherRankAbilityCard;
    FIELDS(descriptionMessage, exitButtons, confirmButton, lowerRankTurretCard, higherRankTurretCard,
           lowerRankAbilityCard, higherRankAbilityCard)

    std::function<bool()> _confirmAction;
};

} // namespace menu
