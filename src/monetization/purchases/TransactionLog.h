#pragma once

#include <string>

/// Remembers, between runs, the latest transactions whose goods were granted. A store reports a transaction again
/// when its consume was lost, and it must not be granted a second time.
namespace monetization::TransactionLog {

bool Contains(const std::string& transactionId);
void Record(const std::string& transactionId);

} // namespace monetization::TransactionLog
