#pragma once

#include "data/enums/CurrencyType.h"

/// Reports each change of a currency to the analytics hub as a flow, under the category of its reason.
namespace monetization::AnalyticExtension {

void SourceEvent(int count, data::CurrencyType currency, data::SinkSourceReason reason);
void SinkEvent(int count, data::CurrencyType currency, data::SinkSourceReason reason);

} // namespace monetization::AnalyticExtension
