#pragma once

#include "foundation/Prelude.h"

// Everything that the game reads from outside. A reader may refuse its bytes and log why; it may not throw or hang.
namespace support {

class Harness;

ENUM(Reader, profile = 0, account = 1, run = 2, preferences = 3, remote = 4, backend = 5, cloud = 6, receipts = 7,
     token = 8)

inline constexpr const char* kPreferencesFile = "preferences.json";

/// A text for each reader.
using Documents = std::map<Reader, std::string>;

/// Puts the documents where the next launch finds them, in a new install. The two saves are signed.
void InstallDocuments(Harness& game, const Documents& documents);
/// Adds the cloud's profile, the store's receipts or the protected token, which an install need not have.
void InstallOptionalDocument(Reader reader, const std::string& text);

/// Launches the game on the documents and leaves it in a scene with nothing in it, ready to be fed.
void BootForFeeding(Harness& game, const Documents& documents);
/// Has the running game read the bytes, as it does at its start.
void Feed(Harness& game, Reader reader, std::string_view bytes);

} // namespace support
