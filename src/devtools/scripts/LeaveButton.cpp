/*
 * Connects the Button on the same object, which must have one, to the loading of the menu.
 */
#include "devtools/scripts/LeaveButton.h"

#include "engine/ui/controls/Button.h"
#include "foundation/scene/MyScene.h"

namespace devtools {

REGISTER_COMPONENT(LeaveButton)

void LeaveButton::OnCreated() {
    GetComponent<Button>()->onClick.Subscribe(this, [] { MyScene::LoadMenu(); });
}

} // namespace devtools
