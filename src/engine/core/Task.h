#pragma once

#include "engine/core/Object.h"

#include <coroutine>
#include <exception>
#include <memory>
#include <optional>
#include <type_traits>
#include <utility>

namespace engine {

/// Thrown at the `co_await` of a cancelled task. It is no `std::exception`, so error handlers let it pass.
struct Cancelled {};

namespace detail {
struct PromiseBase {
    struct FinalAwaiter {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> self) noexcept {
            return self.promise().continuation;
        }
        void await_resume() noexcept {}
    };

    std::suspend_always initial_suspend() noexcept { return {}; }
    FinalAwaiter final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }
    void KeepAlive(const Object& self);

    Routine* routine = nullptr;
    std::coroutine_handle<> continuation = std::noop_coroutine();
    std::exception_ptr error;
    std::shared_ptr<const Object> keepAlive;
};

template <class T>
struct PromiseResult : PromiseBase {
    void return_value(T result) { value.emplace(std::move(result)); }
    T Take() { return std::move(*value); }
    std::optional<T> value;
};

template <>
struct PromiseResult<void> : PromiseBase {
    void return_void() {}
    void Take() {}
};
} // namespace detail

/// The one coroutine type. It does nothing until it is awaited or started (`Start`, `StartRoutine`,
/// `StartDetached`); then it runs at once up to its first wait. An awaited task is cancelled with its awaiter.
/// Coroutines take their parameters by value and are never capturing lambdas.
template <class T = void>
class [[nodiscard]] Task {
public:
    struct promise_type : detail::PromiseResult<T> {
        promise_type() = default;
        template <class Self, class... Args>
            requires std::is_convertible_v<Self*, const Object*>
        explicit promise_type(Self& self, Args&...) {
            this->KeepAlive(self);
        }
        Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
    };

    Task(Task&& other) noexcept : handle(std::exchange(other.handle, {})) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Task() {
        if (handle) handle.destroy();
    }

    bool await_ready() const noexcept { return false; }
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> awaiter) noexcept {
        handle.promise().routine = awaiter.promise().routine;
        handle.promise().continuation = awaiter;
        return handle;
    }
    T await_resume() {
        if (handle.promise().error) std::rethrow_exception(handle.promise().error);
        return handle.promise().Take();
    }

private:
    friend class detail::Routine;
    explicit Task(std::coroutine_handle<promise_type> handle) : handle(handle) {}

    std::coroutine_handle<promise_type> handle;
};

/// Names a started task. Dropping the handle leaves the task running.
class TaskHandle {
public:
    TaskHandle() = default;
    explicit TaskHandle(std::weak_ptr<detail::Routine> routine) : routine(std::move(routine)) {}

    bool IsRunning() const;
    /// A waiting task unwinds now; one that is running unwinds at its next wait.
    void Cancel() const;
    /// Waits until the task has ended, in whatever way.
    Task<> Join() const;

private:
    std::weak_ptr<detail::Routine> routine;
};

/// For the few flows that must outlive their scene. It is cancelled only when the game shuts down.
TaskHandle StartDetached(Task<> task);

/// Drops a task's result, so that it can be started.
template <class T>
Task<> Discard(Task<T> task) {
    co_await task;
}

/// Runs a clean-up when its scope is left: by return, error or cancellation.
template <class F>
class [[nodiscard]] Finally {
public:
    explicit Finally(F action) : action(std::move(action)) {}
    Finally(const Finally&) = delete;
    ~Finally();

private:
    F action;
};

namespace detail {
void LogCleanUpFailure(const std::exception& error);
}

template <class F>
Finally<F>::~Finally() {
    try {
        action();
    } catch (const std::exception& error) {
        detail::LogCleanUpFailure(error);
    }
}

} // namespace engine
