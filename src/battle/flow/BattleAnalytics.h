#pragma once

#include "analytics/AnalyticData.h"
#include "foundation/Prelude.h"

/// The reports of a battle as a whole.
namespace battle::BattleAnalytics {

/// -1 in the tutorial.
int ChapterNumber();
std::string ChapterText();
/// "7", or "Epic_7" in a mode other than the normal one.
std::string ChapterTextWithMode();
std::string ModeName();
/// Sends the recorder "<name>_Ch<chapter><suffix>", and then `name` with the data.
void Record(const std::string& name, const analytics::AnalyticData& data, const std::string& suffix = {});

void LogChapterStart();
void LogActiveDeck();
std::string ActiveDeckJson();
void LogSplashEnd();
void LogVictoryAnalytics();
void LogLoss();
/// Marks the recording of a player who lost one of the chapters that are being watched.
void ReportEarlyLoss();
void LogMainHallDestruction();
void LogChapterAbort();

} // namespace battle::BattleAnalytics
