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
    Ref<Text> _userNameLable;
    Ref<Text> _waveLable;
    Ref<Text> _campainLable;
    Ref<Text> _chapterLable;
    Ref<Text> _killLable;
    Ref<Text> _waveCountLable;
    Color _normalColor;
    Color _epicColor;
    FIELDS(_userNameLable, _waveLable, _campainLable, _chapterLable, _killLable, _waveCountLable, _normalColor,
           _epicColor)
};

} // namespace battle
