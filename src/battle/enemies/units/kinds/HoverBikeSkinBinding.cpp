/*
 * Fills each part slot from the surest source to the least sure: the skin's binding, then a
 * keyword in the object's name, then plain order. A filled slot is never overwritten, so the order
 * of the calls decides which source wins.
 */
#include "battle/enemies/units/kinds/HoverBikeSkinBinding.h"

#include "battle/enemies/animation/WheelRotator.h"
#include "engine/animation/Animator.h"
#include "engine/core/Strings.h"
#include "engine/particles/ParticleSystem.h"

#include <algorithm>

namespace battle {

namespace {
bool NameHolds(const Component& part, std::string_view keyword) {
    // A blank keyword matches nothing, which leaves the slot to the search by order.
    if (Trim(keyword).empty()) return false;
    const auto lower = [](unsigned char letter) { return std::tolower(letter); };
    // Case is ignored, so "front" is found in "Bike_FRONT".
    return !std::ranges::search(part.Owner()->Name(), keyword, {}, lower, lower).empty();
}

/// Fills an empty slot with the skin's first part of that kind that is not `taken`, and has the keyword if one is
/// given.
template <class Part>
void Fill(OptionalRef<Part>& slot, const SceneObject& skin, std::optional<std::string_view> keyword,
          const OptionalRef<Part>& taken = {}) {
    if (slot) return;
    for (const Ref<Part>& part : skin.GetComponentsInChildren<Part>(true)) {
        if (part.Get() == taken.Get() || (keyword && !NameHolds(*part, *keyword))) continue;
        slot = part;
        return;
    }
}

// Both names are tried before either slot takes a part by order. With wheels "RearWheel" and
// "Wheel2", rear takes the first and front then gets the second; filling front by order at once
// would have given it the rear wheel.
template <class Part>
void FillPair(OptionalRef<Part>& front, OptionalRef<Part>& rear, const SceneObject& skin, std::string_view frontKeyword,
              std::string_view rearKeyword) {
    Fill(front, skin, frontKeyword);
    Fill(rear, skin, rearKeyword, front);
    Fill(front, skin, std::nullopt, rear);
    Fill(rear, skin, std::nullopt, front);
}
} // namespace

REGISTER_COMPONENT(HoverBikeSkinBinding)

HoverBikeParts HoverBikeSkinBinding::Resolve(const SceneObject& skin, std::string_view frontKeyword,
                                             std::string_view rearKeyword) {
    HoverBikeParts parts;
    if (const auto binding = skin.GetComponentInChildren<HoverBikeSkinBinding>(true)) parts = *binding;
    FillPair(parts.frontRiderAnimator, parts.rearAttackerAnimator, skin, frontKeyword, rearKeyword);
    // A lone animator may have gone to the rear by its name. Nothing is excluded here, so the
    // front can share it.
    Fill(parts.frontRiderAnimator, skin, std::nullopt);
    FillPair(parts.frontWheel, parts.rearWheel, skin, "Front", "Rear");
    Fill(parts.muzzleVfx, skin, "Muzzle");
    return parts;
}

} // namespace battle
