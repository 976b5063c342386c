#include "devtools/scripts/LeaveButton.h"

#include "app/scenes/MyScene.h"
#include "engine/ui/controls/Button.h"

namespace devtools {

REGISTER_COMPONENT(LeaveButton)

void LeaveButton::OnCreated() {
    GetComponent<Button>()->onClick.Subscribe(this, [] { app::MyScene::LoadMenu(); });
}

} // namespace devtools
