#include "battle/ground/placing/DragService.h"

#include "data/AppData.h"
#include "data/design/battle/DragConfig.h"

namespace battle {

void DragService::Initialization() {
    _dragConfig = AppData::Instance()->dragConfig;
}

float DragService::MovementDuration() const {
    return _dragConfig->_movementDuration;
}

Ease DragService::MovementEase() const {
    return _dragConfig->_movementEase;
}

float DragService::JumpCenterThreshHold() const {
    return _dragConfig->_jumpCenterThreshHold * _dragConfig->_jumpCenterThreshHold;
}

} // namespace battle
