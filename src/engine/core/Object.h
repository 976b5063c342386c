#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

template <class T>
class Task;
class TaskHandle;

namespace detail {
class Routine;
extern uint32_t lifeGenerations[];
} // namespace detail

/// Names one object's lifetime. It can be tested at any time, also after the object's memory is gone.
struct Life {
    uint32_t slot = 0;
    uint32_t generation = 1;

    bool IsAlive() const { return detail::lifeGenerations[slot] == generation; }
    bool operator==(const Life&) const = default;
};

/// Anything that can be held by a `Ref` and can own subscriptions, tweens and tasks: scene objects, components and
/// services. Main thread only. One held by a `shared_ptr` stays in memory while a member coroutine of it runs.
class Object : public std::enable_shared_from_this<Object> {
public:
    Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    Life GetLife() const { return life; }
    bool IsAlive() const { return life.IsAlive(); }
    /// What error messages call this object.
    virtual std::string Describe() const;

    /// Runs the task at once up to its first wait. It is cancelled when this object's life ends.
    TaskHandle Start(Task<void> task);
    /// Cancels its tasks, then lets every reference to it lapse. Scene objects use `Destroy` instead.
    void EndLife();

protected:
    TaskHandle Launch(Task<void> task, bool endsWhenInactive);
    void CancelTasks(bool onlyThoseEndingWhenInactive);

private:
    void ReleaseLife();

    Life life;
    bool ending = false;
    std::vector<std::shared_ptr<detail::Routine>> routines;
};

} // namespace engine
