/*
 * Registers two painters with the renderer. The screen one settles the layouts before it paints,
 * so that the rectangles it draws are current; the world one paints only canvases whose layer is
 * in the camera's culling mask. Input goes straight to the pointer router.
 */
#include "engine/ui/Interface.h"

#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasPainter.h"
#include "engine/ui/pointer/PointerRouter.h"

namespace engine {

void Interface::Start() {
    Renderer::SetScreenPainter([](DrawList& list) {
        LayOut();
        for (const Ref<Canvas>& canvas : Canvas::Sorted(CanvasMode::Screen))
            CanvasPainter(list).Paint(*canvas);
    });
    Renderer::SetWorldCanvasPainter([](DrawList& list, const Camera& camera) {
        for (const Ref<Canvas>& canvas : Canvas::Sorted(CanvasMode::World)) {
            if (camera.cullingMask.Has(canvas->Owner()->GetLayer())) CanvasPainter(list).Paint(*canvas);
        }
    });
}

void Interface::HandleInput() {
    PointerRouter::Update();
}

void Interface::LayOut() {
    Canvas::ForceUpdateCanvases();
}

} // namespace engine
