#pragma once

#include "foundation/Prelude.h"
#include "monetization/analytics/AnalyticData.h"

/// The reports of single waves.
namespace battle::WaveAnalytics {

void LogWaveStart(int wave);
void LogWaveComplete(int wave);
void LogWaveProgression(int wave);
void LogWaveStartAttribution(int wave);
/// Diagnostics are not sent from the tutorial.
void LogDiagnostic(const char* eventName, const monetization::AnalyticData& data = {});
void LogOnFirstWave(const char* eventName, const monetization::AnalyticData& data = {});

} // namespace battle::WaveAnalytics
