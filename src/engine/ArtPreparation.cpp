/*
 * Keeps a queue of small jobs that make pictures, letters and meshes ready before they are first
 * drawn. The queueing calls only add jobs; Continue runs them, oldest first, until the frame's
 * share of time is used up. Without a running renderer nothing is queued and Ready does nothing.
 * BeginScene empties the queue, so it must come before the new scene's jobs are added.
 */
#include "engine/ArtPreparation.h"

#include "engine/assets/Content.h"
#include "engine/core/Localization.h"
#include "engine/core/RunState.h"
#include "engine/render/Renderer.h"
#include "engine/render/SpriteSource.h"
#include "engine/render/model/Mesh.h"
#include "engine/render/model/MeshRenderer.h"
#include "engine/render/model/SurfaceCoat.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/scene/Scenes.h"
#include "engine/text/GlyphPictures.h"
#include "engine/text/TextShaper.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <fmt/format.h>

#include <chrono>
#include <deque>

namespace engine {
namespace {

constexpr std::chrono::milliseconds kShareOfFrame{3};

RunState<std::deque<std::function<void()>>> waiting;

// Shaping finds out which glyphs the text needs. The script is read when the job runs, so a
// language change since the queueing is respected.
void ReadyLetters(const std::string& text, Font font, float fontSize) {
    const Script& script = Localization::CurrentScript();
    const ShapingOptions options{font, fontSize, true, script.rightToLeft, script.persianNumbers};
    const std::shared_ptr<const ShapedText> shaped = ShapeText(text, options);
    for (const ShapedParagraph& paragraph : shaped->paragraphs) {
        for (const ShapedGlyph& glyph : paragraph.glyphs)
            ArtPreparation::Ready(PictureOfGlyph(*glyph.face, glyph.id).sprite);
    }
}

} // namespace

void ArtPreparation::BeginScene() {
    waiting->clear();
    if (Renderer::IsRunning()) Atlas::Shared().BeginScene();
}

void ArtPreparation::QueueScene() {
    if (!Renderer::IsRunning()) return;
    // Text, font and size are copied into the job, which may run after the object has changed or
    // gone.
    for (const Ref<Text>& text : Scenes::FindAll<Text>(true))
        waiting->push_back([text = text->GetText(), font = text->GetFont(), size = text->FontSize()] {
            ReadyLetters(text, font, size);
        });
    for (const Ref<Image>& image : Scenes::FindAll<Image>(true))
        Queue(image->GetSprite());
    for (const Ref<SpriteRenderer>& picture : Scenes::FindAll<SpriteRenderer>(true))
        Queue(picture->sprite);
    for (const Ref<MeshRenderer>& model : Scenes::FindAll<MeshRenderer>(true)) {
        // The job holds the mesh and not the component, which may be gone by then.
        if (model->mesh) waiting->push_back([mesh = model->mesh.shared] { mesh->Gpu(); });
    }
}

void ArtPreparation::QueueFolders(std::initializer_list<std::string_view> folders) {
    if (!Renderer::IsRunning()) return;
    for (std::string_view folder : folders) {
        for (const std::string& name : Content::List(fmt::format("art/{}", folder), ".svg"))
            Queue(Sprite(fmt::format("{}/{}", folder, name)));
    }
}

void ArtPreparation::QueueCoat(const std::shared_ptr<const SurfaceCoat>& coat) {
    // One job for each layer, so that a coat can be spread over several frames.
    for (size_t layer = 0; layer < SurfaceCoat::kLayers; ++layer)
        QueueWork([coat, layer] { coat->Gpu(layer); });
}

void ArtPreparation::Queue(const Sprite& sprite) {
    if (!sprite) return;
    QueueWork([sprite] {
        // Room is checked when the job runs, since jobs before it may have filled the atlas.
        // Direct calls to Ready, as for letters, skip this check.
        if (Atlas::Shared().HasRoomToSpare()) Ready(sprite);
    });
}

void ArtPreparation::QueueWork(std::function<void()> work) {
    if (Renderer::IsRunning()) waiting->push_back(std::move(work));
}

void ArtPreparation::Ready(const Sprite& sprite) {
    SpriteSource* const source = sprite.Source();
    if (!source || !Renderer::IsRunning()) return;
    // Called for its effect, and before the atlas's own step, so that this step covers the picture
    // too.
    source->Region();
    Atlas::Shared().Gpu();
}

void ArtPreparation::Continue() {
    const auto start = std::chrono::steady_clock::now();
    // The time is checked only between jobs, and a job that has begun runs to its end. With jobs
    // of 2 ms, the second starts at 2 ms and the loop stops at 4 ms.
    while (!waiting->empty() && std::chrono::steady_clock::now() - start < kShareOfFrame) {
        const std::function<void()> next = std::move(waiting->front());
        // Removed before it runs, because a job may queue more work or clear the queue, and a
        // failed one must not come round again.
        waiting->pop_front();
        RunGuarded({}, next);
    }
}

} // namespace engine
