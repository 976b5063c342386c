#pragma once

#include <string>

namespace battle {

/// Sends the event only while the battle's first card offer is open, and never in the tutorial.
void LogFirstOfferEvent(const std::string& eventName);

} // namespace battle
