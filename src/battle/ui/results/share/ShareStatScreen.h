#pragma once

#include "battle/damage/DamageStatsService.h"

namespace engine {
class Text;
}

namespace battle {

class ShareStatHeader;
class TurretStatInfo;

/// The card that is laid over the board in a shared picture: who played what, and what each tower type dealt.
class ShareStatScreen : public Component {
public:
    void SetupData(const DamageStatsSnapshot& snapshot);

private:
    void FillHeader();

    Ref<Text> _damageTitleLable;
    Ref<Text> _damageCountLable;
    Ref<ShareStatHeader> _statHeader;
    std::vector<Ref<TurretStatInfo>> _turretStatInfoItems;
    FIELDS(_damageTitleLable, _damageCountLable, _statHeader, _turretStatInfoItems)
};

} // namespace battle
