#pragma once

#include <string>

namespace support {

/// The stores that the game can sell through.
inline const std::string kStoreNames[] = {"Sandbox", "Bazaar", "Myket", "Xsolla", "RuStore"};

/// Has this run's build and player sell and buy through that store.
void SellThrough(const std::string& store);

} // namespace support
