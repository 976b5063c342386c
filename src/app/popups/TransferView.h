#pragma once

#include "app/navigation/UIPopup.h"

namespace data {
struct TransferTurretAndSkillData;
}

namespace engine {
class Button;
class Text;
} // namespace engine

namespace app {

/// Offers to give a deck card the higher rank of a new card of its type. The transfer itself is the caller's.
class TransferView : public UIPopup {
public:
    UIScreenName Name() const override { return UIScreenName::TransferPopup; }
    void OnCreated() override;

    void UpdateView(std::string_view messageKey, const TransferTurretAndSkillData& cards, std::function<void()> action);

private:
    void Close();
    void Confirm();

    Ref<Text> descriptionMessage;
    std::vector<Ref<Button>> exitButtons;
    Ref<Button> confirmButton;
    FIELDS(descriptionMessage, exitButtons, confirmButton)

    std::function<void()> confirmAction;
};

} // namespace app
