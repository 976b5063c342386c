#pragma once

#include "engine/ui/RectTransform.h"
#include "support/EngineTest.h"
#include "support/Finger.h"

namespace support {

/// A test of interface objects, on a screen where a pixel is one unit of the canvas.
class InterfaceTest : public EngineTest {
protected:
    InterfaceTest() : EngineTest({.width = 1080, .height = 1920}) {}

    /// Builds a canvas around the given objects and lets it settle.
    void Show(const std::string& objects) {
        canvas = Build("<Canvas>" + objects + "</Canvas>");
        Step();
    }

    template <class T = engine::RectTransform>
    engine::Ref<T> Get(std::string_view name) const {
        return canvas->FindDescendant(name)->GetComponent<T>();
    }

    engine::Ref<engine::SceneObject> canvas;
    Finger finger{*this};
};

} // namespace support
