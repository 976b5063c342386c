#pragma once

#include "engine/render/Sprite.h"

#include <functional>

namespace engine {

/// Readies what will soon be drawn for the first time. Reading a picture, posing a portrait or measuring a letter takes
/// longer than a frame may, so this is done a little in each drawn frame, beginning under the loading view.
class ArtPreparation {
public:
    /// Whatever the scene's objects hold, shown or not. What an earlier scene still had to come is dropped.
    static void QueueScene();
    static void Queue(const Sprite& sprite);
    static void QueueWork(std::function<void()> work);
    /// At once.
    static void Ready(const Sprite& sprite);
    /// Works for a small share of a frame.
    static void Continue();
};

} // namespace engine
