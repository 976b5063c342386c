#pragma once

#include "data/design/StatData.h"
#include "data/enums/MenuTypes.h"
#include "data/records/CardItems.h"
#include "foundation/Prelude.h"

namespace menu {

struct NextLevel;

/// Tells the crash reporter how far an info popup has come with a card.
class CardInfoBreadcrumbs {
public:
    explicit CardInfoBreadcrumbs(const TurretItem& card);
    explicit CardInfoBreadcrumbs(const AbilityItem& card);

    void BeginOpening(bool locked) const;
    void EndOpening() const;
    void BeginRefresh() const;
    void EndRefresh() const;
    void BeginDisplay(const std::string& nameKey) const;
    void EndDisplay(const NextLevel& next) const;
    void BeginVideo(VideoType requested) const;
    void EndVideo(const std::string& clipDescription) const;

    // The contexts for `OrvCrashDebug::AssignSprite`.
    std::string CardPicture() const;
    std::string PrintPicture() const;
    std::string StatIcon(StatTypes stat) const;

private:
    const char* Popup() const { return isTurret ? "TurretInfoPopUp" : "AbilityInfoPopUp"; }
    void Log(std::string_view step, const std::string& details) const;

    bool isTurret;
    /// As in "turretType=Cannon" and "level=2".
    std::string type;
    std::string level;
};

} // namespace menu
