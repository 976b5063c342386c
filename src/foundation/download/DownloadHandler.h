#pragma once

#include "foundation/Prelude.h"

namespace platform {
struct HttpResponse;
}

namespace foundation {

ENUM(EDownloadState, None = 0, GetInfo = 1, Downloading = 2, Stop = 3, Complete = 4)

/// Spare: downloads one file into the data folder's "DownloadContent", block by block, going on from a partial file.
/// The worker thread writes the blocks. Hold it in a `shared_ptr`.
class DownloadHandler : public Object {
public:
    using StartCallback = std::function<void(bool)>;

    static constexpr const char* kFolder = "DownloadContent/";

    /// `bufferSize` is how many bytes one request asks for.
    explicit DownloadHandler(int64_t bufferSize) : bufferSize(bufferSize) {}

    /// Ends in `Complete` or `Stop`, and raises nothing. `onStart` hears true once the transfer begins and false when
    /// there is no usable name; it hears nothing when the server does not answer.
    Task<> StarProcess(std::string url, std::string fileName, StartCallback onStart = {});
    /// A running pass notices after its present block.
    void StopDownload();
    void Reset();
    void ResetByteCount() { _downloadBytes = 0; }

    int64_t CurrentPos() const { return _currentPos; }
    int64_t FinalPos() const { return finalPos; }
    /// Received in this pass.
    int64_t DownloadBytes() const { return _downloadBytes; }
    bool IsStop() const { return state == EDownloadState::Stop || state == EDownloadState::None; }
    bool IsRunning() const { return state == EDownloadState::GetInfo || IsDownloading(); }
    bool IsDownloading() const { return state == EDownloadState::Downloading; }
    bool IsComplete() const { return state == EDownloadState::Complete; }

    DateTime StartDate;
    /// Begin a new pass when a transfer breaks off.
    bool IsAutoReconnect = false;

private:
    /// False when the transfer could not begin.
    Task<bool> RunPass(std::string url, std::string fileName, StartCallback onStart, int run);
    Task<> DownloadProcess(std::string url, std::string path, int run);
    Task<> Write(std::string path, std::string bytes, bool fromStart);
    bool Continues(const platform::HttpResponse& answer) const;
    bool IsCurrent(int run) const { return run == latestRun && IsRunning(); }

    int64_t bufferSize;
    int64_t _currentPos = 0;
    int64_t finalPos = 0;
    int64_t _downloadBytes = 0;
    EDownloadState state = EDownloadState::None;
    /// A stopped run may still await an answer when the next one begins; this tells them apart.
    int latestRun = 0;
};

} // namespace foundation
