#pragma once

#include "engine/animation/ClipSet.h"
#include "engine/core/Ref.h"

namespace engine {

class SceneObject;
class Transform;

/// The objects that an animator moves. It writes only the channels that a clip is using, from where it found them, and
/// leaves the others to the game.
class Rig {
public:
    /// A name that is not below `root` is passed over.
    void Bind(Ref<SceneObject> root, const std::vector<std::string>& targets);
    /// Remembers the present pose, for the next clip to fade in from.
    void BeginClip(const Clip& clip);
    /// `weight` runs from 0, the remembered pose, to 1, the clip's.
    void Pose(const Clip& clip, float normalizedTime, float weight);
    void Rest();

private:
    struct Channel {
        Vec3 value{0};
        Vec3 from{0};
        bool moved = false;
        bool inClip = false;
    };
    struct Bone {
        Ref<Transform> transform;
        Vec3 restPosition{0};
        Quat restRotation = kNoRotation;
        Vec3 restScale{1};
        std::array<Channel, kPoseChannels> channels;
    };

    static void Write(Bone& bone, PoseChannel channel, Vec3 value);
    void ReleaseUnusedChannels(float weight);

    std::vector<Bone> bones;
    bool releasing = false;
};

} // namespace engine
