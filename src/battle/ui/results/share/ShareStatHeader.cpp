/*
 * Fills the top of the share card in one call: the values arrive already formatted, while the two
 * captions are localized here.
 */
#include "battle/ui/results/share/ShareStatHeader.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(ShareStatHeader)

void ShareStatHeader::SetData(std::string userName, std::string waveCount, std::string killCount, std::string chapter,
                              GameMode mode) {
    const bool isEpic = mode == GameMode::Epic;
    _userNameLable->SetText(std::move(userName));
    _waveLable->SetText(Localize("Wave"));
    // Any mode other than `Epic` is captioned as the campaign, in `_normalColor`.
    _campainLable->SetText(Localize(isEpic ? "Epic" : "Campaign"));
    _campainLable->SetColor(isEpic ? _epicColor : _normalColor);
    _waveCountLable->SetText(std::move(waveCount));
    _killLable->SetText(std::move(killCount));
    _chapterLable->SetText(std::move(chapter));
}

} // namespace battle
