/*
 * Makes random moves against a sandbox store, then ends the faults and compares what the player
 * holds with the store's receipts. Each device is a folder, and the one that is on has its content
 * in the game's data folder; KillAndStartOn swaps them and starts the game anew. After the moves
 * the devices take turns so that late purchases can be delivered and shared, and only then is each
 * of them checked.
 */
#include "support/PurchaseTrial.h"

#include "data/AppData.h"
#include "data/CurrentSave.h"
#include "data/design/shop/ShopResources.h"
#include "data/progression/ProgressionSystem.h"
#include "data/save/ProfileCompletion.h"
#include "economy/grants/ProductGrants.h"
#include "engine/assets/Content.h"
#include "engine/core/Strings.h"
#include "engine/scene/Scenes.h"
#include "foundation/services/AppServiceLocator.h"
#include "foundation/time/TrustedClock.h"
#include "monetization/purchases/IAPManager.h"
#include "online/cloudsave/IosPlayServicesManager.h"
#include "online/cloudsave/PlayServicesManager.h"
#include "platform/Files.h"
#include "sandbox/online/FolderCloud.h"
#include "sandbox/online/FolderCloudValues.h"
#include "sandbox/store/Till.h"
#include "support/Require.h"
#include "support/StoreChoice.h"

namespace support {

using namespace engine;
using namespace data;
using sandbox::Receipt;
namespace fs = std::filesystem;

namespace {

using Outcome = sandbox::Till::Outcome;

constexpr int kLongestDelayFrames = 90;
constexpr double kLongestSilenceSeconds = 62;
constexpr float kChanceOfACloudFault = 0.2f;
constexpr const char* kPasses = "passes";
constexpr const char* kOutsideServices = "sandbox";

// Links a reward in a product's grant to the balance it ends up in. Paid and Held both name their
// entries after the currency, so that Check can match them.
const std::pair<RewardType, CurrencyType> kCounted[] = {{RewardType::Gem, CurrencyType::Gem},
                                                        {RewardType::GoldenKey, CurrencyType::GoldenKey},
                                                        {RewardType::SpinnerTicket, CurrencyType::SpinnerTicket}};

/// What the log says of the faults that the trial makes.
void ForgiveFaults(std::vector<std::string>& errors) {
    std::erase_if(errors, [](const std::string& error) {
        const char* const faults[] = {"Cannot open", "The sandbox store refused", "BazaarBilling", "[RuStore]"};
        return std::ranges::any_of(faults, [&](const char* fault) { return Contains(error, fault); });
    });
}

fs::path DataFolder(Harness& game) {
    return game.Device().files->DataFolder();
}

void CopyFolder(const fs::path& from, const fs::path& to) {
    fs::create_directories(to);
    // Emptied first, or files that `from` lacks would survive and a start would find a mix of two
    // devices.
    for (const auto& entry : fs::directory_iterator(to))
        fs::remove_all(entry);
    if (fs::exists(from)) fs::copy(from, to, fs::copy_options::recursive);
}

/// This store finishes a purchase as soon as it has told of it, so only an untold one is still to come.
bool ForgetsPurchases(const std::string& store) {
    return store == "RuStore";
}

} // namespace

// Saves a complete profile, notes what it holds, and gives each device a copy, so all begin alike.
// There must be at least one device, because the first start takes disk 0.
PurchaseTrial::PurchaseTrial(Harness& game, std::string store, uint64_t seed, int deviceCount)
    : game(game), storeName(std::move(store)), random(seed) {
    SceneObject::Create("Managers")->AddComponent<AppData>();
    CompleteProfile();
    Require(Hub().TrySaveNow(), "the first save failed");
    heldAtFirst = Held();
    for (int i = 0; i < deviceCount; ++i)
        CopyFolder(DataFolder(game), disks.emplace_back(std::make_unique<TempFolder>())->Path());
    KillAndStartOn(0);
}

void PurchaseTrial::Play(int moves) {
    for (int i = 0; i < moves; ++i) {
        Move();
        // 0 to 19 frames, so that the next move, a kill included, can fall in the middle of a
        // purchase.
        game.Step(random.Range(0, 20));
    }
    EndFaults();
    Require(openPurchases.empty(), "a purchase never ends");
    // The last device's purchases reach the first one on its second turn.
    for (size_t turn = 0; turn < 2 * disks.size(); ++turn) {
        // Three devices start in the order 0, 1, 2, 0, 1, 2.
        KillAndStartOn(turn % disks.size());
        ClaimWhatTheStoreForgot();
    }
    // A pass of its own, since a device checked during the turns could still lack what a later one
    // brings in.
    for (size_t next = 0; next < disks.size(); ++next) {
        KillAndStartOn(next);
        Check();
    }
    ForgiveFaults(game.errors);
}

void PurchaseTrial::Launch() {
    // Only there, the cloud makes up for a start without a connection.
    Content::Provide("scenes/MainMenu.xml", "<Scene/>");
    Scenes::Load("MainMenu");
    game.Step();
    foundation::TrustedClock::SetOnlineState(true);
    const Ref<SceneObject> managers = SceneObject::Create("Managers");
    managers->AddComponent<AppData>();
    managers->AddComponent<ProgressionSystem>();
    game.Await(Hub().LoadFiles());
    SellThrough(storeName);
    // The callbacks of the run before went with its store, so its purchases can no longer end
    // here.
    openPurchases.clear();
    // The network may come and go while the store starts.
    int networkChanges = areFaultsOver ? 0 : random.Range(0, 5);
    // With 3 the store starts failing, recovers and fails again before it is mended for good; with
    // 1 it is mended right after delivery starts; with 0 it never fails here.
    Till().failing = networkChanges > 0;
    TrustedClock::SetOnlineState(true);
    store = std::make_shared<monetization::IAPManager>();
    store->Initialization();
    // SignIn waits for the login to end, so with several devices the store delivers only after
    // that.
    if (disks.size() > 1) SignIn();
    store->StartDelivery();
    while (--networkChanges > 0) {
        game.Step(random.Range(0, 600));
        Till().failing = !Till().failing;
    }
    Till().failing = false;
    Require(game.WaitUntil([this] { return store->IsFetched(); }, kLongestSilenceSeconds), "the store does not start");
}

// The sandbox store goes with the iOS cloud, the other stores with the Android one.
void PurchaseTrial::SignIn() {
    if (storeName == "Sandbox") {
        cloud = std::make_shared<online::IosPlayServicesManager>(nullptr);
    } else {
        const auto android = std::make_shared<online::PlayServicesManager>(nullptr);
        android->Initialization();
        cloud = android;
    }
    const auto provider = std::make_shared<ServiceProvider>();
    provider->SetSingletonService(typeid(IPlayProfile), cloud);
    AppServiceLocator::SetSingletonProvider(provider);
    // Before the login, so that the login itself meets the faults.
    if (!areFaultsOver) BreakCloud();
    // Shared with the callback, which may outlive this call if the wait gives up.
    const auto hasEnded = std::make_shared<bool>(false);
    cloud->Login([hasEnded] { *hasEnded = true; });
    Require(game.WaitUntil([hasEnded] { return *hasEnded; }), "the sign-in never ends");
}

// Four independent draws, so the cloud has no fault in about 41 of 100 starts: 0.8 to the fourth
// power. The delay is drawn in any case.
void PurchaseTrial::BreakCloud() {
    auto& games = sandbox::As<sandbox::FolderCloud>(game.Device().playServices);
    auto& values = sandbox::As<sandbox::FolderCloudValues>(game.Device().cloudValues);
    const auto happens = [this] { return random.Value() < kChanceOfACloudFault; };
    games.failing = values.failing = happens();
    games.readsFail = values.loadsFail = happens();
    games.commitsFail = happens();
    games.stalled = values.stalled = happens();
    games.delayFrames = values.delayFrames = random.Range(1, kLongestDelayFrames);
}

/// The cloud makes up for what failed, whatever is being paid for.
void PurchaseTrial::MendCloud() {
    auto& games = sandbox::As<sandbox::FolderCloud>(game.Device().playServices);
    games.failing = games.readsFail = games.commitsFail = games.stalled = false;
    // Gives a save that the cooldown held back the time to go out.
    game.Wait(online::PlayServicesManager::CooldownSave);
}

/// What the disk holds at this moment is all that the next start there finds.
void PurchaseTrial::KillAndStartOn(size_t nextDevice) {
    const fs::path folder = DataFolder(game);
    // Its blocking folder lies in the game's data folder, so it has to go before that folder is
    // copied, or it would travel to the device's disk.
    fullDisk.reset();
    // Copied before the store, the cloud and the game are torn down, so nothing they write on the
    // way out is kept, just as in a real kill.
    CopyFolder(folder, disks[device]->Path());
    store.reset();
    cloud.reset();
    game.Restart();
    CopyFolder(disks[nextDevice]->Path(), folder);
    // The services outside know all devices.
    CopyFolder(disks[device]->Path() / kOutsideServices, folder / kOutsideServices);
    // Only after the copying, which still needs the number of the device that was on. If both are
    // the same, its disk is copied out and back, and the game merely restarts.
    device = nextDevice;
    Launch();
}

void PurchaseTrial::Move() {
    const std::vector<std::string>& products = AppData::Instance()->shopResources->allGameSku;
    // The draw gives 0 to 12: a purchase begins in 2 cases of 13, and a confirmation comes in 3.
    switch (random.Range(0, 13)) {
    case 0:
        return KillAndStartOn(size_t(random.Range(0, int(disks.size()))));
    case 1:
        return FillOrFreeDisk();
    case 2:
        Till().stalled = !Till().stalled;
        return;
    case 3:
        Till().failing = !Till().failing;
        return;
    case 4:
        Till().delayFrames = random.Range(1, kLongestDelayFrames);
        return;
    case 5:
        return Till().RepeatLastAnswer();
    case 6:
        return Till().Decide(random.Range(0, 2) == 0 ? Outcome::Cancelled : Outcome::Failed);
    case 7:
    case 8:
    case 9:
        return Till().Decide(Outcome::Confirmed);
    case 10:
        return MendCloud();
    default:
        return Buy(products[size_t(random.Range(0, int(products.size())))]);
    }
}

void PurchaseTrial::Buy(const std::string& sku) {
    // Noted before the call, so that an answer given at once finds the entry to remove. Success
    // and failure both count as an end.
    openPurchases.insert(sku);
    const auto end = [this, sku] { openPurchases.erase(sku); };
    store->Purchase(sku, [end](const PurchasedGoods&) { end(); }, end);
}

void PurchaseTrial::FillOrFreeDisk() {
    if (fullDisk) return fullDisk.reset();
    // There the purchase is finished once it has been told of, so a grant that the disk refused
    // would not be offered again.
    if (ForgetsPurchases(storeName)) return;
    // One file at a time, so that the account may be written while the profile is not, or the
    // other way round.
    const char* file = random.Range(0, 2) == 0 ? DataHub::kAccountFileName : DataHub::kProfileFileName;
    fullDisk = std::make_unique<RefusedWrites>(*game.Device().files, file);
}

void PurchaseTrial::EndFaults() {
    fullDisk.reset();
    Till().failing = Till().stalled = false;
    // From now on Launch leaves the network alone and SignIn leaves the cloud as it is.
    areFaultsOver = true;
    // Lets the answers that were stalled or delayed come in before Play looks for open purchases.
    game.Wait(kLongestSilenceSeconds);
}

// The second's wait is for what the store delivers by itself. Where it does not, the player asks
// again for each product with an unfinished receipt.
void PurchaseTrial::ClaimWhatTheStoreForgot() {
    game.Wait(1);
    if (!ForgetsPurchases(storeName)) return;
    for (const Receipt& receipt : Till().Unfinished()) {
        Buy(receipt.productId);
        game.Step(4);
    }
}

void PurchaseTrial::Check() const {
    for (const Receipt& receipt : Till().Unfinished()) {
        // A running subscription from the web is the one receipt that may stay unfinished.
        const bool isWebSubscription = storeName == "Xsolla" && receipt.expiry > 0;
        Require(isWebSubscription, fmt::format("'{}' is not consumed", receipt.productId));
    }
    const Holdings paid = Paid();
    for (const auto& [what, amount] : Held()) {
        // Equality catches lost and doubled grants alike. With 100 at first and 80 paid for, 180
        // passes, while 100 and 260 both fail.
        const int64_t received = amount - heldAtFirst.at(what);
        const int64_t expected = paid.contains(what) ? paid.at(what) : 0;
        Require(received == expected, fmt::format("paid for {} {}, received {}", expected, what, received));
    }
}

// Adds up what the receipts are worth. A season pass counts as a pass and also for the rewards in
// its grant; rewards outside `kCounted` are left out. A receipt whose product has no grant throws.
PurchaseTrial::Holdings PurchaseTrial::Paid() const {
    Holdings paid;
    for (const Receipt& receipt : Till().Receipts()) {
        if (receipt.productId.starts_with("season_pass")) ++paid[kPasses];
        const std::vector<Reward> rewards = economy::FindProductGrant(receipt.productId).value().rewards;
        for (const Reward& reward : rewards) {
            for (const auto& [type, currency] : kCounted) {
                if (reward.rewardType == type) paid[EnumName(currency)] += reward.Amount;
            }
        }
    }
    return paid;
}

// Has an entry for the passes and for each counted currency, even at zero, so Check also notices
// goods that nobody paid for.
PurchaseTrial::Holdings PurchaseTrial::Held() const {
    Holdings held{{kPasses, int64_t(CurrentProfile().paidPasses.size())}};
    for (const auto& [type, currency] : kCounted)
        held[EnumName(currency)] = Hub().GetCurrencyBalance(currency);
    return held;
}

sandbox::Till& PurchaseTrial::Till() const {
    return sandbox::Find<sandbox::Till>(game.Device());
}

} // namespace support
