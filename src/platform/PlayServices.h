#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace platform {

enum class SignInStatus { Success, InternalError, Canceled };

/// The signed-in player's named documents in the cloud. Each request is answered on a later frame.
class SavedGames {
public:
    virtual ~SavedGames() = default;

    /// The names of the documents, or nothing on failure.
    virtual void List(std::function<void(std::optional<std::vector<std::string>>)> onListed) = 0;
    /// Creates the document if it is new, and settles a conflict in favour of the longest play time.
    virtual void Open(const std::string& name, std::function<void(bool)> onOpened) = 0;
    /// The bytes of an opened document (empty if it is new), or nothing on failure.
    virtual void Read(const std::string& name, std::function<void(std::optional<std::string>)> onRead) = 0;
    virtual void Commit(const std::string& name, std::string bytes, std::string description,
                        std::function<void(bool)> onCommitted) = 0;
};

/// The device's game services: a sign-in, with saved games behind it. Each request is answered on a later frame.
class PlayServices {
public:
    virtual ~PlayServices() = default;

    virtual void Activate(bool debugLog) = 0;
    virtual void SignInSilently(std::function<void(SignInStatus)> onAnswer) = 0;
    virtual void SignInInteractively(std::function<void(SignInStatus)> onAnswer) = 0;
    virtual std::string PlayerId() const = 0;
    /// A token with which a backend can verify who signed in; empty if the service issued none.
    virtual std::string IdToken() const = 0;
    /// Null while saved games are unavailable.
    virtual SavedGames* SavedGamesClient() = 0;
};

} // namespace platform
