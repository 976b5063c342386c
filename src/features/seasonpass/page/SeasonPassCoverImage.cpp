#include "features/seasonpass/page/SeasonPassCoverImage.h"

#include "engine/ui/Image.h"
#include "engine/ui/layout/Fitters.h"

namespace features {

REGISTER_COMPONENT(SeasonPassCoverImage)

void SeasonPassCoverImage::OnLateFrame() {
    if (image->GetSprite() == lastSprite) return;
    lastSprite = image->GetSprite();
    if (!lastSprite) return;
    fitter->SetAspectMode(AspectMode::EnvelopeParent);
    fitter->SetAspectRatio(lastSprite.Size().x / std::max(lastSprite.Size().y, 1.0f));
}

} // namespace features
