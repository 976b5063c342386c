#pragma once

#include "engine/core/Waits.h"

#include <initializer_list>
#include <optional>

// Most tasks need none of this: they end with their owner, or through their `TaskHandle`.
namespace engine {

namespace detail {
struct CancellationState;
}

/// Tells whether its source has been cancelled. A default token never is.
class CancellationToken {
public:
    bool IsCancelled() const;

private:
    friend class CancellationSource;
    friend Task<bool> RunUntilCancelled(Task<> task, CancellationToken token);

    std::shared_ptr<detail::CancellationState> state;
};

/// Cancels work that no single owner or handle covers. Copies are the same source.
class CancellationSource {
public:
    CancellationSource();
    /// Also cancelled when any of the tokens is.
    static CancellationSource Linked(std::initializer_list<CancellationToken> tokens);

    CancellationToken Token() const { return token; }
    bool IsCancelled() const { return token.IsCancelled(); }
    void Cancel() const;
    void CancelAfter(double seconds, Clock clock = Clock::Real) const;

private:
    CancellationToken token;
};

/// False when the token cancelled the task before its end.
Task<bool> RunUntilCancelled(Task<> task, CancellationToken token);
/// False when the time ran out; the task is then cancelled.
Task<bool> WithTimeout(Task<> task, double seconds, Clock clock = Clock::Real);

namespace detail {
template <class T>
Task<> StoreResult(Task<T> task, std::shared_ptr<std::optional<T>> result) {
    result->emplace(co_await task);
}
} // namespace detail

/// Empty when the time ran out.
template <class T>
Task<std::optional<T>> WithTimeout(Task<T> task, double seconds, Clock clock = Clock::Real) {
    auto result = std::make_shared<std::optional<T>>();
    co_await WithTimeout(detail::StoreResult(std::move(task), result), seconds, clock);
    co_return std::move(*result);
}

} // namespace engine
