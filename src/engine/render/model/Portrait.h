#pragma once

#include "engine/scene/Component.h"

namespace engine {

class Bitmap;
class Prefab;

/// How a template is pictured when a sprite names it as "model:<path>". Without one, these defaults hold.
class Portrait : public Component {
public:
    /// Pictures a template's models, fitted to a square with a clear background. None of the template's hooks run.
    /// Empty with no GL.
    static Bitmap Render(const Prefab& subject);
    /// The same for an object that exists, active or not.
    static Bitmap Render(Ref<SceneObject> subject, const Portrait& framing);

    /// Pixels along a side.
    int resolution = 320;
    /// The way the camera looks; at a yaw of 180 it sees the model's front, which faces +z.
    float yaw = 148;
    float pitch = 26;
    float zoom = 1;
    /// Moves the model in the picture, in shares of its side.
    Vec2 shift{0};
    FIELDS(resolution, yaw, pitch, zoom, shift)
};

} // namespace engine
