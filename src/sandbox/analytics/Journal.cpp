/*
 * Appends analytics calls to one file, a JSON object to a line, and parses them back in the order
 * written. The path is a constant, so services given the same files share one journal and are told
 * apart by the "service" value.
 */
#include "sandbox/analytics/Journal.h"

#include "engine/core/Strings.h"
#include "engine/core/Time.h"
#include "platform/Files.h"

namespace sandbox {
namespace {

using engine::Json;

// 4 * 1,048,576 = 4,194,304 bytes. A journal of exactly this size is not yet rotated.
constexpr int64_t kLongJournalBytes = 4 << 20;

} // namespace

Journal::Journal(std::shared_ptr<platform::Files> files, std::string service)
    : files(std::move(files)), service(std::move(service)) {}

std::vector<Json> Journal::Read(const platform::Files& files) {
    const std::string text = files.Read(kFile).value_or("");
    std::vector<Json> lines;
    for (const auto line : engine::Split(text, "\n"))
        lines.push_back(Json::Parse(line));
    return lines;
}

void Journal::RotateIfLong(platform::Files& files) {
    // A journal without a size counts as 0 bytes and is left alone.
    if (files.SizeOf(kFile).value_or(0) > kLongJournalBytes) files.Rename(kFile, std::string(kFile) + ".old");
}

void Journal::Write(const std::string& call, const std::string& name, const platform::EventParameters& parameters) {
    if (failing) throw std::runtime_error("the sandbox's " + service + " service is set to fail");
    Json line;
    line.Set("time", engine::Time::DeviceUtcNow().ToString());
    line.Set("service", service);
    line.Set("call", call);
    line.Set("name", name);
    // Set returns the stored object, so the values added below land inside the line.
    Json& values = line.Set("parameters", Json::MakeObject());
    for (const auto& [key, value] : parameters) {
        values.Set(key, std::visit([](const auto& held) { return Json(held); }, value));
    }
    files->Append(kFile, line.Dump() + "\n");
}

} // namespace sandbox
