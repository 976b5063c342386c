#pragma once

#include "battle/ui/results/stats/DamageStatsService.h"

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

    Ref<Text> damageTitleLabel;
    Ref<Text> damageCountLabel;
    Ref<ShareStatHeader> statHeader;
    std::vector<Ref<TurretStatInfo>> turretStatInfoItems;
    FIELDS(damageTitleLabel, damageCountLabel, statHeader, turretStatInfoItems)
};

} // namespace battle
