#include "engine/ui/UiComponent.h"

#include "engine/ui/layout/Layout.h"

namespace engine {

void UiComponent::MarkLayoutDirty() const {
    Layout::MarkForRebuild(GetTransform().As<RectTransform>());
}

} // namespace engine
