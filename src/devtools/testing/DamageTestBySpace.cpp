/*
 * Gives each character an ID on the first frame, then sends a hit to every listed ID whenever a
 * space is typed.
 */
#include "devtools/testing/DamageTestBySpace.h"

#include "battle/enemies/visuals/CharacterDamageTexture.h"
#include "battle/enemies/visuals/CharacterShaderID.h"
#include "devtools/console/Controls.h"

namespace devtools {

REGISTER_COMPONENT(DamageTestBySpace)

void DamageTestBySpace::OnFirstFrame() {
    // IDs are one above the list index, so targetToDamage must hold 1 to reach the first
    // character.
    for (int index = 0; index < std::ssize(characters); ++index)
        characters[index]->Init(index + 1);
}

void DamageTestBySpace::OnFrame() {
    if (!WasTyped(" ")) return;
    // Looked up at each press, so the texture object may appear later than this component.
    const auto flashes = battle::CharacterDamageTexture::Instance();
    if (!flashes) return Log::Error("CharacterDamageTexture.Instance is NULL.");
    for (const int id : targetToDamage) {
        flashes->Hit(id);
        Log::Info(fmt::format("Damage sent to ID {}", id));
    }
}

} // namespace devtools
