#pragma once

#include "engine/core/Task.h"
#include "engine/core/Time.h"

#include <cstdint>
#include <functional>
#include <vector>

// What a task can wait for: `co_await Seconds(0.5f)`.
namespace engine {

/// The points of a frame at which waiting tasks resume.
enum class Phase { FixedStep, Frame, EndOfFrame };

/// Resumes one particular wait; it does nothing once that wait is over or cancelled.
struct Wakeup {
    std::shared_ptr<detail::Routine> routine;
    uint64_t serial = 0;

    bool IsPending() const;
    void Resume() const;
};

/// The base of everything awaitable: it parks the task, and throws `Cancelled` into it when it is cancelled.
class Wait {
public:
    bool await_ready() const noexcept { return false; }
    template <class Promise>
    bool await_suspend(std::coroutine_handle<Promise> task) {
        return Suspend(task, task.promise().routine);
    }
    void await_resume() const;

protected:
    ~Wait() = default;
    /// True when there is nothing to wait for.
    virtual bool IsOverAtOnce() { return false; }
    virtual void Park(Wakeup wakeup) = 0;

private:
    bool Suspend(std::coroutine_handle<> task, detail::Routine* owner);

    detail::Routine* routine = nullptr;
};

/// A moment on one of the clocks; by default their start.
struct Deadline {
    Clock clock = Clock::Real;
    double time = 0;

    bool HasCome() const { return Time::Now(clock) >= time; }
};

/// A wait that the scheduler asks about at one phase of every frame, from its deadline on.
class PolledWait : public Wait {
public:
    explicit PolledWait(Phase phase, Deadline deadline = {}) : phase(phase), deadline(deadline) {}
    virtual bool IsOver() { return true; }

protected:
    ~PolledWait() = default;
    void Park(Wakeup wakeup) override;

private:
    Phase phase;
    Deadline deadline;
};

struct [[nodiscard]] NextFrame final : PolledWait {
    NextFrame() : PolledWait(Phase::Frame) {}
};

struct [[nodiscard]] EndOfFrame final : PolledWait {
    EndOfFrame() : PolledWait(Phase::EndOfFrame) {}
};

struct [[nodiscard]] FixedStep final : PolledWait {
    FixedStep() : PolledWait(Phase::FixedStep) {}
};

/// Waits at least one frame. Game time stands still at speed 0.
class [[nodiscard]] Seconds final : public PolledWait {
public:
    explicit Seconds(double seconds, Clock clock = Clock::Game);
};

inline Seconds RealSeconds(double seconds) {
    return Seconds(seconds, Clock::Real);
}

/// Does not wait when the condition already holds. An error in the condition is raised at the `co_await`.
class [[nodiscard]] Until final : public PolledWait {
public:
    explicit Until(std::function<bool()> condition) : PolledWait(Phase::Frame), condition(std::move(condition)) {}
    bool IsOver() override;
    void await_resume() const;

private:
    bool IsOverAtOnce() override { return IsOver(); }

    std::function<bool()> condition;
    std::exception_ptr error;
};

Until While(std::function<bool()> condition);

/// A one-shot signal with any number of waiters, who resume inside `Raise`. Copies are the same signal.
class Signal {
public:
    struct State {
        bool raised = false;
        std::vector<Wakeup> waiters;
    };

    class Awaiter final : public Wait {
    public:
        explicit Awaiter(std::shared_ptr<State> state) : state(std::move(state)) {}

    private:
        bool IsOverAtOnce() override { return state->raised; }
        void Park(Wakeup wakeup) override;

        std::shared_ptr<State> state;
    };

    Signal();
    bool IsRaised() const { return state->raised; }
    void Raise() const;
    Awaiter operator co_await() const { return Awaiter(state); }

private:
    std::shared_ptr<State> state;
};

/// A signal that carries a result: how a callback's answer reaches a task. Only the first result counts.
template <class T>
class Completion {
public:
    bool IsDone() const { return result->has_value(); }
    bool TrySet(T value) const {
        if (IsDone()) return false;
        result->emplace(std::move(value));
        signal.Raise();
        return true;
    }
    Task<T> Result() const { return Await(*this); }
    Task<T> operator co_await() const { return Result(); }

private:
    static Task<T> Await(Completion self) {
        co_await self.signal;
        co_return **self.result;
    }

    Signal signal;
    std::shared_ptr<std::optional<T>> result = std::make_shared<std::optional<T>>();
};

/// Runs the tasks side by side and waits for all; then raises the first error, if any.
Task<> WhenAll(std::vector<Task<>> tasks);

template <class... More>
Task<> WhenAll(Task<> first, More... more) {
    std::vector<Task<>> tasks;
    tasks.push_back(std::move(first));
    (tasks.push_back(std::move(more)), ...);
    return WhenAll(std::move(tasks));
}

/// A delayed call: `Start(After(2, [this] { Hide(); }))`.
Task<> After(double seconds, std::function<void()> action, Clock clock = Clock::Game);

namespace detail {
void ResumeWaits(Phase phase);
void CancelDetachedTasks();
} // namespace detail

} // namespace engine
