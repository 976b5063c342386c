#pragma once

#include "devtools/Prelude.h"

namespace battle {
class CharacterShaderID;
}

namespace devtools {

/// Numbers its characters from 1, and flashes some of them at each press of the space key.
class DamageTestBySpace : public Component {
public:
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    std::vector<Ref<battle::CharacterShaderID>> characters;
    std::vector<int> targetToDamage;
    FIELDS(characters, targetToDamage)
};

} // namespace devtools
