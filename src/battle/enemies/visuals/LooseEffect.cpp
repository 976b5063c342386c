#include "battle/enemies/visuals/LooseEffect.h"

namespace battle {

void LooseEffect::Release(Component& unit, Ref<SceneObject> effect, float seconds) {
    Recall();
    if (!effect) return;
    loose = effect;
    home = effect->Parent();
    position = effect->GetTransform()->LocalPosition();
    rotation = effect->GetTransform()->LocalRotation();
    scale = effect->GetTransform()->LocalScale();
    effect->SetParent({});
    effect->SetActive(true);
    timer = unit.Start(After(seconds, [this] { Recall(); }));
}

void LooseEffect::Recall() {
    timer.Cancel();
    const Ref<SceneObject> effect = std::exchange(loose, nullptr);
    if (!effect) return;
    effect->SetActive(false);
    // The unit may have shrunk to nothing meanwhile, so the world pose is of no use.
    effect->SetParent(home, false);
    effect->GetTransform()->SetLocalPosition(position);
    effect->GetTransform()->SetLocalRotation(rotation);
    effect->GetTransform()->SetLocalScale(scale);
}

} // namespace battle
