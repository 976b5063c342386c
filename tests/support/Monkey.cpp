/*
 * Plays the game with weighted random moves and stops with an exception when the way back to the
 * menu is lost or a text shows an unfilled mark. Play divides the time into stretches: it may
 * start a battle, calls Move until the stretch is over, then has WayHome return to the menu. Moves
 * that press something take their target from ChooseControl, whose counts last for the whole run
 * and steer it to what was pressed least. The draws share one seeded generator, so adding,
 * dropping or reordering one changes what a seed plays from there on.
 */
#include "support/Monkey.h"

#include "app/NavigationManager.h"
#include "battle/GameManager.h"
#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "engine/input/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "platform/headless/HeadlessWindow.h"
#include "sandbox/StandIn.h"
#include "support/BattleRobot.h"
#include "support/Boot.h"
#include "support/ChestStock.h"
#include "support/Harness.h"
#include "support/PlayerStrength.h"
#include "support/TutorialPlayer.h"
#include "support/WayHome.h"

#include <regex>

namespace support {

using namespace engine;
using app::NavigationManager;
using data::CurrencyType;
using platform::InputType;

namespace {

constexpr double kSecondsBetweenWaysHome = 300;
constexpr float kLongestRest = 0.7f;
constexpr float kLongestWatch = 8;
constexpr float kLongestGoodFight = 40;
constexpr float kChanceToStartABattle = 0.5f;
constexpr float kChanceToFightOn = 0.5f;
constexpr int kSlowestAnswerFrames = 240;
constexpr int kMostFramesBetweenQuickTouches = 12;
/// Giving up would otherwise end every battle in its first wave.
constexpr std::string_view kGiveUpButton = "home";
// Against 1 for another control: a fresh give-up button is as likely as one pressed 49 times, as 1
// / (1 + 49) is 0.02.
constexpr float kGiveUpWeight = 0.02f;
// From an immediate return to 45 days; 26 hours is sure to cross a midnight.
constexpr int kMinutesAway[] = {0, 3, 90, 60 * 26, 60 * 24 * 9, 60 * 24 * 45};
// A plain name, a blank, markup with placeholders, right-to-left script with its own digits, and a
// line too wide for most fields.
constexpr const char* kTexts[] = {"Robin", " ", "<b>{0}$1</color>", "نگهبان ۱۲",
                                  "WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW"};

void GiveMoney(int scale) {
    const std::pair<CurrencyType, int> purse[] = {{CurrencyType::Coin, 5000},       {CurrencyType::Gem, 500},
                                                  {CurrencyType::GoldenKey, 1},     {CurrencyType::SilverKey, 2},
                                                  {CurrencyType::ReviveCoin, 1},    {CurrencyType::SpinnerTicket, 2},
                                                  {CurrencyType::LegendaryToken, 1}};
    for (const auto& [currency, amount] : purse)
        data::Hub().AddCurrency(amount * scale, currency, false, data::SinkSourceReason::CheatConsole);
}

/// The "#1" or "$" of a text that nobody filled; the "$" of a price stands before a number.
bool HasOpenMark(const std::string& text) {
    // A hex digit after "#1" rules it out, so the colour "#1A2B3C" passes while "#1 wins" is
    // caught; "$5" passes, "$ 5" is caught.
    static const std::regex mark(R"(#[1-9]([^0-9a-fA-F]|$)|\$([^0-9]|$))");
    // The cheap search comes first because this runs on the visible texts after each move, and few
    // of them hold either character.
    return text.find_first_of("#$") != std::string::npos && std::regex_search(text, mark);
}

void RequireFilledTexts() {
    for (const Ref<Text>& text : Scenes::FindAll<Text>()) {
        if (text->IsActiveAndEnabled() && !text->IsCulled() && HasOpenMark(text->GetText()))
            throw std::runtime_error(text->Owner()->Describe() + " shows \"" + text->GetText() + "\"");
    }
}

// Picks index i with probability weights[i] / total. With weights 1 and 3 and a draw of 0.5, left
// is 2, then 1 after the first weight, so index 1 is chosen. The last index needs no test, so
// rounding cannot run past the end. The list must not be empty.
size_t DrawByWeight(Rng& random, const std::vector<float>& weights) {
    float total = 0;
    for (const float weight : weights)
        total += weight;
    float left = random.Value() * total;
    for (size_t i = 0; i + 1 < weights.size(); ++i) {
        left -= weights[i];
        if (left < 0) return i;
    }
    return weights.size() - 1;
}

} // namespace

void BootForMonkey(Harness& game, MonkeyProfile profile) {
    if (profile == MonkeyProfile::New) return BootTo(game, foundation::SceneType::Tutorial);
    const bool isLate = profile == MonkeyProfile::Late;
    // The chapters are counted inside the callback because AppData has to be up by then, and
    // BootTo is what launches the game. With 10 chapters, last is 9 and a middle player stands at
    // index 3.
    const auto edit = [&] {
        const int last = static_cast<int>(data::AppData::Instance()->GetChapters().size()) - 1;
        const int chapter = isLate ? last : last / 3;
        // Every other late player has finished the campaign.
        const int won = isLate && game.Options().seed % 2 == 0 ? last + 1 : chapter;
        GiveStrength(game, {.chapter = chapter, .strength = Strength::fair, .chaptersWon = won});
        GiveMoney(isLate ? 100 : 1);
        StockChests({UnlockingChest(data::ChestType::Silver, 3), ReadyChest(data::ChestType::Gold),
                     LockedChest(data::ChestType::Plat)});
    };
    BootTo(game, foundation::SceneType::MainMenu, {.edit = edit});
}

// The complement keeps the run repeatable from the harness's seed without using that same seed for
// a second generator.
Monkey::Monkey(Harness& game, bool battlesMustEnd)
    : game(game), finger(game), random(~game.Options().seed), battlesMustEnd(battlesMustEnd) {}

MonkeyReport Monkey::Play(double minutes) {
    // Time played over all launches: QuitAndReturn adds the finished launch to the base. A quit at
    // 70 s and 20 s in the next launch make 90.
    const auto now = [this] { return secondsBeforeThisLaunch + Time::RealNow(); };
    const double end = now() + minutes * 60;
    while (now() < end) {
        if (random.Value() < kChanceToStartABattle) StartBattle();
        // The last stretch is cut to what is left: 7 minutes give 300 s and then 120 s. A move in
        // progress is not interrupted, so a run can end a little late.
        const double stretchEnd = std::min(end, now() + kSecondsBetweenWaysHome);
        while (now() < stretchEnd)
            Move();
        // With battlesMustEnd off, the && skips the draw, so the same seed then plays differently.
        WayHome(game, battlesMustEnd && random.Value() < kChanceToFightOn).Find();
        NoteScreens();
    }
    return report;
}

/// The menu has so much to press that it would seldom get to its one button for a battle.
void Monkey::StartBattle() {
    if (foundation::MyScene::GetCurrentScene() != foundation::SceneType::MainMenu) return;
    // Being in the menu's scene is not enough, since a popup or another page may cover the button.
    WayHome(game).Find();
    finger.Tap("BattleButton");
}

void Monkey::Move() {
    // The weights are relative and add up to 109.7: Press gets about 51% of the moves and
    // QuitAndReturn about one in 550. Changing one shifts the share of the others.
    static constexpr std::pair<void (Monkey::*)(), float> kMoves[] = {{&Monkey::Press, 56},
                                                                      {&Monkey::PressTwice, 6},
                                                                      {&Monkey::PressTwoControls, 6},
                                                                      {&Monkey::PressAndGoBack, 2},
                                                                      {&Monkey::TapBlindly, 9},
                                                                      {&Monkey::Hold, 1},
                                                                      {&Monkey::Drag, 6},
                                                                      {&Monkey::Swipe, 4},
                                                                      {&Monkey::Pinch, 1},
                                                                      {&Monkey::Type, 1},
                                                                      {&Monkey::GoBack, 2},
                                                                      {&Monkey::Watch, 3},
                                                                      {&Monkey::FightWell, 3},
                                                                      {&Monkey::ChangeNetworkSpeed, 0.5f},
                                                                      {&Monkey::FollowTutorial, 8},
                                                                      {&Monkey::PauseAndResume, 1},
                                                                      {&Monkey::QuitAndReturn, 0.2f}};
    std::vector<float> weights;
    for (const auto& move : kMoves)
        weights.push_back(move.second);

    (this->*kMoves[DrawByWeight(random, weights)].first)();
    // The rest lets the game react before the screens are noted and the texts checked. A move that
    // found nothing to do, such as FollowTutorial without a prompt, still counts.
    game.Wait(random.Range(0.0f, kLongestRest));
    NoteScreens();
    RequireFilledTexts();
    ++report.moves;
}

void Monkey::NoteScreens() {
    report.screens.insert(Scenes::ActiveName());
    const Ref<NavigationManager> navigation = NavigationManager::Instance();
    // A scene may have no navigation; then just its name is noted.
    if (!navigation) return;
    if (navigation->CurrentMenu()) report.screens.insert(EnumName(navigation->CurrentMenu()->Name()));
    for (const Ref<app::UIPopup>& popup : navigation->PopupList())
        report.screens.insert(EnumName(popup->Name()));
}

void Monkey::Note(const std::string& move) {
    Log::Info("monkey: " + move);
}

Vec2 Monkey::AnyPoint() {
    // Drawn in a statement of its own, because C++ leaves the order of a call's arguments open,
    // and x and y could swap between compilers for the same seed.
    const float x = random.Value();
    return Screen::Size() * Vec2(x, random.Value());
}

Vec2 Monkey::ChooseControl() {
    const std::vector<Ref<SceneObject>> controls = Finger::Pressable();
    if (controls.empty()) return AnyPoint();
    std::vector<float> weights;
    for (const Ref<SceneObject>& control : controls) {
        const float liking = control->Name() == kGiveUpButton ? kGiveUpWeight : 1;
        // An unpressed control weighs 1, one pressed three times 0.25. The key is the description,
        // so controls with equal descriptions share a count, and the count outlives scenes and
        // restarts.
        weights.push_back(liking / float(1 + presses[control->Describe()]));
    }
    const Ref<SceneObject> chosen = controls[DrawByWeight(random, weights)];
    // Counted when chosen, whether or not the touch has any effect.
    ++presses[chosen->Describe()];
    Note("goes for " + chosen->Describe());
    return Finger::PointOn(chosen);
}

void Monkey::Press() {
    finger.Tap(ChooseControl());
}

void Monkey::PressTwice() {
    // One point serves both taps, so the second hits whatever the first has opened there.
    const Vec2 point = ChooseControl();
    Note("taps twice");
    finger.Tap(point);
    game.Step(random.Range(0, kMostFramesBetweenQuickTouches));
    finger.Tap(point);
}

void Monkey::PressTwoControls() {
    // Both points are fixed before the first tap; by the second, its control may have moved or
    // gone.
    const Vec2 first = ChooseControl();
    const Vec2 second = ChooseControl();
    finger.Tap(first);
    game.Step(random.Range(0, kMostFramesBetweenQuickTouches));
    finger.Tap(second);
}

void Monkey::PressAndGoBack() {
    Press();
    GoBack();
}

void Monkey::TapBlindly() {
    const Vec2 point = AnyPoint();
    Note(fmt::format("taps at {:.0f} {:.0f}", point.x, point.y));
    finger.Tap(point);
}

void Monkey::Hold() {
    const Vec2 point = ChooseControl();
    Note("holds");
    finger.Hold(point, random.Range(0.2f, 2.0f));
}

void Monkey::Drag() {
    // One drag in three starts on a control, the others anywhere.
    const Vec2 from = random.Range(0, 3) == 0 ? ChooseControl() : AnyPoint();
    Note("drags");
    finger.Drag(from, AnyPoint());
}

void Monkey::Swipe() {
    const Vec2 from = AnyPoint();
    Note("swipes");
    finger.Swipe(from, AnyPoint());
}

void Monkey::Pinch() {
    const Vec2 distances = AnyPoint() / 2.0f;
    Note("pinches");
    finger.Pinch(Screen::Size() / 2.0f, distances.x, distances.y);
}

void Monkey::Type() {
    Note("types");
    finger.Type(kTexts[random.Range(0, int(std::size(kTexts)))]);
}

void Monkey::GoBack() {
    Note("goes back");
    finger.Back();
}

void Monkey::Watch() {
    game.Wait(random.Range(1.0f, kLongestWatch));
}

/// Chance alone would never drag a tower onto the one tile that the first battle asks for.
void Monkey::FollowTutorial() {
    if (TutorialPlayer::Prompt().empty()) return;
    Note("answers " + TutorialPlayer::Prompt());
    TutorialPlayer(game).Answer();
}

/// Nor would it often see the later waves, or win.
void Monkey::FightWell() {
    // The scene is tested first, since the GameManager read below belongs to a battle.
    if (foundation::MyScene::GetCurrentScene() != foundation::SceneType::Game || !Finger::CanPress("Pause")) return;
    // An offer that was opened before the first wave holds the boot up, and the robot would wait for it in vain.
    if (!battle::GameManager::Instance()->IsBooted()) return;
    Note("fights well");
    const double end = Time::RealNow() + random.Range(1.0f, kLongestGoodFight);
    try {
        // Only a BattleStall is absorbed; another exception still ends the run.
        BattleRobot(game).PlayUntil([end] { return Time::RealNow() >= end; });
    } catch (const BattleStall&) {
        // The robot knows only the states that it brings about itself.
    }
}

/// A slow store or advertisement gives the finger time to be elsewhere when the answer comes.
void Monkey::ChangeNetworkSpeed() {
    // Half of the time the shortest delay, so that slow services do not last for the rest of the
    // run.
    const int frames = random.Range(0, 2) == 0 ? 1 : random.Range(1, kSlowestAnswerFrames);
    Note(fmt::format("has the services answer after {} frames", frames));
    for (const auto& pollable : game.Device().pollables) {
        // The cast picks out the pollables that have a delay to set and passes over the others.
        if (const auto service = std::dynamic_pointer_cast<sandbox::StandIn>(pollable)) service->delayFrames = frames;
    }
}

void Monkey::PauseAndResume() {
    const bool isMidTouch = random.Range(0, 2) == 0;
    // In half of the cases a finger stays down across the pause and is lifted only after the game
    // has resumed.
    if (isMidTouch) finger.Down(ChooseControl());
    Note("pauses and resumes");
    platform::HeadlessWindow& window = platform::HeadlessWindow::Of(game.Device());
    window.Inject({.type = InputType::FocusLost});
    // At least one frame has to pass, or the loss and the return of focus would arrive together.
    game.Wait(random.Range(Harness::kFrameSeconds, 2.0f));
    window.Inject({.type = InputType::FocusGained});
    game.Step();
    if (isMidTouch) finger.Up();
}

void Monkey::QuitAndReturn() {
    const int minutes = kMinutesAway[random.Range(0, int(std::size(kMinutesAway)))];
    Note(fmt::format("quits for {} minutes", minutes));
    // Has to come before Restart, which begins a new launch; afterwards the time of the old one
    // could no longer be read.
    secondsBeforeThisLaunch += Time::RealNow();
    game.Restart(TimeSpan::FromMinutes(minutes));
    foundation::MyScene::LoadInit();
}

} // namespace support
