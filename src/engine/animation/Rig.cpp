/*
 * Writes clip samples to transforms as changes to a rest pose, and gives channels back once no
 * clip uses them. `Bind` comes first, then `BeginClip` for each new clip, then `Pose` with a
 * weight that rises to 1. Channels that the new clip lacks fade to rest under the same weight.
 */
#include "engine/animation/Rig.h"

#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr PoseChannel kChannels[] = {kMove, kTurn, kScale};

Vec3 RestValue(PoseChannel channel) {
    return Vec3(channel == kScale ? 1 : 0);
}

Vec3 Blend(PoseChannel channel, Vec3 from, Vec3 to, float weight) {
    // At full weight the clip's angles are used as authored, even past a full turn. Below it,
    // turns go by `DeltaAngle` on each axis.
    if (weight >= 1) return to;
    if (channel != kTurn) return LerpUnclamped(from, to, weight);
    return from + Vec3(DeltaAngle(from.x, to.x), DeltaAngle(from.y, to.y), DeltaAngle(from.z, to.z)) * weight;
}

} // namespace

void Rig::Bind(Ref<SceneObject> root, const std::vector<std::string>& targets) {
    bones.assign(targets.size(), {});
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<SceneObject> object = targets[i].empty() ? root : root->FindDescendant(targets[i]);
        // A channel starts at 0, which for a scale would make the first fade grow from nothing.
        bones[i].channels[kScale].value = RestValue(kScale);
        // A missing object still keeps its bone, so the track indices hold; `Write` skips it.
        if (object) bones[i].transform = object->GetTransform();
    }
}

void Rig::BeginClip(const Clip& clip) {
    for (Bone& bone : bones) {
        for (Channel& channel : bone.channels) {
            // `value` is the last one written, so a fade cut short goes on from where it stood.
            channel.from = channel.value;
            channel.inClip = false;
        }
    }
    for (const ClipTrack& track : clip.tracks)
        bones[track.target].channels[track.channel].inClip = true;
    releasing = true;
}

void Rig::Pose(const Clip& clip, float normalizedTime, float weight) {
    for (const ClipTrack& track : clip.tracks) {
        Bone& bone = bones[track.target];
        const Vec3 from = bone.channels[track.channel].from;
        Write(bone, track.channel, Blend(track.channel, from, track.Sample(normalizedTime), weight));
    }
    if (releasing) ReleaseUnusedChannels(weight);
}

void Rig::Rest() {
    // An empty clip uses no channel, so each one that was moved counts as unused and goes to rest
    // at once.
    BeginClip({});
    ReleaseUnusedChannels(1);
}

void Rig::Write(Bone& bone, PoseChannel channel, Vec3 value) {
    Transform* transform = bone.transform.Get();
    if (!transform) return;
    // The rest pose is noted at the first write after a release, so what the game did to the
    // object in between is kept.
    if (!std::exchange(bone.channels[channel].moved, true)) {
        if (channel == kMove) bone.restPosition = transform->LocalPosition();
        if (channel == kTurn) bone.restRotation = transform->LocalRotation();
        if (channel == kScale) bone.restScale = transform->LocalScale();
    }
    bone.channels[channel].value = value;
    if (channel == kMove) transform->SetLocalPosition(bone.restPosition + value);
    if (channel == kTurn) transform->SetLocalRotation(bone.restRotation * Euler(value));
    if (channel == kScale) transform->SetLocalScale(bone.restScale * value);
}

void Rig::ReleaseUnusedChannels(float weight) {
    releasing = weight < 1;
    for (Bone& bone : bones) {
        for (PoseChannel kind : kChannels) {
            Channel& channel = bone.channels[kind];
            if (!channel.moved || channel.inClip) continue;
            Write(bone, kind, Blend(kind, channel.from, RestValue(kind), weight));
            // At full weight this clears `moved`, and the channel belongs to the game again.
            channel.moved = releasing;
        }
    }
}

} // namespace engine
