#include "battle/ui/results/share/ShareStatHeader.h"

#include "app/text/DynamicTexts.h"
#include "engine/ui/Text.h"

namespace battle {

REGISTER_COMPONENT(ShareStatHeader)

void ShareStatHeader::SetData(std::string userName, std::string waveCount, std::string killCount, std::string chapter,
                              GameMode mode) {
    const bool isEpic = mode == GameMode::Epic;
    userNameLabel->SetText(std::move(userName));
    waveLabel->SetText(app::Localize("Wave"));
    campaignLabel->SetText(app::Localize(isEpic ? "Epic" : "Campaign"));
    campaignLabel->SetColor(isEpic ? epicColor : normalColor);
    waveCountLabel->SetText(std::move(waveCount));
    killLabel->SetText(std::move(killCount));
    chapterLabel->SetText(std::move(chapter));
}

} // namespace battle
