/*
 * Writes the steps of an info popup to the crash log in START and END pairs, so that a START
 * without its END shows where the work stopped. The type and level become text in the constructor
 * and keep the values of that moment, so a new object is needed once the card has risen.
 */
#include "menu/cards/cardinfo/CardInfoBreadcrumbs.h"

#include "foundation/logging/OrvCrashDebug.h"
#include "menu/cards/NextLevel.h"

namespace menu {

CardInfoBreadcrumbs::CardInfoBreadcrumbs(const TurretItem& card)
    : isTurret(true), type(fmt::format("turretType={}", card.turretType)), level(fmt::format("level={}", card.level)) {}

CardInfoBreadcrumbs::CardInfoBreadcrumbs(const AbilityItem& card)
    : isTurret(false),
      type(fmt::format("abilityType={}", card.abilityType)),
      level(fmt::format("level={}", card.level)) {}

// A turret opening gives "TurretInfoPopUp.UpdateView START turretType=Cannon, level=2,
// locked=false".
void CardInfoBreadcrumbs::Log(std::string_view step, const std::string& details) const {
    OrvCrashDebug::Log(fmt::format("{}.{} {}, {}", Popup(), step, type, details));
}

void CardInfoBreadcrumbs::BeginOpening(bool locked) const {
    Log("UpdateView START", fmt::format("{}, locked={}", level, locked));
}

void CardInfoBreadcrumbs::EndOpening() const {
    Log("UpdateView END", level);
    if (isTurret) BetterDebug::Log("[PopupShown] turret info shown");
}

// A turret's refresh leaves no line of its own, as its display already goes by that name.

void CardInfoBreadcrumbs::BeginRefresh() const {
    if (!isTurret) Log("UpdateData START", level);
}

void CardInfoBreadcrumbs::EndRefresh() const {
    if (!isTurret) Log("UpdateData END", level);
}

// The step has another name for abilities, whose refresh already uses UpdateData for its own pair.
void CardInfoBreadcrumbs::BeginDisplay(const std::string& nameKey) const {
    if (isTurret) return Log("UpdateData START", fmt::format("{}, itemName={}", level, nameKey));
    Log("DisplayAbilityInfo START", fmt::format("{}, name={}", level, nameKey));
}

// For a turret, enoughResources=true beside canUpgrade=false means that only coins are missing.
void CardInfoBreadcrumbs::EndDisplay(const NextLevel& next) const {
    const std::string canUpgrade = fmt::format("canUpgrade={}", next.CanUpgrade());
    if (isTurret) return Log("UpdateData END", fmt::format("enoughResources={}, {}", next.HasMaterials(), canUpgrade));
    Log("DisplayAbilityInfo END", canUpgrade);
}

// Logs the requested type before the clip is looked up, so a failure in playing it can be tied to
// that type.
void CardInfoBreadcrumbs::BeginVideo(VideoType requested) const {
    Log("UpdateVideo START", fmt::format("requestedVideoType={}", requested));
}

void CardInfoBreadcrumbs::EndVideo(const std::string& clipDescription) const {
    Log("UpdateVideo END", clipDescription);
}

// Reads as "TurretInfoPopUp turret sprite turretType=Cannon".
std::string CardInfoBreadcrumbs::CardPicture() const {
    return fmt::format("{} {} sprite {}", Popup(), isTurret ? "turret" : "ability", type);
}

std::string CardInfoBreadcrumbs::PrintPicture() const {
    return fmt::format("{} blueprint sprite {}", Popup(), type);
}

std::string CardInfoBreadcrumbs::StatIcon(StatTypes stat) const {
    return fmt::format("{} stat icon {}, stat={}", Popup(), type, stat);
}

} // namespace menu
