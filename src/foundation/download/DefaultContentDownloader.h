#pragma once

#include "foundation/download/DownloadHandler.h"

namespace foundation {

/// Spare: fetches named files from a content server, a bounded number at a time, and marks the finished ones in the
/// preferences under their names. Failures reach only the failure callbacks.
class DefaultContentDownloader : public Object {
public:
    using FileCallback = std::function<void(const std::string&)>;

    /// `downloadList` names the files that are fetched unasked once automatic download is on.
    explicit DefaultContentDownloader(int parallelDownloadCount, std::vector<std::string> downloadList = {});
    ~DefaultContentDownloader() override;

    /// A file's address is `url` followed by its name.
    void Initialization(std::string url, bool autoDownload);
    void RegisterForCallbacks(FileCallback onComplete, FileCallback onFailed);

    /// Restarts a stopped download, or starts a new one; beyond the limit the oldest gives way.
    void ForceDownload(const std::string& fileName, DownloadHandler::StartCallback onStart = {});
    void RefreshContentsDownloadState();
    void StopAndClearAll();

    /// From 0 to 1; -1 for a file that was never finished and is not under way.
    float GetDownloadProgress(const std::string& fileName) const;
    bool IsContentExist(const std::string& fileName) const;
    bool IsBundleComplete(const std::string& fileName) const { return IsContentExist(fileName); }
    /// Takes the mark away and leaves the file.
    void RemoveContext(const std::string& fileName);
    int DownloadTableCount() const { return static_cast<int>(_downloadTable.size()); }

private:
    Task<> StartDownload(std::string fileName, DownloadHandler::StartCallback onStart = {});
    void Finish(const std::string& fileName);
    void StartPending();
    void EvictOldest();
    bool MayStartUnasked(const std::string& fileName) const;

    int parallelDownloadCount;
    std::string _serverUrl;
    Event<const std::string&> _onDownloadedComplete;
    Event<const std::string&> _onDownloadFailed;
    std::map<std::string, std::shared_ptr<DownloadHandler>> _downloadTable;
    std::vector<std::string> downloadList;
    bool _isAutoDownload = false;
};

} // namespace foundation
