#pragma once

#include "data/enums/CardTypes.h"
#include "data/enums/RewardType.h"
#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace data {
struct RewardItemDTO;
}

namespace app {

class ConfirmationPanel;
class RewardInfoPopup;

/// `AppUI::ShowToast`; it does nothing in a scene without an interface. The message is shown as it is.
void ShowToast(const std::string& message, Color color = Color::White(), bool playSfx = true);

/// The ready-made ways to talk to the player from anywhere: three confirmation panels, toasts and the reward bubble.
/// The panels take text keys, lie over every popup, and skip actions that are empty.
class AppUI : public SceneSingleton<AppUI> {
public:
    using Action = std::function<void()>;

    void InitView();

    /// A yes-or-no question. The panel hides before the action runs.
    void ShowConfirmationPanel(std::string_view messageKey, Action onConfirm);
    /// The secondary panel: a choice between two named answers. It hides after the action has run.
    void ShowConfirmationPanel(std::string_view messageKey, Action onConfirm, Action onCancel,
                               std::string_view confirmKey, std::string_view cancelKey);
    /// The same in an animated window with a title and a close button.
    void ShowConfirmationPanel(std::string_view titleKey, std::string_view messageKey, Action onConfirm,
                               Action onCancel, Action onClose, std::string_view confirmKey,
                               std::string_view cancelKey);
    void HideSecondaryConfirmationPanel();
    /// Tells one question on the secondary panel from the next; 0 while none is waiting for its answer.
    int SecondaryQuestionId() const;

    /// Positions are in screen pixels.
    void ShowRewardPopup(RewardType type, Vec2 screenPosition, int amount);
    void ShowJokerRewardPopup(JokerKind kind, RarityType rarity, Vec2 screenPosition);
    void ShowChestRewardPopup(const std::vector<RewardItemDTO>& rewards, Vec2 screenPosition);

    /// Shows the loading overlay, and sets what its close button does.
    void SetOnCloseAdPanelAction(Action action);
    void ShowToast(const std::string& message, Color color = Color::White(), bool playSfx = true);

private:
    Ref<SceneObject> root;
    Ref<ConfirmationPanel> confirmationPanel;
    Ref<ConfirmationPanel> confirmationPanel2;
    Ref<ConfirmationPanel> confirmationPanel3;
    Ref<RewardInfoPopup> rewardInfoPopup;
    FIELDS(root, confirmationPanel, confirmationPanel2, confirmationPanel3, rewardInfoPopup)
};

} // namespace app
