// The currency ledger of `DataHub`. No balance is stored: it is computed from three counters for each currency.

#include <cmath>

#include "analytics/AnalyticManager.h"
#include "data/CurrentSave.h"
#include "data/quests/QuestDataCollector.h"
#include "data/save/AnalyticExtension.h"
#include "data/save/CurrencyCounters.h"
#include "data/store/ShopRedirectorData.h"
#include "foundation/logging/BetterDebug.h"
#include "foundation/math/Saturating.h"

namespace data {
namespace {

using analytics::AnalyticManager;

// The price in gems is factor times coins to the power of the exponent. An exponent below 1 makes
// each coin cheaper the more are bought at once.
constexpr double kGemsPerCoinFactor = 0.013;
constexpr double kGemsPerCoinExponent = 0.9;
constexpr const char* kSourceOperation = "Source/AddCurrency";
constexpr const char* kSinkOperation = "Sink/DecreaseCurrency";

// Null for a currency that the table does not list, so each caller has to decide what that means.
// The counters are pointers to members and do nothing without a root: `bought` applies to the
// account, `earned` and `spent` to the profile.
const CurrencyCounters* FindCounters(CurrencyType type) {
    const auto found = std::ranges::find(kCurrencyCounters, type, &CurrencyCounters::type);
    return found == std::end(kCurrencyCounters) ? nullptr : found;
}

/// The analytics record of one credit or debit.
struct SinkSourceDto {
    CurrencyType currencyType;
    int amount;
    SinkSourceReason reason;
    // The balance after the change. Ignored changes leave it at 0, and their report does not print
    // it.
    int64_t currentBalance = 0;
};

std::string DescribeChange(std::string_view operation, std::string_view outcome, const SinkSourceDto& change) {
    return fmt::format("{} {} {} currencyType={}, amount={}, reason={}", DataHub::StackDebugPrefix, operation, outcome,
                       change.currencyType, change.amount, change.reason);
}

// Used for amounts below 1, which change no counter. The frame number helps to tell repeated calls
// within one frame from separate ones.
void ReportIgnored(std::string_view operation, const SinkSourceDto& change) {
    const std::string text = fmt::format("{}, frame={}", DescribeChange(operation, "ignored", change), Time::Frame());
    BetterDebug::LogWarning(text);
    AnalyticManager::LogCrash(text);
}

std::string BreadcrumbOf(std::string_view operation, const SinkSourceDto& change) {
    return fmt::format("{}, currentBalance={}, frame={}", DescribeChange(operation, "breadcrumb", change),
                       change.currentBalance, Time::Frame());
}

// Must be called after the counters have changed, as the record carries the resulting balance.
// `LogCrash` receives a breadcrumb here, not a failure.
void SendSinkSourceAnalyticEvent(const SinkSourceDto& change, bool isSink) {
    if (isSink) {
        AnalyticExtension::SinkEvent(change.amount, change.currencyType, change.reason);
        AnalyticManager::LogCrash(BreadcrumbOf(kSinkOperation, change));
    } else {
        AnalyticManager::LogCrash(BreadcrumbOf(kSourceOperation, change));
        AnalyticExtension::SourceEvent(change.amount, change.currencyType, change.reason);
    }
    // The amount is positive for both directions; only the event type tells a credit from a debit.
    AnalyticManager::LogEvent(isSink ? analytics::EventTypes::Sink : analytics::EventTypes::Source,
                              {{"CurrencyType", EnumName(change.currencyType)},
                               {"Amount", std::to_string(change.amount)},
                               {"Reason", EnumName(change.reason)},
                               {"CurrentBalance", std::to_string(change.currentBalance)}});
}

/// Offers the missing coins for gems.
void OpenShopRedirector(int64_t missingCoins, ShopRedirectorData redirector) {
    redirector.RewardType = RewardType::Coin;
    redirector.TargetSectionType = SectionType::Gem;
    // The balance is 64 bits wide and the offer is an int. Clamping comes before pricing, so the
    // gem price belongs to the amount that is really offered.
    redirector.MissingAmount = ClampToInt(missingCoins);
    redirector.GemCostAmount = DataHub::GetGemCostForCoinPurchase(redirector.MissingAmount);
    // Nothing is charged here. The listeners receive the offer together with the caller's
    // callbacks.
    DataHub::OnCoinsMissing(redirector);
}

} // namespace

// With 50 bought, 120 earned and 30 spent the balance is 170 - 30 = 140. It can be negative,
// because `DecreaseCurrency` does not check it, and it is 0 for a currency without counters.
int64_t DataHub::GetCurrencyBalance(CurrencyType type) const {
    const CurrencyCounters* counters = FindCounters(type);
    if (!counters) return 0;
    const int64_t income = Summable((*userAccount).*counters->bought) + Summable((*userProfile).*counters->earned);
    return income - Summable((*userProfile).*counters->spent);
}

std::vector<std::pair<CurrencyType, int64_t>> DataHub::GetAllItemsBalances() const {
    std::vector<std::pair<CurrencyType, int64_t>> balances;
    // Currencies with a balance of 0 are listed too.
    for (const CurrencyType type :
         {CurrencyType::GoldenKey, CurrencyType::SilverKey, CurrencyType::ReviveCoin, CurrencyType::LegendaryToken}) {
        balances.emplace_back(type, GetCurrencyBalance(type));
    }
    return balances;
}

void DataHub::AddCurrency(int amount, CurrencyType currencyType, bool isIAP, SinkSourceReason reason) {
    if (amount < 1) return ReportIgnored(kSourceOperation, {currencyType, amount, reason});

    // A currency without counters is not counted, but the event, the quest report and the
    // analytics below still happen.
    if (const CurrencyCounters* counters = FindCounters(currencyType)) {
        int64_t& counter = isIAP ? (*userAccount).*counters->bought : (*userProfile).*counters->earned;
        counter = Summable(counter) + amount;
    }
    // Comes before the event, so a purchase has been handed to the save before listeners react to
    // it. If the save throws, the credit stays in memory and the steps below are skipped.
    if (isIAP) SaveCurrencyState();
    OnCurrencyBalanceChanged(currencyType);
    QuestDataCollector::Report(QuestDataType::Currency, EnumName(currencyType), amount, true);
    SendSinkSourceAnalyticEvent({currencyType, amount, reason, GetCurrencyBalance(currencyType)}, false);
}

// The order matters: first the counter, so listeners and analytics see the new balance, then the
// quests, then one save that holds both. The balance is not checked, so callers such as
// `SpendCoin` compare it first.
void DataHub::DecreaseCurrency(int value, CurrencyType currencyType, SinkSourceReason reason) {
    if (value < 1) return ReportIgnored(kSinkOperation, {currencyType, value, reason});
    const CurrencyCounters* counters = FindCounters(currencyType);
    // Unlike a credit, a debit of a currency without counters ends here, with no event and no
    // report.
    if (!counters) return;

    int64_t& spent = (*userProfile).*counters->spent;
    spent = Summable(spent) + value;
    OnCurrencyBalanceChanged(currencyType);
    // The save that follows holds the quests' counters too.
    ChangeTogether(
        [&] { QuestDataCollector::Report(QuestDataType::SpentCurrency, EnumName(currencyType), value, true); });
    // The player has paid by now, so a failed save must not keep the caller from delivering.
    RunGuarded(this, [this] { SaveCurrencyState(); });
    SendSinkSourceAnalyticEvent({currencyType, value, reason, GetCurrencyBalance(currencyType)}, true);
}

// Lowers `spent` and leaves `earned` alone, so a refund does not look like income. Quests and
// analytics are not told, and an amount below 1 is passed over without a report.
void DataHub::UndoDebit(int amount, CurrencyType currencyType) {
    const CurrencyCounters* counters = FindCounters(currencyType);
    if (!counters || amount < 1) return;
    int64_t& spent = (*userProfile).*counters->spent;
    spent = Summable(spent) - amount;
    OnCurrencyBalanceChanged(currencyType);
}

void DataHub::SpendCoin(int amount, Callback onComplete, Callback onGoToShop, SinkSourceReason reason,
                        bool showShopRedirector) {
    // For a price of 100 and a balance of 70 this is 30. At exactly 100 it is 0, and the payment
    // goes ahead.
    const int64_t missingCoins = amount - GetCurrencyBalance(CurrencyType::Coin);
    if (missingCoins > 0) {
        // The caller hears nothing in this case: neither callback is called.
        if (!showShopRedirector) return;
        return OpenShopRedirector(missingCoins, {.OnPurchaseSuccess = onComplete, .OnGoToShop = onGoToShop});
    }
    // A price of 0 is reported as ignored by this call, and `onComplete` still runs.
    DecreaseCurrency(amount, CurrencyType::Coin, reason);
    if (onComplete) onComplete();
}

void DataHub::SpendCoinAfterCommit(int amount, std::function<bool()> tryCommit, Callback onPaymentFinished,
                                   Callback onGoToShop, SinkSourceReason reason, bool showShopRedirector) {
    const int64_t missingCoins = amount - GetCurrencyBalance(CurrencyType::Coin);
    if (missingCoins > 0) {
        if (!showShopRedirector) return;
        // The callbacks travel with the offer and have not been called yet, `tryCommit` included.
        return OpenShopRedirector(
            missingCoins, {.OnGoToShop = onGoToShop, .OnPaymentFinished = onPaymentFinished, .OnTryCommit = tryCommit});
    }
    // Asked only once the coins suffice and before they are taken, so a refusal costs nothing. An
    // empty `tryCommit` counts as a refusal.
    if (!tryCommit || !tryCommit()) return;
    DecreaseCurrency(amount, CurrencyType::Coin, reason);
    if (onPaymentFinished) onPaymentFinished();
}

void DataHub::SpendGem(int amount, Callback onComplete, Callback onGoToShop, SinkSourceReason reason) {
    // Gems have no redirector, so a shortage goes straight to the shop callback, and no purchase
    // is left waiting.
    if (GetCurrencyBalance(CurrencyType::Gem) < amount) {
        if (onGoToShop) onGoToShop();
        return;
    }
    DecreaseCurrency(amount, CurrencyType::Gem, reason);
    if (onComplete) onComplete();
}

// The resulting balance need not equal `value`, as the other two counters still apply: 500 with
// 200 spent and none bought gives 300.
void DataHub::OverrideCurrency(int value, CurrencyType currencyType) {
    const CurrencyCounters* counters = FindCounters(currencyType);
    if (!counters) return;
    (*userProfile).*counters->earned = value;
    SaveProfile();
    OnCurrencyBalanceChanged(currencyType);
}

// 100 coins give 0.82, so 1 gem; 1000 give 6.52, so 7; 10000 give 51.75, so 52. Rounding up means
// that no positive number of coins is free.
int DataHub::GetGemCostForCoinPurchase(int coinCost) {
    return CeilToInt(kGemsPerCoinFactor * std::pow(static_cast<double>(coinCost), kGemsPerCoinExponent));
}

} // namespace data
