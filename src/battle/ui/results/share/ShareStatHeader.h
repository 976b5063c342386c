#pragma once

#include "data/enums/GameMode.h"
#include "foundation/Prelude.h"

namespace engine {
class Text;
}

namespace battle {

/// The top of the share card: the player, the mode and chapter, the wave reached and the kills.
class ShareStatHeader : public Component {
public:
    void SetData(std::string userName, std::string waveCount, std::string killCount, std::string chapter,
                 GameMode mode);

private:
    Ref<Text> userNameLabel;
    Ref<Text> waveLabel;
    Ref<Text> campaignLabel;
    Ref<Text> chapterLabel;
    Ref<Text> killLabel;
    Ref<Text> waveCountLabel;
    Color normalColor;
    Color epicColor;
    FIELDS(userNameLabel, waveLabel, campaignLabel, chapterLabel, killLabel, waveCountLabel, normalColor, epicColor)
};

} // namespace battle
