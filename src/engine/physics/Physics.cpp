/*
 * Answers ray, sweep and overlap queries by walking the colliders of the layers asked for, one
 * after another. Rays and sweeps go through CollectHits, which gathers the contacts and sorts
 * them; the single-hit forms take the front of that list. Overlaps go through Overlapping, whose
 * shared list the public methods copy from before they return. Walking a layer also rebuilds its
 * stale shapes, so the first query after a move pays for it.
 */
#include "engine/physics/Physics.h"

#include "engine/core/Prefetch.h"

#include <bit>

namespace engine {

namespace {
/// Where one collider has moved, most of its layer has.
void PrefetchAfter(const std::vector<Collider::Listed>& list, size_t index) {
    // The transform is reached through the collider, so the collider is fetched four steps
    // earlier. One bounds check covers both reads, and the last eight entries go without.
    constexpr size_t kCollidersAhead = 8, kTransformsAhead = 4;
    if (index + kCollidersAhead >= list.size()) return;
    Prefetch(list[index + kCollidersAhead].collider);
    Prefetch(list[index + kTransformsAhead].collider->GetTransform().Get());
}

template <class Visit>
void ForEachCollider(LayerMask layers, Visit visit) {
    // Each round clears the lowest set bit: 0b1010 visits layer 1, then layer 3.
    for (uint32_t bits = layers.bits; bits != 0; bits &= bits - 1) {
        std::vector<Collider::Listed>& list = Collider::OnLayer({std::countr_zero(bits)});
        for (size_t i = 0; i < list.size(); ++i) {
            // Has to come before WorldShape, which clears the flag.
            if (list[i].stale) PrefetchAfter(list, i);
            visit(list[i].collider, list[i].WorldShape());
        }
    }
}

int Age(const Collider* collider) {
    return collider->Owner()->Id();
}

template <class Test>
std::vector<RaycastHit> CollectHits(LayerMask layers, Test test) {
    std::vector<RaycastHit> hits;
    ForEachCollider(layers, [&](Collider* collider, const Shape& target) {
        const std::optional<Shape::Contact> contact = test(target);
        if (contact) hits.push_back({collider, contact->point, contact->normal, contact->distance});
    });
    // At equal distances the lower owner id wins, because removals shuffle the order of the lists.
    std::ranges::stable_sort(hits, {},
                             [](const RaycastHit& hit) { return std::pair(hit.distance, Age(hit.collider.Get())); });
    return hits;
}

std::optional<RaycastHit> Nearest(const std::vector<RaycastHit>& hits) {
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<RaycastHit> SweepHits(const Shape& shape, Vec3 direction, float maxDistance, LayerMask layers,
                                  bool withTouching) {
    direction = Normalized(direction);
    return CollectHits(layers, [&](const Shape& target) -> std::optional<Shape::Contact> {
        if (!target.IsNearWayOf(shape, direction, maxDistance)) return std::nullopt;
        // Shape::Sweep expects a clear start, so shapes that overlap from the outset are dealt
        // with separately.
        if (!target.Overlaps(shape)) return target.Sweep(shape, direction, maxDistance);
        // There is no first touch to take a normal from, so it points back along the way.
        if (withTouching) return Shape::Contact{0, target.ClosestPoint(shape.center), -direction};
        return std::nullopt;
    });
}

/// The list is reused from call to call, so that a query allocates nothing.
const std::vector<Collider*>& Overlapping(const Shape& shape, LayerMask layers) {
    static std::vector<Collider*> found;
    found.clear();
    ForEachCollider(layers, [&](Collider* collider, const Shape& target) {
        if (target.IsNear(shape, shape.center) && target.Overlaps(shape)) found.push_back(collider);
    });
    std::ranges::sort(found, {}, Age);
    return found;
}
} // namespace

std::optional<RaycastHit> Physics::Raycast(Ray ray, float maxDistance, LayerMask layers) {
    return Nearest(RaycastAll(ray, maxDistance, layers));
}

std::vector<RaycastHit> Physics::RaycastAll(Ray ray, float maxDistance, LayerMask layers) {
    // The shape formulas take the direction as having length 1; only then is the distance along
    // the ray a length in the world.
    ray.direction = Normalized(ray.direction);
    return CollectHits(layers, [&](const Shape& target) { return target.Raycast(ray, maxDistance); });
}

std::optional<RaycastHit> Physics::Sweep(const Shape& shape, Vec3 direction, float maxDistance, LayerMask layers) {
    return Nearest(SweepHits(shape, direction, maxDistance, layers, false));
}

std::vector<RaycastHit> Physics::SweepAll(const Shape& shape, Vec3 direction, float maxDistance, LayerMask layers) {
    return SweepHits(shape, direction, maxDistance, layers, true);
}

std::span<Ref<Collider>> Physics::Overlap(const Shape& shape, LayerMask layers, std::span<Ref<Collider>> buffer) {
    const std::vector<Collider*>& found = Overlapping(shape, layers);
    // With five found and room for three, the three with the lowest owner ids are kept.
    const size_t count = std::min(found.size(), buffer.size());
    std::copy_n(found.begin(), count, buffer.begin());
    return buffer.first(count);
}

std::vector<Ref<Collider>> Physics::Overlap(const Shape& shape, LayerMask layers) {
    const std::vector<Collider*>& found = Overlapping(shape, layers);
    return {found.begin(), found.end()};
}

} // namespace engine
