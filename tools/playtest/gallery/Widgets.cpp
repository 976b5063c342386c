/*
 * Builds two screens from markup, lets the game clock run to fixed moments and takes a picture at
 * each: a popup crowded with widgets in three languages, and a long scrolled grid in two. Each
 * pass goes through StartIn first, which reinstalls the game and selects the language before any
 * markup is built. After that the markup is built, its parts are looked up by id or by component
 * type and filled in, and time is stepped. Control arrives through the two gallery entries at the
 * end, which pair each function with a name.
 */
#include "playtest/Playtest.h"

#include "data/AppData.h"
#include "engine/assets/Content.h"
#include "engine/core/Localization.h"
#include "engine/ui/Text.h"
#include "engine/ui/controls/ScrollView.h"
#include "foundation/text/NumberUtils.h"
#include "foundation/text/StringHelper.h"
#include "foundation/text/StringTables.h"
#include "foundation/ui/grid/VirtualizedGridSection.h"
#include "foundation/ui/widgets/LoadingButton.h"
#include "menu/frame/bars/BadgeView.h"
#include "support/Finger.h"

namespace playtest {

using namespace data;

namespace {

// The picture is taken halfway down, so the visible cards carry numbers near 5,000.
constexpr int kGridItems = 10'000;

// ShowWidgets looks up the ids badges, held, await and time, so renaming one here means renaming
// it there. The badges grid is empty on purpose, since AddBadges fills it.
constexpr const char* kWidgets = R"(
<Canvas>
  <Panel color="sky"/>
  <Popup title="@_LOADING" spacing="42">
    <Grid id="badges" columns="4" cellSize="186 120" spacing="36" padding="0 24 0 0"/>
    <Row spacing="24">
      <UIEnableAnimation order="1"/>
      <Button id="held" flex="1" style="positive" text="@_OK" pressedScale="1"><AnimatedButton pressedScale="0.85"/></Button>
      <AwaitButton id="await" flex="1" text="@_OK"/>
    </Row>
    <Rect size="0 172">
      <Button style="main large" text="@_CONFIRM">
        <UIEnableAnimation order="2"><animationStats animationTypes="Fade SlideUp Stretch"/></UIEnableAnimation>
        <MaterialShineLoop shineGlowStartValue="0.7" shineGlowEndValue="0.7" shineLocationTotalDuration="1.3"/>
      </Button>
    </Rect>
    <Row spacing="60" padding="0 60 0 0">
      <PiggyBank/>
      <Icon sprite="icons/gem" size="150"><MaterialGlowPingPong maxGlow="0.5" cycleDuration="0.6"/></Icon>
    </Row>
    <LoadingText/>
    <Text id="time" style="body"/>
  </Popup>
</Canvas>)";

// ShowGrid finds the view and the section by component type, not by id, so a second one of either
// kind here would make the lookup ambiguous.
constexpr const char* kGrid = R"(
<Canvas>
  <Panel color="panel"/>
  <ScrollView id="scroll" margins="36 120"><GridSection id="grid" mirror="true"/></ScrollView>
</Canvas>)";

// The Text has no content because the callback in ShowGrid writes each card's number into it.
constexpr const char* kCard = R"(
<Image style="card" size="234 300">
  <Icon sprite="icons/coin" size="132" offset="0 48"/>
  <Text style="number" anchor="bottom-stretch" size="0 72" offset="0 36"/>
</Image>)";

void StartIn(support::Harness& game, const std::string& language) {
    game.Reinstall();
    SceneObject::Create("AppData")->AddComponent<AppData>();
    StringTables::SetSelectedLocale(language);
    // Languages other than Persian pass a default Script instead of skipping the call, so nothing
    // set by an earlier pass carries over.
    Localization::LanguageChanged(language == "fa" ? Script{true, true} : Script{});
}

void AddBadges(support::Harness& game, Ref<SceneObject> grid) {
    // Goes through the enum itself, so a new badge type gets its tile without a change here.
    for (const BadgeType type : EnumValues<BadgeType>()) {
        const auto tile = game.Build(R"(<Image style="slab"><Badge/></Image>)", grid);
        const auto count = type == BadgeType::AlertWithCounter ? std::optional<std::string>("3") : std::nullopt;
        tile->GetComponentInChildren<menu::BadgeView>()->UpdateBadge(type, {}, count);
    }
}

// The clock decides what each picture shows: 0.22 s after the build the entrance is caught midway,
// at 0.40 s the finger goes down, and at 0.52 s the final picture is taken with the button still
// held.
void ShowWidgets(support::Harness& game) {
    // The element type is std::string and not const char*, which lets the file names below be
    // joined with a plain +.
    for (const std::string language : {"en", "de", "fa"}) {
        StartIn(game, language);
        const auto canvas = game.Build(kWidgets);
        AddBadges(game, canvas->FindDescendant("badges"));
        canvas->FindDescendant("await")->GetComponent<LoadingButton>()->ShowLoading();
        // 53 hours come to 2 days and 5 hours, so the text has more than one unit to deal with.
        canvas->FindDescendant("time")->GetComponent<Text>()->SetText(
            StringHelper::GetRemainingTimeString(TimeSpan::FromHours(53)));
        game.Wait(0.22);
        if (language == "en") TakePicture(game, "widgets-entering");

        game.Wait(0.18);
        support::Finger finger(game);
        finger.Down(support::Finger::PointOn(canvas->FindDescendant("held")));
        game.Wait(0.12);
        TakePicture(game, "widgets-" + language);
    }
}

void ShowGrid(support::Harness& game) {
    for (const std::string language : {"en", "fa"}) {
        StartIn(game, language);
        // The path has to match the prefab name given to Configure below, and the card must be
        // provided before that call.
        Content::Provide("templates/samples/GridCard.xml", kCard);
        const auto canvas = game.Build(kGrid);
        const auto scroll = canvas->GetComponentInChildren<ScrollView>();
        // Indices start at 0, so the first card shows 1 and the last, index 9,999, shows 10,000.
        canvas->GetComponentInChildren<VirtualizedGridSection>()->Configure<RectTransform>(
            scroll, Prefab("samples/GridCard"), kGridItems, [](Ref<RectTransform> card, int index) {
                card->GetComponentInChildren<Text>()->SetText(NumberUtils::FormatAmount(index + 1));
            });
        game.Step();
        // Set only after a step, so that the view has had a frame with its content; the second
        // step lets the grid react before the picture.
        scroll->SetVerticalNormalizedPosition(0.5f);
        game.Step();
        TakePicture(game, "grid-" + language);
    }
}

const GalleryEntry kWidgetsEntry({"widgets", ShowWidgets});
const GalleryEntry kGridEntry({"grid", ShowGrid});

} // namespace
} // namespace playtest
