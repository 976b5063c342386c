#pragma once

#include "engine/render/Sprite.h"

#include <functional>
#include <initializer_list>
#include <memory>
#include <string_view>

namespace engine {

class SurfaceCoat;

/// Readies what will soon be drawn for the first time. Reading a picture, posing a portrait or measuring a letter takes
/// longer than a frame may, so this is done a little in each frame, beginning under the loading view.
class ArtPreparation {
public:
    /// As a scene opens. What an earlier one still had to come is dropped.
    static void BeginScene();
    /// Whatever the scene's objects hold, shown or not.
    static void QueueScene();
    /// For what no object of the scene holds yet: all art of these folders.
    static void QueueFolders(std::initializer_list<std::string_view> folders);
    static void Queue(const Sprite& sprite);
    static void QueueCoat(const std::shared_ptr<const SurfaceCoat>& coat);
    static void QueueWork(std::function<void()> work);
    /// At once.
    static void Ready(const Sprite& sprite);
    /// Works for a small share of a frame.
    static void Continue();
};

} // namespace engine
