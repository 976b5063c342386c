#include "foundation/download/DownloadHandler.h"

#include "engine/core/Strings.h"
#include "engine/core/Worker.h"
#include "engine/net/HttpTask.h"
#include "foundation/download/DownloadNames.h"
#include "platform/Files.h"
#include "platform/Platform.h"

namespace foundation {
namespace {

using platform::HttpResponse;

constexpr int kOk = 200;
constexpr int kPartialContent = 206;
constexpr float kRequestTimeoutSeconds = 120;

std::optional<int64_t> AnnouncedLength(const HttpResponse& head) {
    const auto length = ParseInteger(head.Header("Content-Length").value_or(""));
    return head.Succeeded() && length >= 0 ? length : std::nullopt;
}

} // namespace

Task<> DownloadHandler::StarProcess(std::string url, std::string fileName, StartCallback onStart) {
    const int run = ++latestRun;
    const Finally stopUnlessComplete([this, run] {
        if (run == latestRun && !IsComplete()) state = EDownloadState::Stop;
    });
    try {
        while (co_await RunPass(url, fileName, onStart, run)) {
            if (run != latestRun || IsComplete() || !IsAutoReconnect) break;
        }
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("[Download] {} failed: {}", fileName, error.what()));
    }
}

void DownloadHandler::StopDownload() {
    IsAutoReconnect = false;
    state = EDownloadState::Stop;
}

void DownloadHandler::Reset() {
    ++latestRun;
    _currentPos = finalPos = _downloadBytes = 0;
    state = EDownloadState::None;
}

Task<bool> DownloadHandler::RunPass(std::string url, std::string fileName, StartCallback onStart, int run) {
    StartDate = Time::DeviceUtcNow();
    state = EDownloadState::GetInfo;

    std::optional<std::string> localName;
    std::optional<int64_t> length;
    if (IsPlainFileName(fileName)) {
        const HttpResponse head = co_await SendHttp(
            {.method = platform::HttpMethod::Head, .url = url, .timeoutSeconds = kRequestTimeoutSeconds});
        length = AnnouncedLength(head);
        if (!IsCurrent(run) || !length) co_return false;
        localName = LocalFileName(fileName, head);
    }
    state = localName ? EDownloadState::Downloading : EDownloadState::Stop;
    if (onStart) onStart(localName.has_value());
    if (!localName || !IsCurrent(run)) co_return false;

    finalPos = *length;
    _downloadBytes = 0;
    co_await DownloadProcess(url, kFolder + *localName, run);
    co_return true;
}

Task<> DownloadHandler::DownloadProcess(std::string url, std::string path, int run) {
    // Asked of the worker, and so after any block that a stopped run is still writing.
    const auto present = co_await ComputeOnWorker([files = Device().files, path] { return files->SizeOf(path); });
    const bool resumes = present && *present <= finalPos;
    if (!resumes && IsCurrent(run)) co_await Write(path, {}, true);
    if (!IsCurrent(run)) co_return;
    _currentPos = resumes ? *present : 0;

    while (_currentPos < finalPos) {
        HttpResponse answer = co_await SendHttp({.url = url,
                                                 .headers = {{"Content-Type", "application/octet-stream"}},
                                                 .rangeStart = _currentPos,
                                                 .rangeEnd = std::min(_currentPos + bufferSize, finalPos) - 1,
                                                 .timeoutSeconds = kRequestTimeoutSeconds});
        const int64_t size = std::ssize(answer.body);
        const bool isWholeFile = answer.Succeeded() && answer.status == kOk && size == finalPos;
        if (!IsCurrent(run) || !(isWholeFile || Continues(answer))) co_return;

        _downloadBytes += size;
        co_await Write(path, std::move(answer.body), isWholeFile);
        if (!IsCurrent(run)) co_return;
        _currentPos = isWholeFile ? size : _currentPos + size;
    }
    state = EDownloadState::Complete;
}

Task<> DownloadHandler::Write(std::string path, std::string bytes, bool fromStart) {
    co_await RunOnWorker([files = Device().files, path, bytes = std::move(bytes), fromStart] {
        fromStart ? files->Replace(path, bytes) : files->Append(path, bytes);
    });
}

/// Only the very bytes that come next, of a file of the announced length, may be appended.
bool DownloadHandler::Continues(const HttpResponse& answer) const {
    const int64_t end = _currentPos + std::ssize(answer.body);
    if (!answer.Succeeded() || answer.status != kPartialContent || end == _currentPos || end > finalPos) return false;
    const std::string range = answer.Header("Content-Range").value_or("");
    const std::string span = fmt::format("bytes {}-{}/", _currentPos, end - 1);
    return range == span + std::to_string(finalPos) || range == span + "*";
}

} // namespace foundation
