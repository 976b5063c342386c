/*
 * Answers sign-in and saved-game requests from a cloud folder. Requests are queued with Later, and
 * the failure flags are read when the queued step runs, so a flag changed in between still decides
 * the answer. Signing in sets the flag on which SavedGamesClient, PlayerId and IdToken depend.
 */
#include "sandbox/online/FolderCloud.h"

#include "engine/core/Log.h"
#include "platform/Files.h"

namespace sandbox {

using platform::SignInStatus;

void FolderCloud::SignInSilently(std::function<void(SignInStatus)> onAnswer) {
    // needsInteractiveSignIn is read at the call, not at the answer. While it is set, a silent
    // attempt ends as Canceled, or as InternalError if the service is failing.
    SignIn(!needsInteractiveSignIn, std::move(onAnswer));
}

void FolderCloud::SignInInteractively(std::function<void(SignInStatus)> onAnswer) {
    SignIn(true, std::move(onAnswer));
}

void FolderCloud::SignIn(bool accepted, std::function<void(SignInStatus)> onAnswer) {
    Later([=, this] {
        // A refused or cancelled attempt also ends an earlier sign-in.
        signedIn = accepted && !failing;
        if (failing) return onAnswer(SignInStatus::InternalError);
        onAnswer(accepted ? SignInStatus::Success : SignInStatus::Canceled);
    });
}

void FolderCloud::List(std::function<void(std::optional<std::vector<std::string>>)> onListed) {
    Later([=, this] {
        std::optional<std::vector<std::string>> names;
        try {
            if (!failing) names = folder->Files().List("");
        } catch (const std::exception& error) {
            engine::Log::Warning(std::string("[Sandbox] The cloud folder cannot be listed: ") + error.what());
        }
        // Still nullopt after a refusal or an exception, which tells a failed listing from an
        // empty folder.
        onListed(std::move(names));
    });
}

void FolderCloud::Open(const std::string&, std::function<void(bool)> onOpened) {
    Later([=, this] { onOpened(!failing); });
}

void FolderCloud::Read(const std::string& name, std::function<void(std::optional<std::string>)> onRead) {
    Later([=, this] { onRead(failing || readsFail ? std::nullopt : folder->Read(name)); });
}

void FolderCloud::Commit(const std::string& name, std::string bytes, std::string,
                         std::function<void(bool)> onCommitted) {
    ++commitsInFlight;
    Later([=, this] {
        // Lowered before the answer, so a handler that looks at the count no longer finds this
        // commit in it.
        --commitsInFlight;
        // The flags come first, so a commit that is set to fail leaves the stored file as it was.
        onCommitted(!failing && !commitsFail && folder->Write(name, bytes));
    });
}

} // namespace sandbox
