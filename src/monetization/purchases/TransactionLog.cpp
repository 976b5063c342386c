#include "monetization/purchases/TransactionLog.h"

#include "engine/Application.h"
#include "engine/core/Strings.h"
#include "foundation/encoding/Digest.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

namespace monetization::TransactionLog {
namespace {

constexpr const char* kPreferenceKey = "FinishedTransactions";
constexpr size_t kKeptTransactions = 200;

// In some stores the id is also the token that consumes the purchase, so only its digest is kept.
std::string EntryOf(const std::string& transactionId) {
    return foundation::Digest::ToHex(foundation::Digest::Sha256(transactionId)) + " ";
}

std::string Entries() {
    return engine::Device().preferences->GetString(kPreferenceKey);
}

} // namespace

bool Contains(const std::string& transactionId) {
    return engine::Contains(Entries(), EntryOf(transactionId));
}

void Record(const std::string& transactionId) {
    if (transactionId.empty()) return;
    const std::string entry = EntryOf(transactionId);
    platform::Preferences& preferences = *engine::Device().preferences;
    preferences.SetString(kPreferenceKey, (entry + Entries()).substr(0, kKeptTransactions * entry.size()));
    preferences.Flush();
}

} // namespace monetization::TransactionLog
