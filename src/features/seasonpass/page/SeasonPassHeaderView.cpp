#include "features/seasonpass/page/SeasonPassHeaderView.h"

#include "app/text/DynamicTextExtensions.h"
#include "app/text/DynamicTexts.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Slider.h"
#include "features/seasonpass/views/SeasonPassEasing.h"
#include "features/seasonpass/views/SeasonPassUIUtility.h"

namespace features {

using namespace SeasonPassUIUtility;

REGISTER_COMPONENT(SeasonPassHeaderView)

void SeasonPassHeaderView::OnCreated() {
    infoButton->onClick.Subscribe(this, &SeasonPassHeaderView::ShowInfo);
    infoCloseButton->onClick.Subscribe(this, &SeasonPassHeaderView::HideInfo);
}

void SeasonPassHeaderView::Bind(const SeasonPassConfigSO& config, const SeasonPassSnapshot& snapshot) {
    artwork->SetSprite(config.headerArtwork);
    artwork->SetEnabled(bool(config.headerArtwork));
    seasonNumberText->SetText(FormatText("_SEASON_NUMBER", config.seasonNumber));
    seasonTitleText->SetText(LocalizeOrKey(config.seasonTitle));
    UpdateRemaining(snapshot.EndUtc);
    levelText->SetText(FormatNumber(snapshot.ShownLevel()));
    progressText->SetText(FormatProgress(config, snapshot, "_SEASON_BONUS_COMPLETE"));
    progressSlider->SetValue(snapshot.Fill());
}

void SeasonPassHeaderView::UpdateRemaining(DateTime endUtc) {
    remainingTimeText->SetText(app::WithParam(Localize("_SEASON_ENDS_IN"), FormatRemaining(endUtc)));
}

void SeasonPassHeaderView::SetAnimatedProgress(const SeasonPassConfigSO& config, int score, int targetLevel) {
    const int from = config.GetCumulativeScoreRequired(targetLevel - 1);
    const int to = config.GetCumulativeScoreRequired(targetLevel);
    levelText->SetText(FormatNumber(targetLevel));
    progressText->SetText(FormatFraction(score, to));
    progressSlider->SetValue(to > from ? Clamp01(float(score - from) / float(to - from)) : 1);
}

void SeasonPassHeaderView::SetArtworkScale(float factor) {
    SeasonPassEasing::SetScale(artwork, factor);
}

} // namespace features
