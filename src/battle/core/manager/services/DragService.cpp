#include "battle/core/manager/services/DragService.h"

#include "data/AppData.h"
#include "data/design/battle/DragConfig.h"

namespace battle {

void DragService::Initialization() {
    dragConfig = AppData::Instance()->dragConfig;
}

float DragService::MovementDuration() const {
    return dragConfig->movementDuration;
}

Ease DragService::MovementEase() const {
    return dragConfig->movementEase;
}

float DragService::JumpCenterThreshHold() const {
    return dragConfig->jumpCenterThreshHold * dragConfig->jumpCenterThreshHold;
}

} // namespace battle
