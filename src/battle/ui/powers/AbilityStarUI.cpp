#include "battle/ui/powers/AbilityStarUI.h"

#include "app/sound/SoundManager.h"
#include "engine/particles/ParticleSystem.h"

namespace battle {
namespace {

constexpr float kEarnSeconds = 1;

} // namespace

REGISTER_COMPONENT(AbilityStarUI)

void AbilityStarUI::ShowFixed() {
    fixedVfx->SetActive(true);
}

void AbilityStarUI::ShowEarn() {
    earnVfx->Play();
    app::PlaySfx(EClipType::UpgradeAbilityInGame);
    Start(After(kEarnSeconds, [this] { ShowFixed(); }, Clock::Real));
}

} // namespace battle
