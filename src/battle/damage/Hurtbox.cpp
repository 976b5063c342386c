#include "battle/damage/Hurtbox.h"

#include "battle/damage/Health.h"
#include "battle/ground/BoardGeometry.h"

#include <algorithm>

namespace battle {

namespace {
/// Tiles are registered once a frame; this is more than a unit walks in the rest of it.
constexpr float kStrayDistance = 0.4f;
/// A tower's range and place may come from a saved run, and a search walks every tile within its reach.
constexpr float kLongestReach = 64;
constexpr int kFarthestTile = 1'000'000;
/// The grid wraps round, so tiles this far apart share an entry. No board is as wide.
constexpr unsigned kGridSide = 64;

struct TileEntry {
    std::vector<Ref<Hurtbox>> hurtboxes;
    /// The layers of all that stand here, so that a marching crowd costs its own members' queries nothing.
    LayerMask layers;
};

struct HurtboxRegistry {
    TileEntry& EntryOf(Vec2i tile) {
        return byTile[static_cast<unsigned>(tile.x) % kGridSide][static_cast<unsigned>(tile.y) % kGridSide];
    }

    std::vector<Ref<Hurtbox>> all;
    std::array<std::array<TileEntry, kGridSide>, kGridSide> byTile;
    int64_t lastRefreshFrame = -1;
    int64_t listings = 0;
};

RunState<HurtboxRegistry> registry;

void CollectOnTiles(Vec2i first, Vec2i last, LayerMask layers, std::vector<Ref<Hurtbox>>& results) {
    results.clear();
    Hurtbox::RefreshMovedHurtboxesOncePerFrame();
    HurtboxRegistry& known = *registry;
    for (int x = first.x; x <= last.x; ++x) {
        for (int y = first.y; y <= last.y; ++y) {
            const TileEntry& entry = known.EntryOf({x, y});
            if ((entry.layers & layers) == LayerMask{}) continue;
            for (const Ref<Hurtbox>& hurtbox : entry.hurtboxes) {
                if (hurtbox && hurtbox->IsRegisteredOn({x, y}, layers)) results.push_back(hurtbox);
            }
        }
    }
}
} // namespace

REGISTER_COMPONENT(Hurtbox)

const std::vector<Ref<Hurtbox>>& Hurtbox::AllHurtBoxes() {
    return registry->all;
}

Vec2i Hurtbox::ToTile(Vec3 position) {
    return glm::clamp(Vec2i(RoundToInt(position.x), RoundToInt(position.z)), -kFarthestTile, kFarthestTile);
}

void Hurtbox::RefreshMovedHurtboxesOncePerFrame() {
    if (std::exchange(registry->lastRefreshFrame, Time::Frame()) == Time::Frame()) return;
    std::erase_if(registry->all, [](const Ref<Hurtbox>& hurtbox) { return !hurtbox; });
    for (auto hurtbox = registry->all.rbegin(); hurtbox != registry->all.rend(); ++hurtbox)
        (*hurtbox)->RefreshTileRegistration();
}

void Hurtbox::CollectInTileRange(Vec3 origin, float range, std::vector<Ref<Hurtbox>>& results, LayerMask layers) {
    const Vec2i center = ToTile(origin);
    const int reach = std::isinf(range) ? 0 : std::max(CeilToInt(std::min(range, kLongestReach)), 0);
    CollectOnTiles(center - reach, center + reach, layers, results);
}

void Hurtbox::CollectNear(Vec3 origin, float range, std::vector<Ref<Hurtbox>>& results, LayerMask layers) {
    const Vec3 reach(std::min(range, kLongestReach) + kStrayDistance);
    CollectOnTiles(ToTile(origin - reach), ToTile(origin + reach), layers, results);
    std::erase_if(results, [&](const Ref<Hurtbox>& hurtbox) {
        return DistanceXZ(origin, hurtbox->GetTransform()->Position()) > range;
    });
    std::ranges::sort(results, {}, [](const Ref<Hurtbox>& hurtbox) { return hurtbox->listingOrder; });
}

void Hurtbox::TakeDamage(const DamageDto& damage) {
    if (!disableHurtBox) OnHit(damage);
}

float Hurtbox::MaxHealth() const {
    return health ? health->MaxHealth() : 0;
}

float Hurtbox::CurrentHealth() const {
    return health ? health->GetCurrentHealth() : 0;
}

void Hurtbox::SetHealth(float value) {
    if (health) health->SetCurrentHealth(value);
}

void Hurtbox::SetTargetable(bool value) {
    if (std::exchange(isTargetable, value) != value) SyncRegistration(IsActiveAndEnabled());
}

void Hurtbox::RefreshTileRegistration() {
    if (!isListed) return;
    const Vec2i tile = ToTile(GetTransform()->Position());
    if (isRegisteredToTile && tile == registeredTile) return;
    RemoveFromRegisteredTile();
    TileEntry& entry = registry->EntryOf(tile);
    entry.hurtboxes.emplace_back(this);
    entry.layers = entry.layers | LayerMask::Of(Owner()->GetLayer());
    registeredTile = tile;
    isRegisteredToTile = true;
}

bool Hurtbox::IsRegisteredOn(Vec2i tile, LayerMask layers) const {
    return registeredTile == tile && IsActiveAndEnabled() && layers.Has(Owner()->GetLayer());
}

void Hurtbox::RemoveFromRegisteredTile() {
    if (!std::exchange(isRegisteredToTile, false)) return;
    TileEntry& entry = registry->EntryOf(registeredTile);
    std::erase_if(entry.hurtboxes, [this](const Ref<Hurtbox>& other) { return !other || other.Get() == this; });
    entry.layers = {};
    for (const Ref<Hurtbox>& other : entry.hurtboxes)
        entry.layers = entry.layers | LayerMask::Of(other->Owner()->GetLayer());
}

void Hurtbox::OnCreated() {
    killable = GetComponentInParent<IKillable>();
    health = GetComponentInParent<battle::Health>();
}

void Hurtbox::OnEnabled() {
    SyncRegistration(true);
}

void Hurtbox::OnDisabled() {
    SyncRegistration(false);
}

void Hurtbox::SyncRegistration(bool isRunning) {
    const bool belongs = isRunning && isTargetable;
    if (std::exchange(isListed, belongs) == belongs) return;
    if (belongs) {
        registry->all.emplace_back(this);
        listingOrder = ++registry->listings;
        RefreshTileRegistration();
    } else {
        std::erase(registry->all, Ref<Hurtbox>(this));
        RemoveFromRegisteredTile();
    }
}

} // namespace battle
