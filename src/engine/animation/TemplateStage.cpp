/*
 * Builds a template as a separate stage and points its camera at a render target that an `Image`
 * can show. `Play` and `Stop` own the stage, while `shown` outlives disabling so that `OnEnabled`
 * can build it again.
 */
#include "engine/animation/TemplateStage.h"

#include "engine/animation/Animator.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"
#include "engine/scene/Registry.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

/// Stages stand in a row, each out of sight of the scene's cameras and of the others'.
constexpr float kStageSpacing = 600;
constexpr int kStagePlaces = 8;

Vec3 NextStagePlace() {
    static int built = 0;
    // Places are used in turn: the first stage stands at 600, the eighth at 4800 and the ninth at
    // 600 again.
    return {kStageSpacing * static_cast<float>(1 + built++ % kStagePlaces), 0, 0};
}

} // namespace

REGISTER_COMPONENT(TemplateStage)

void TemplateStage::Play(const Prefab& stageTemplate) {
    // `OnEnabled` passes `shown` itself, which `Stop` clears, so a copy is taken first.
    const Prefab wanted = stageTemplate;
    Stop();
    shown = wanted;
    if (!shown || !IsActiveAndEnabled()) return;

    // It stays inactive until its camera, animators and particles are set up. The template must
    // hold a camera, since the result is used unchecked.
    stage = shown.InstantiateInactive();
    stage->KeepAcrossScenes();
    stage->GetTransform()->SetPosition(NextStagePlace());
    stage->GetComponentInChildren<Camera>(true)->targetTexture = Picture().GetTexture();
    for (const Ref<Animator>& animator : stage->GetComponentsInChildren<Animator>(true))
        animator->unscaledTime = true;
    for (const Ref<ParticleSystem>& particles : stage->GetComponentsInChildren<ParticleSystem>(true))
        particles->unscaledTime = true;
    stage->SetActive(true);
    if (const Ref<Image> image = GetComponent<Image>()) image->SetSprite(picture);
}

void TemplateStage::Stop() {
    shown = {};
    if (!stage) return;
    stage->SetActive(false);
    stage->Destroy();
    stage = nullptr;
}

void TemplateStage::Rehearse(const Prefab& stageTemplate) {
    Play(stageTemplate);
    if (stage) Renderer::Rehearse(*stage->GetComponentInChildren<Camera>());
    Stop();
}

const Sprite& TemplateStage::Picture() {
    // The size is fixed at the first call; a later change of `resolution` does not reach this
    // picture.
    if (!picture) picture = Sprite::FromTexture(Texture::CreateRenderTarget(resolution.x, resolution.y));
    return picture;
}

void TemplateStage::OnEnabled() {
    Play(shown);
}

void TemplateStage::OnDisabled() {
    // `Stop` also forgets the template, so it is put back for the next `OnEnabled`.
    Prefab playing = shown;
    Stop();
    shown = std::move(playing);
}

} // namespace engine
