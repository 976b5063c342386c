#pragma once

#include "analytics/AnalyticData.h"
#include "foundation/Prelude.h"

/// The reports of single waves.
namespace battle::WaveAnalytics {

void LogWaveStart(int wave);
void LogWaveComplete(int wave);
void LogWaveProgression(int wave);
void LogWaveStartAttribution(int wave);
/// Diagnostics are not sent from the tutorial.
void LogDiagnostic(const char* eventName, const analytics::AnalyticData& data = {});
void LogOnFirstWave(const char* eventName, const analytics::AnalyticData& data = {});

} // namespace battle::WaveAnalytics
