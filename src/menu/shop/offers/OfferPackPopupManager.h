#pragma once

#include "foundation/Prelude.h"
#include "foundation/scene/SceneSingleton.h"

namespace menu {

/// Opens the popup of an offer pack: on request, and one at each entry to the menu.
class OfferPackPopupManager : public SceneSingleton<OfferPackPopupManager> {
public:
    /// The preference that holds the pack which greeted the player last.
    static constexpr const char* kLastGreetingKey = "LastGreetingPack";

    /// Once, as the menu boots. It also notes the pack for the next start's splash, which is all that it does when no
    /// pack may greet the player.
    void TryShowStartPack(bool mayGreet);
    /// `source` tells analytics where it was opened. A product without a pack is ignored.
    void ShowOfferPack(const std::string& productId, const std::string& source);
    /// The product ids that greet the player, the most wanted first.
    static std::vector<std::string> GetOfferPacks();

    void OnCreated() override { Instance(); }

private:
    Task<> ShowStartPackSequence();
};

} // namespace menu
