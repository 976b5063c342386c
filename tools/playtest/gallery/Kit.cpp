/*
 * Builds one sheet with the basic interface controls in three languages and takes a picture of
 * each. A layout template is filled with the texts of a sample and a row of icons, then built in a
 * freshly installed game under the script settings of that sample. Last, the dropdown is opened
 * for one more picture.
 */
#include "playtest/Playtest.h"

#include "engine/core/Localization.h"
#include "support/Finger.h"

#include <fmt/core.h>

namespace playtest {

using namespace engine;

namespace {

// The language just names the picture. What changes the text handling is script, which goes to
// Localization; the other strings fill the placeholders of the template.
struct Sample {
    std::string language;
    Script script;
    std::string title, story, stat, action;
};

// The order matters at the end: the dropdown is opened on the sheet built last, which is the
// Persian one.
const Sample kSamples[] = {
    {"en",
     {},
     "Lightning tower",
     "Lightning leaps to <color=yellow>3 enemies</color>, on the ground and in the air.",
     "Attack rate",
     "Upgrade"},
    {"ru",
     {},
     "Башня молний",
     "Молния поражает <color=yellow>3 врагов</color> на земле и в воздухе, одного за другим.",
     "Скорость атаки",
     "Улучшить карту"},
    {"fa",
     {true, true},
     "برج آذرخش",
     "آذرخش به <color=yellow>3 دشمن</color> (روی زمین و در هوا) می‌جهد و 25% آسیب "
     "بیشتر "
     "می‌زند.",
     "سرعت حمله",
     "ارتقای کارت"},
};

// This is a format string, so single braces mark the named arguments and a literal brace would
// have to be doubled. Names may repeat, as stat does. The texts are pasted into attributes as they
// are, so a double quote in a sample would end its attribute early.
constexpr const char* kControls = R"(
<Canvas>
  <Panel color="sky"/>
  <Popup title="{title}" titleColor="special" spacing="24">
    <Text style="body" text="{story}" align="Left"/>
    <ProgressBar size="0 54" value="0.75" text="18/24"/>
    <Grid columns="2" cellSize="429 102" spacing="18">
      <StatRow text="{stat}" value="1.2"/>
      <StatRow icon="icons/clock" text="{stat}" value="+5%"/>
    </Grid>
    <Row spacing="24"><Toggle isOn="true"/><Toggle/><Slider flex="1" value="0.3"/></Row>
    <Row spacing="24">
      <Dropdown id="choice" flex="1" options="Common Rare Epic"/>
      <InputField flex="1" placeholder="{stat}"/>
    </Row>
    <Row spacing="24">
      <Button flex="1" text="{action}"/>
      <Button flex="1" style="positive" icon="icons/coin" text="2,400"/>
    </Row>
    <Row spacing="24">
      <Button flex="1" style="danger small" text="&lt;s>90&lt;/s> &lt;size=130%>45"/>
      <Button flex="1" style="small" text="{action}" interactable="false"/>
      <IconButton icon="icons/gear"/>
    </Row>
    <Button style="main large" text="{action}"/>
    <Grid cellSize="84" spacing="12">{icons}
      <Image style="disc" fill="Clockwise" fillAmount="0.7"/>
    </Grid>
  </Popup>
  <Row anchor="top-right" margins="36" spacing="24">
    <CurrencyPill text="18,450"/><CurrencyPill icon="icons/gem" text="320" plus="true"/>
  </Row>
</Canvas>)";

// Joins one Icon element per name, so that coin becomes an icon with the sprite icons/coin. The
// result takes the place of the icons argument inside the grid.
std::string BasicIcons() {
    std::string icons;
    for (const char* name : {"coin", "gem", "star", "star_empty", "lock", "gear", "info", "clock", "ad", "play",
                             "pause", "close", "check", "plus", "minus", "arrow_left", "arrow_up"}) {
        icons += fmt::format(R"(<Icon sprite="icons/{}"/>)", name);
    }
    return icons;
}

void ShowKit(support::Harness& game) {
    for (const Sample& sample : kSamples) {
        // Each sample starts from a fresh install, and the script is set before Build so that the
        // controls are created under it.
        game.Reinstall();
        Localization::LanguageChanged(sample.script);
        game.Build(fmt::format(kControls, fmt::arg("title", sample.title), fmt::arg("story", sample.story),
                               fmt::arg("stat", sample.stat), fmt::arg("action", sample.action),
                               fmt::arg("icons", BasicIcons())));
        game.Step();
        TakePicture(game, "kit-" + sample.language);
    }
    support::Finger(game).Tap("choice");
    TakePicture(game, "kit-dropdown");
}

const GalleryEntry kKit({"kit", ShowKit});

} // namespace
} // namespace playtest
