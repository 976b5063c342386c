#pragma once

#include "engine/core/Fields.h"

#include <array>

namespace engine {

struct XmlElement;

/// How a track passes from one key to the next.
ENUM(KeyEase, Smooth, Linear, Step)

enum PoseChannel : uint8_t { kMove, kTurn, kScale, kPoseChannels };

/// Keys for one channel of one object, relative to its rest pose: an offset, Euler angles or a scale factor.
struct ClipTrack {
    size_t target = 0;
    PoseChannel channel = kMove;
    KeyEase ease = KeyEase::Smooth;
    /// Rising, from 0 to 1.
    std::vector<float> times;
    std::vector<Vec3> values;

    Vec3 Sample(float normalizedTime) const;
};

struct ClipEvent {
    std::string name;
    float at = 0;
    FIELDS(name, at)
};

/// One named animation state.
struct Clip {
    std::string name;
    float length = 1;
    bool loop = false;
    /// The state that follows when this one ends; with none it holds its last pose.
    std::string next;
    FIELDS(name, length, loop, next)

    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;
};

/// A change of state that parameters bring about.
struct ClipTransition {
    /// Empty for any state.
    std::string from;
    std::string to;
    /// The parameter that must be set, and the one that must not.
    std::string when;
    std::string unless;
    float fade = 0.1f;
    FIELDS(from, to, when, unless, fade)
};

/// Clips and the transitions between them, shared by every animator that plays them.
struct ClipSet {
    /// The set in content/clips/<path>.xml. Throws `JsonError` when there is no such file.
    static std::shared_ptr<const ClipSet> Load(const std::string& path);
    /// The set that an element's children describe, built once.
    static std::shared_ptr<const ClipSet> From(const XmlElement& element);

    const Clip* Find(std::string_view name) const;

    /// The names of the objects that tracks move; an empty one is the animator's own.
    std::vector<std::string> targets;
    std::vector<Clip> clips;
    std::vector<ClipTransition> transitions;
};

} // namespace engine
