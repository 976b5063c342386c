#include "foundation/download/DefaultContentDownloader.h"

#include "foundation/device/NetworkUtils.h"
#include "platform/Platform.h"
#include "platform/Preferences.h"

#include <algorithm>

namespace foundation {
namespace {

constexpr int64_t kBlockSize = 256 * 1024;
constexpr int kFinished = 1;
constexpr int kRemoved = 0;
constexpr int kNeverFinished = -1;

} // namespace

DefaultContentDownloader::DefaultContentDownloader(int parallelDownloadCount, std::vector<std::string> downloadList)
    : parallelDownloadCount(parallelDownloadCount), downloadList(std::move(downloadList)) {}

DefaultContentDownloader::~DefaultContentDownloader() {
    EndLife();
}

void DefaultContentDownloader::Initialization(std::string url, bool autoDownload) {
    _serverUrl = std::move(url);
    _isAutoDownload = autoDownload;
    StartPending();
}

void DefaultContentDownloader::RegisterForCallbacks(FileCallback onComplete, FileCallback onFailed) {
    if (onComplete) _onDownloadedComplete.Subscribe(this, std::move(onComplete));
    if (onFailed) _onDownloadFailed.Subscribe(this, std::move(onFailed));
}

void DefaultContentDownloader::ForceDownload(const std::string& fileName, DownloadHandler::StartCallback onStart) {
    const auto found = _downloadTable.find(fileName);
    if (found != _downloadTable.end() && !found->second->IsStop()) return;
    if (found == _downloadTable.end() && DownloadTableCount() > std::max(0, parallelDownloadCount)) EvictOldest();
    Start(StartDownload(fileName, std::move(onStart)));
}

void DefaultContentDownloader::RefreshContentsDownloadState() {
    if (!NetworkUtils::HasInternetConnection()) return;
    int budget = parallelDownloadCount;
    for (const std::string& fileName : std::vector(downloadList)) {
        const auto found = _downloadTable.find(fileName);
        const bool isStopped = found != _downloadTable.end() && found->second->IsStop();
        if ((isStopped || MayStartUnasked(fileName)) && budget-- > 0) Start(StartDownload(fileName));
    }
}

void DefaultContentDownloader::StopAndClearAll() {
    for (const auto& [fileName, handler] : _downloadTable)
        handler->StopDownload();
    _downloadTable.clear();
}

float DefaultContentDownloader::GetDownloadProgress(const std::string& fileName) const {
    const auto found = _downloadTable.find(fileName);
    if (found == _downloadTable.end())
        return static_cast<float>(Device().preferences->GetInt(fileName, kNeverFinished));
    const DownloadHandler& handler = *found->second;
    if (handler.FinalPos() == 0) return 0;
    return static_cast<float>(handler.CurrentPos()) / static_cast<float>(handler.FinalPos());
}

bool DefaultContentDownloader::IsContentExist(const std::string& fileName) const {
    return Device().preferences->GetInt(fileName) > kRemoved;
}

void DefaultContentDownloader::RemoveContext(const std::string& fileName) {
    Device().preferences->SetInt(fileName, kRemoved);
}

Task<> DefaultContentDownloader::StartDownload(std::string fileName, DownloadHandler::StartCallback onStart) {
    // Always a new handler: a stopped one may still be waiting for its last answer.
    const auto handler = _downloadTable[fileName] = std::make_shared<DownloadHandler>(kBlockSize);
    co_await handler->StarProcess(_serverUrl + fileName, fileName, std::move(onStart));
    if (handler->IsComplete())
        Finish(fileName);
    else
        _onDownloadFailed(fileName);
}

void DefaultContentDownloader::Finish(const std::string& fileName) {
    Device().preferences->SetInt(fileName, kFinished);
    Device().preferences->Flush();
    std::erase(downloadList, fileName);
    _downloadTable.erase(fileName);
    _onDownloadedComplete(fileName);
    StartPending();
}

void DefaultContentDownloader::StartPending() {
    if (!NetworkUtils::HasInternetConnection()) return;
    for (const std::string& fileName : std::vector(downloadList)) {
        if (MayStartUnasked(fileName)) Start(StartDownload(fileName));
    }
}

void DefaultContentDownloader::EvictOldest() {
    const auto oldest =
        std::ranges::min_element(_downloadTable, {}, [](const auto& entry) { return entry.second->StartDate; });
    oldest->second->StopDownload();
    _downloadTable.erase(oldest);
}

bool DefaultContentDownloader::MayStartUnasked(const std::string& fileName) const {
    return _isAutoDownload && !_downloadTable.contains(fileName) && DownloadTableCount() < parallelDownloadCount;
}

} // namespace foundation
