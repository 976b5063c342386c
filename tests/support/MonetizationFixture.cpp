/*
 * Brings the analytics up in separate steps, so that a test can act between them, and reads back
 * what the services were told. BootAnalytics comes first, since StartPlayTime initializes the
 * component that it adds; StartAnalytics runs the steps in their usual order.
 */
#include "support/MonetizationFixture.h"

#include "analytics/AnalyticManager.h"
#include "analytics/providers/FirebaseAnalytic.h"
#include "data/progression/PlayTimeTrackerManager.h"

#include <fmt/format.h>

namespace monetization {

void MonetizationFixture::StartAnalytics() {
    BootAnalytics();
    StartPlayTime();
    FinishPlatformStartUp();
}

void MonetizationFixture::BootAnalytics() {
    SceneObject::Create("PlayTime")->AddComponent<PlayTimeTrackerManager>();
    Prefab("monetization/Services").Instantiate();
    analytics::AnalyticManager::Instance()->Boot();
    Step(2);
}

void MonetizationFixture::StartPlayTime() {
    PlayTimeTrackerManager::Instance()->Initialize();
}

void MonetizationFixture::FinishPlatformStartUp() {
    Await(analytics::AnalyticManager::Instance()
              ->FindAnalytic("Firebase")
              .As<analytics::FirebaseAnalytic>()
              ->OnInitDoneAsync());
}

std::vector<Json> MonetizationFixture::Journal(const std::string& call, const std::string& name) {
    // The journal is read from the device's files anew at each call, so a list fetched earlier
    // does not grow.
    std::vector<Json> lines = sandbox::Journal::Read(*Device().files);
    std::erase_if(lines, [&](const Json& line) { return line["call"] != Json(call) || line["name"] != Json(name); });
    return lines;
}

std::vector<std::string> MonetizationFixture::ReceiversOf(const std::string& eventName) {
    std::vector<std::string> services;
    // In journal order; a service that got the event twice is listed twice.
    for (const Json& line : Journal("event", eventName))
        services.push_back(line["service"].AsString());
    return services;
}

std::string MonetizationFixture::WholeLog() const {
    // Grouped by level, so the order in time between an info and an error is lost.
    return fmt::format("{}\n{}\n{}", fmt::join(infos, "\n"), fmt::join(warnings, "\n"), fmt::join(errors, "\n"));
}

} // namespace monetization
