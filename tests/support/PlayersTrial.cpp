/*
 * Sends three players, or nobody, through random visits to one phone and compares the game with a
 * model kept in the trial's own fields. A visit restarts the game, sets up the device and the
 * cloud, waits for the menu, and then checks, plays and records. What one visit records in `left`,
 * `gemsLeft`, `inCloud`, `bought` and `settledWith` is what a later arrival is measured against,
 * so the steps must keep their order. The trial draws its choices from one seeded generator. On
 * Android a visit may have a second part, after the connection has come.
 */
#include "support/PlayersTrial.h"

#include "data/CurrentSave.h"
#include "data/design/rewards/SeasonPassCalendar.h"
#include "data/enums/ESaveJsonKey.h"
#include "foundation/time/TrustedClock.h"
#include "online/cloudsave/CloudAccount.h"
#include "online/cloudsave/CloudSaveService.h"
#include "online/cloudsave/CloudVariables.h"
#include "platform/DeviceInfo.h"
#include "platform/Files.h"
#include "platform/Preferences.h"
#include "sandbox/online/DeviceDate.h"
#include "sandbox/online/FolderCloud.h"
#include "sandbox/online/FolderCloudValues.h"
#include "support/Boot.h"
#include "support/Harness.h"
#include "support/Require.h"

namespace support {

using namespace engine;
using namespace data;
using foundation::SceneType;

namespace {

constexpr const char* kFirstPlayer = "ann";
constexpr const char* kSecondPlayer = "ben";
constexpr const char* kThirdPlayer = "cleo";
constexpr const char* kNobody = "";
// Drawn anew for each kind of fault. Reads, commits and the date are all well in about a third of
// the faulty visits: 0.7 * 0.7 * 0.7 = 0.343.
constexpr float kChanceOfAFault = 0.3f;
constexpr double kStartSeconds = 200;
/// The cloud's own loop then runs once, with whatever an earlier start has left behind.
constexpr double kLongVisitSeconds = 65;
constexpr double kShortVisitSeconds = 3;
constexpr int kMostGems = 500;

// Goes past the store and writes what a purchase leaves behind: the same order in the account and
// in the profile, and the gems in the account's total, which CheckArrival and CheckCloud compare
// with `bought`.
void Buy(int gems, Rng& random) {
    const std::string order = std::to_string(random.NextDouble());
    CurrentAccount().purchases.push_back({order, "gem_pack_1", true, {{CurrencyType::Gem, gems}}});
    CurrentProfile().purchases.push_back(order);
    CurrentAccount().iapGem += gems;
    Hub().SaveAccount(true);
}

/// The next start then has much to pay out.
void LeaveSeasonUnfinished() {
    SeasonPassProfileState& season = CurrentProfile().seasonPassState;
    // 31 days is the length of the longest calendar month.
    season.seasonKey = SeasonPassCalendar::GetPeriod(Time::DeviceUtcNow() - TimeSpan::FromDays(31)).Key;
    season.totalScore = 4000;
    season.epicPassOwned = true;
}

} // namespace

// The seed also picks the platform: 4 plays on iOS, 7 on Android.
PlayersTrial::PlayersTrial(Harness& game, uint64_t seed)
    : game(game), finger(game), random(seed), isIos(seed % 2 == 0) {}

// The two guests first get a cloud save without faults, each on a phone of their own, so that the
// shared phone later meets saves that differ from its own. The last three visits have no faults
// either, so each player's cloud can be read and checked once more at the end.
void PlayersTrial::Play(int visits) {
    for (const char* guest : {kSecondPlayer, kThirdPlayer}) {
        TakeNewPhone(guest);
        Visit(guest, /*hasFaults=*/false);
    }
    TakeNewPhone(kFirstPlayer);
    mayBuy = true;
    Visit(kFirstPlayer, /*hasFaults=*/true);
    for (int visit = 0; visit < visits; ++visit) {
        const char* players[] = {kFirstPlayer, kSecondPlayer, kThirdPlayer, kNobody};
        // The upper end of Range is excluded, so 0 to 3 fits the four entries.
        Visit(players[random.Range(0, 4)], /*hasFaults=*/true);
    }
    Visit(kFirstPlayer, /*hasFaults=*/false);
    Visit(kSecondPlayer, /*hasFaults=*/false);
    Visit(kThirdPlayer, /*hasFaults=*/false);
}

// Forgets what belongs to the phone, in the game and in the model. `inCloud` and `bought` stay,
// because they belong to the player and not to the device.
void PlayersTrial::TakeNewPhone(const std::string& firstPlayer) {
    game.Restart();
    for (const std::string& name : game.Device().files->List(""))
        if (name.starts_with("User")) game.Device().files->Delete(name);
    game.Device().preferences->DeleteAll();
    // The new player can pay for his first visit: PlayOn asks for at most 499 gems, and he starts
    // with 500.
    InstallPlayer(game, {.lastUnlockedChapter = 3, .edit = [] { CurrentProfile().earnedGem = kMostGems; }});
    experience = 0;
    // The fresh save counts as this player's from the start, so CheckCloud lets it meet his cloud
    // without a question.
    settledWith = firstPlayer;
    left.clear();
    gemsLeft.clear();
}

void PlayersTrial::Visit(const std::string& visitor, bool hasFaults) {
    game.Restart(TimeSpan::FromMinutes(random.Range(1, 600)));
    // A player who is cut off goes through the start as nobody, and his name comes into play only
    // with Reconnect.
    const bool isCutOff = hasFaults && !isIos && random.Value() < kChanceOfAFault;
    player = isCutOff ? kNobody : visitor;
    SetUpWorld(hasFaults);
    Start();
    Stay();
    // Failed commits alone need no second part, since PlayOn mends them itself.
    if (isIos || !(isCutOff || readsFail)) return;
    player = visitor;
    Reconnect();
    Stay();
}

// Runs once the game is in the menu. CheckCloud may hand the device's save over to the player, so
// it has to come before `left` is written under `settledWith`. If ann's save stands at 100 and ben
// earns 200 while his cloud cannot be read, the 300 are still recorded as hers.
void PlayersTrial::Stay() {
    CheckArrival();
    const int64_t spentBefore = CurrentProfile().spentGem;
    PlayOn();
    if (!player.empty() && !readsFail) CheckCloud();
    left[settledWith] = experience;
    const std::string payer = CurrentAccount().gameCenterId.value_or("");
    // With another's account in force the balance is not that of the save's owner, so only the
    // spending is taken off: if he left 400 and the guest spends 150, he must find at least 250.
    if (payer.empty() || payer == settledWith)
        gemsLeft[settledWith] = Hub().GetCurrencyBalance(CurrencyType::Gem);
    else // A guest costs him at most what she spends.
        gemsLeft[settledWith] -= CurrentProfile().spentGem - spentBefore;
}

// Must run before Start, because the start-up already talks to the cloud and the date. Nobody
// being signed in is played as a cloud that fails.
void PlayersTrial::SetUpWorld(bool hasFaults) {
    const auto breaks = [&] { return hasFaults && random.Value() < kChanceOfAFault; };
    game.Device().device->system = isIos ? platform::OperatingSystem::Ios : platform::OperatingSystem::Android;
    auto& games = sandbox::As<sandbox::FolderCloud>(game.Device().playServices);
    auto& values = sandbox::As<sandbox::FolderCloudValues>(game.Device().cloudValues);
    games.Folder().player = player;
    games.failing = values.failing = player.empty();
    games.delayFrames = values.delayFrames = random.Range(1, 30);
    // Kept in the trial as well, because the checks excuse a player whose cloud could not be read.
    games.readsFail = values.loadsFail = readsFail = breaks();
    games.commitsFail = breaks();
    sandbox::As<sandbox::DeviceDate>(game.Device().date).failing = breaks();
    Log::Info(fmt::format("players trial: '{}' starts on {}; the cloud {}{}", player, isIos ? "iOS" : "Android",
                          readsFail ? "cannot be read" : "can be read", games.commitsFail ? ", not written" : ""));
}

void PlayersTrial::Start() {
    hasAnswered = false;
    // Taken before the game loads, since an answer during the start may replace `experience`.
    // CheckCloud needs the value that the device's save had before.
    experienceAtStart = experience;
    MyScene::LoadInit();
    Require(game.WaitUntil([this] { return HasArrived(); }, kStartSeconds), "the start-up did not end");
}

// Polled while waiting, and it answers questions on the way, for otherwise an open popup would
// hold up the arrival until the time runs out.
bool PlayersTrial::HasArrived() {
    AnswerQuestions();
    // His answer is being stored, and the game then starts anew.
    if (Finger::Find("RecoveryProfilePopup")) return false;
    return !Scenes::IsLoading() && MyScene::GetCurrentScene() == SceneType::MainMenu;
}

void PlayersTrial::Reconnect() {
    Log::Info(fmt::format("players trial: '{}' gets a connection", player));
    // The first Stay has added points since the start, so the comparison in CheckCloud needs a new
    // base. `hasAnswered` is not reset: one question is allowed in the whole visit.
    experienceAtStart = experience;
    readsFail = false;
    auto& games = sandbox::As<sandbox::FolderCloud>(game.Device().playServices);
    games.Folder().player = player;
    games.failing = games.readsFail = player.empty();
    sandbox::As<sandbox::DeviceDate>(game.Device().date).failing = false;
    const auto isOnline = [] { return TrustedClock::IsOnline().Value(); };
    Require(game.WaitUntil(isOnline, kStartSeconds), "the game stays offline");
    // Being online is not enough: the cloud's loop needs time to run, and a question may restart
    // the game. The 65 seconds fit into the limit of 200.
    const double caughtUp = Time::RealNow() + kLongVisitSeconds;
    const auto isSettled = [&] { return HasArrived() && Time::RealNow() > caughtUp; };
    Require(game.WaitUntil(isSettled, kStartSeconds), "the game does not go on after the late sign-in");
}

void PlayersTrial::AnswerQuestions() {
    if (Finger::CanPress("choice/cancel")) finger.Tap("choice/cancel"); // It plays offline.
    if (Finger::CanPress("RecoveryProfilePopup/sure/confirm")) finger.Tap("RecoveryProfilePopup/sure/confirm");
    if (!Finger::CanPress("RecoveryProfilePopup/cloud/keep")) return;
    // The exchange sets the flag and returns its old value, so a second question fails here.
    Require(!std::exchange(hasAnswered, true), "the player is asked again which save to keep");
    const bool keepsCloud = random.Range(0, 2) == 0;
    Log::Info(fmt::format("players trial: keeps the {}", keepsCloud ? "cloud's save" : "device's save"));
    // The model changes over before the tap, while the cloud still holds what the player was asked
    // about.
    if (keepsCloud) experience = OwnExperience();
    finger.Tap(keepsCloud ? "RecoveryProfilePopup/cloud/keep" : "RecoveryProfilePopup/device/keep");
}

// First the device's save must be the one that the model expects, then it must suit whoever is
// signed in. A player may find less than he left only if his cloud was out of reach or he was
// asked.
void PlayersTrial::CheckArrival() {
    const int64_t found = online::CloudSaveService::TotalExperience(CurrentProfile());
    Require(found == experience, fmt::format("the game goes on with {} experience in place of {}", found, experience));
    const bool hasHisOwn = player.empty() || readsFail || hasAnswered || found >= left[player];
    Require(hasHisOwn, fmt::format("'{}' left {} experience, and comes back to {}", player, left[player], found));
    CheckGemsLeft();
    // The first who signs in takes over what was bought without a name.
    if (!player.empty()) bought[player] += std::exchange(bought[kNobody], 0);
    const std::string owner = CurrentAccount().gameCenterId.value_or("");
    Require(player.empty() || owner == player, fmt::format("'{}' has the account of '{}'", player, owner));
    // Compared by the account's owner and not by the player, because with nobody signed in the
    // account of an earlier visitor may still be there.
    const int64_t gems = CurrentAccount().iapGem;
    Require(gems == bought[owner], fmt::format("'{}' has bought {} gems, and has {}", owner, bought[owner], gems));
    for (const CurrencyType currency : EnumValues<CurrencyType>())
        Require(Hub().GetCurrencyBalance(currency) >= 0, fmt::format("the balance of {} is negative", currency));
}

void PlayersTrial::CheckGemsLeft() {
    if (player.empty() || settledWith == player || readsFail || hasAnswered) return;
    const int64_t found = Hub().GetCurrencyBalance(CurrencyType::Gem);
    const int64_t expected = gemsLeft[player];
    // More is allowed, as a start may pay out rewards such as those of an unfinished season.
    Require(found >= expected, fmt::format("'{}' left {} gems, and comes back to {}", player, expected, found));
}

void PlayersTrial::PlayOn() {
    // The connection is back.
    sandbox::As<sandbox::FolderCloud>(game.Device().playServices).commitsFail = false;
    // 0, 100 or 200 points, added to the game and to the model alike.
    const int points = random.Range(0, 3) * 100;
    CurrentProgression().playerLevel.totalExperience += points;
    experience += points;
    if (mayBuy && random.Range(0, 2) == 0) {
        const int gems = random.Range(1, kMostGems);
        // Booked on the account in force, which need not be the player's while his cloud cannot be
        // read.
        bought[CurrentAccount().gameCenterId.value_or("")] += gems;
        Buy(gems, random);
    }
    // The price may exceed the balance. Stay goes by how much `spentGem` rose and not by this
    // price.
    const int price = random.Range(0, kMostGems);
    Hub().SpendGem(price, {}, {}, SinkSourceReason::CheatConsole);
    if (random.Range(0, 3) == 0) LeaveSeasonUnfinished();
    Hub().SaveProfile(true);
    game.Wait(random.Range(0, 3) == 0 ? kLongVisitSeconds : kShortVisitSeconds);
}

void PlayersTrial::CheckCloud() {
    const int64_t found = ExperienceInCloud();
    Require(found == experience, fmt::format("the cloud holds {} experience in place of {}", found, experience));
    // Another's save may replace his unasked only if his cloud was empty or nothing differs. With
    // 300 in his cloud, 200 left here and 300 on the device no question is needed; with 500 on the
    // device he must have answered.
    const bool isHisOwn = settledWith == player || !inCloud.contains(player) ||
                          std::max(inCloud[player], left[player]) == experienceAtStart;
    Require(isHisOwn || hasAnswered, fmt::format("the save of '{}' was written over unasked", player));
    inCloud[player] = found;
    settledWith = player;
    const auto account = online::CloudAccount::Parse(InCloud(ESaveJsonKey::UserAccount));
    Require(account && account->iapGem == bought[player], fmt::format("the cloud lacks what '{}' bought", player));
}

// The Android cloud keeps each document under its enum name, while on iOS it is read back through
// the cloud variables. A missing document gives an empty text.
std::string PlayersTrial::InCloud(ESaveJsonKey document) {
    if (!isIos) {
        auto& games = sandbox::As<sandbox::FolderCloud>(game.Device().playServices);
        return games.Folder().Read(EnumName(document)).value_or("");
    }
    auto& values = sandbox::As<sandbox::FolderCloudValues>(game.Device().cloudValues);
    return online::CloudVariables::Read(values, document).value_or("");
}

int64_t PlayersTrial::ExperienceInCloud() {
    const std::string profile = InCloud(ESaveJsonKey::UserProfile);
    return profile.empty() ? 0 : online::CloudSaveService::TotalExperience(FromJsonText<UserProfile>(profile));
}

int64_t PlayersTrial::OwnExperience() {
    // A cloud at 200 and 300 left on this phone give 300.
    return std::max(ExperienceInCloud(), left[player]);
}

} // namespace support
