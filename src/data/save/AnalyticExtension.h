#pragma once

#include "data/enums/CurrencyType.h"

/// Reports each change of a currency to the analytics hub as a flow, under the category of its reason.
namespace data::AnalyticExtension {

void SourceEvent(int count, CurrencyType currency, SinkSourceReason reason);
void SinkEvent(int count, CurrencyType currency, SinkSourceReason reason);

} // namespace data::AnalyticExtension
