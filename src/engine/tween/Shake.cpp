/*
 * Builds shaking and punching tweens for a transform. The turning points of all swings are worked
 * out when the tween is made, and each update blends between two of them and adds the result to a
 * resting pose. That pose is shared through a list of weak pointers, so overlapping swings on one
 * channel use the same one, and it is dropped when the last of them lets go.
 */
#include "engine/tween/Shake.h"

#include "engine/core/Random.h"
#include "engine/core/RunState.h"
#include "engine/scene/Transform.h"
#include "engine/tween/Tweens.h"

#include <algorithm>

namespace engine::Tweens {
namespace {

constexpr int kFewestSwings = 2; // out and back
constexpr int kMostSwings = 1000;
constexpr float kLeastRandomReach = 0.4f;

/// The pose that one channel of a transform returns to.
struct Rest {
    Ref<Transform> target;
    ShakeChannel channel;
    Vec3 position;
    Quat rotation;
    Vec3 scale;

    void Show(Vec3 offset) const {
        if (channel == ShakeChannel::LocalPosition) target->SetLocalPosition(position + offset);
        // Multiplied on the right, the offset turns about the axes of the resting pose.
        if (channel == ShakeChannel::LocalRotation) target->SetLocalRotation(rotation * Euler(offset));
        if (channel == ShakeChannel::LocalScale) target->SetLocalScale(scale + offset);
    }
};

// Weak, so that the list does not keep a pose beyond the swings that use it.
RunState<std::vector<std::weak_ptr<Rest>>> restsInUse;

/// A swing that began in the middle of another would otherwise take that offset for the resting value, and keep it.
std::shared_ptr<Rest> RestOf(Ref<Transform> target, ShakeChannel channel) {
    // Clearing expired entries first means that each lock below yields a pose.
    std::erase_if(*restsInUse, [](const auto& rest) { return rest.expired(); });
    for (const auto& inUse : *restsInUse) {
        const auto rest = inUse.lock();
        if (rest->target == target && rest->channel == channel) return rest;
    }
    // Reads the transform as it stands, which is right only because no live swing holds this
    // channel.
    const auto rest = std::make_shared<Rest>(
        Rest{target, channel, target->LocalPosition(), target->LocalRotation(), target->LocalScale()});
    restsInUse->push_back(rest);
    return rest;
}

Vec3 RandomReach() {
    Rng& random = Random::Cosmetic();
    Vec3 reach;
    for (int axis = 0; axis < 3; ++axis) {
        const float side = random.Range(0, 2) == 0 ? -1.0f : 1.0f;
        // The lower bound keeps each axis moving by a visible share of its strength.
        reach[axis] = side * random.Range(kLeastRandomReach, 1.0f);
    }
    return reach;
}

/// The offsets at which the swings turn, from rest to rest.
std::vector<Vec3> TurningPoints(const ShakeSettings& settings, bool random) {
    // At least two swings leave one turning point away from rest and keep the divisor of the
    // falloff above 0.
    const int swings = std::clamp(RoundToInt(settings.frequency * settings.duration), kFewestSwings, kMostSwings);
    std::vector<Vec3> points(swings + 1, Vec3(0));
    Vec3 reach(1);
    for (int i = 1; i < swings; ++i) {
        const bool isOutward = i % 2 == 1;
        // The way back reuses the last reach with its sign turned, so a random swing also passes
        // through the rest to the opposite side.
        if (random && isOutward) reach = RandomReach();
        // A frequency of 10 for 0.5 seconds makes 5 swings, turning at 0, 1, -0.75, 0.5, -0.25 and
        // 0 times the strength.
        const float falloff = static_cast<float>(swings - i) / static_cast<float>(swings - 1);
        points[i] = settings.strength * reach * (isOutward ? falloff : -falloff);
    }
    return points;
}

Vec3 OffsetAt(const std::vector<Vec3>& points, const Easing& ease, float progress) {
    const float along = progress * static_cast<float>(points.size() - 1);
    // With those six points, a progress of 0.5 is 2.5 along: halfway in time from point 2 to point
    // 3. The limit keeps the next point in range at progress 1.
    const size_t swing = std::min(static_cast<size_t>(along), points.size() - 2);
    return Blend(points[swing], points[swing + 1], ease.Evaluate(along - static_cast<float>(swing)));
}

Tween Swing(Ref<Transform> target, ShakeChannel channel, const ShakeSettings& settings, bool random) {
    auto write = [target, channel, ease = settings.easeBetweenShakes, points = TurningPoints(settings, random),
                  rest = std::shared_ptr<Rest>()](float progress) mutable {
        // Taken at the first update and not when the tween is made, so movement during a delay or
        // by earlier steps of a sequence is part of the resting pose.
        if (!rest) rest = RestOf(target, channel);
        rest->Show(OffsetAt(points, ease, progress));
        if (progress >= 1) rest.reset(); // inside a sequence this lives on, while later steps move the target
    };
    // Linear, since OffsetAt already applies the chosen ease to each swing. The points are fixed
    // in the callback, so further cycles repeat the same swings.
    return Progress(target, settings.duration, std::move(write),
                    {Ease::Linear, settings.delay, settings.useUnscaledTime, settings.cycles});
}

} // namespace

Tween Punch(Ref<Transform> target, ShakeChannel channel, const ShakeSettings& settings) {
    return Swing(target, channel, settings, false);
}

Tween Shake(Ref<Transform> target, ShakeChannel channel, const ShakeSettings& settings) {
    return Swing(target, channel, settings, true);
}

} // namespace engine::Tweens
