#pragma once

#include "support/readers/Readers.h"

namespace support {

/// Sound documents to mutate. It plays a player with chests and purchases into a battle, until the run is saved.
Documents RecordSampleDocuments(Harness& game);

} // namespace support
