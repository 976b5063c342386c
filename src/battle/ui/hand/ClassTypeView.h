#pragma once

#include "data/enums/CardTypes.h"
#include "foundation/Prelude.h"

namespace engine {
class Image;
} // namespace engine

namespace battle {

/// The badge of a class.
class ClassTypeView : public Component {
public:
    void UpdateView(ClassType classType);

    void OnFirstFrame() override;

private:
    Ref<Image> classBackground;
    Ref<Image> classIcon;
    /// For a badge that always shows one class.
    ClassType staticClassType = ClassType::None;
    FIELDS(classBackground, classIcon, staticClassType)
};

} // namespace battle
