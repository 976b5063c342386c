/*
 * Switches a side area, its topic buttons and their panels on and off. InitView runs down from the
 * hub through the topics to the panels and must come before any tap, as it subscribes the
 * handlers. Taps then only change which objects are active.
 */
#include "menu/battletab/sidebuttons/QuestHubUI.h"

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "menu/frame/pager/MainMenuUIMenu.h"

#include <algorithm>

namespace menu {

REGISTER_COMPONENT(QuestPanelUI)
REGISTER_COMPONENT(QuestUI)
REGISTER_COMPONENT(QuestHubUI)

void QuestPanelUI::InitView() {
    // Cleared first, so that a second InitView does not leave two handlers on the button.
    backButton->onClick.Clear();
    backButton->onClick.Subscribe(this, &QuestPanelUI::OnButtonClick);
}

void QuestPanelUI::OnButtonClick() {
    root->SetActive(false);
}

void QuestPanelUI::OnEnabled() {
    if (const auto pager = MainMenuUIMenu::Instance()) pager->ActiveScroll(false);
}

void QuestPanelUI::OnDisabled() {
    if (const auto pager = MainMenuUIMenu::Instance()) pager->ActiveScroll(true);
    // Closes the panel along with its page, so that it is not still open when the page returns.
    if (root) root->SetActive(false);
}

void QuestUI::InitView() {
    questButton->onClick.Clear();
    questButton->onClick.Subscribe(this, &QuestUI::OnButtonClick);
    panel->SetActive(false);
    questPanelUI->InitView();
}

void QuestUI::OnButtonClick() {
    panel->SetActive(true);
}

void QuestHubUI::InitView() {
    questHubButton->onClick.Clear();
    questHubButton->onClick.Subscribe(this, &QuestHubUI::OnButtonClick);
    for (const Ref<QuestUI>& topic : topics)
        topic->InitView();
}

void QuestHubUI::OnButtonClick() {
    questAreaObject->SetActive(!questAreaObject->IsActiveSelf());
}

void QuestHubUI::OnFrame() {
    if (!questAreaObject->IsActiveSelf() || !Input::PointerPressed()) return;
    // An open panel keeps the area, even if the touch lies outside the area's rectangle.
    if (std::ranges::any_of(topics, [](Ref<QuestUI> topic) { return topic->IsPanelOpen(); })) return;
    const auto isTouched = [](Ref<RectTransform> rect) { return rect->ContainsScreenPoint(Input::PointerPosition()); };
    // The hub button is excluded because its own click toggles the area: hidden here first, the
    // area would be shown again by that click.
    if (!isTouched(RectTransform::Of(questAreaObject)) && !isTouched(RectTransform::Of(questHubButton)))
        questAreaObject->SetActive(false);
}

/// The player has left the page.
void QuestHubUI::OnDisabled() {
    if (questAreaObject) questAreaObject->SetActive(false);
}

} // namespace menu
