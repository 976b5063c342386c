#include "engine/core/Worker.h"

#include "engine/core/Log.h"
#include "engine/core/RunState.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {
class WorkerThread {
public:
    ~WorkerThread() {
        {
            const std::lock_guard lock(mutex);
            stopping = true;
        }
        changed.notify_all();
        thread.join();
    }

    void StartJobs() {
        if (posted.empty()) return;
        const std::lock_guard lock(mutex);
        std::ranges::move(posted, std::back_inserter(jobs));
        posted.clear();
        changed.notify_all();
    }

    void Drain() {
        StartJobs();
        std::unique_lock lock(mutex);
        changed.wait(lock, [this] { return jobs.empty(); });
    }

    std::vector<std::exception_ptr> TakeOutcomes() {
        const std::lock_guard lock(mutex);
        return std::exchange(outcomes, {});
    }

    /// Main thread only; this frame's jobs.
    std::vector<std::function<void()>> posted;
    /// Main thread only; in the order of the jobs.
    std::deque<std::function<void(std::exception_ptr)>> answers;

private:
    void Work() {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [this] { return stopping || !jobs.empty(); });
            if (jobs.empty()) return;
            std::function<void()> job = std::move(jobs.front());
            lock.unlock();
            const std::exception_ptr outcome = Try(std::move(job));
            lock.lock();
            jobs.pop_front();
            outcomes.push_back(outcome);
            changed.notify_all();
        }
    }

    static std::exception_ptr Try(std::function<void()> job) {
        try {
            job();
            return nullptr;
        } catch (...) {
            return std::current_exception();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> jobs;
    std::vector<std::exception_ptr> outcomes;
    bool stopping = false;
    std::thread thread{&WorkerThread::Work, this};
};

RunState<WorkerThread> worker;

void RaiseIfFailed(std::exception_ptr error) {
    if (error) std::rethrow_exception(error);
}
} // namespace

void Worker::Post(std::function<void()> job, std::function<void(std::exception_ptr)> done) {
    worker->answers.push_back(done ? std::move(done) : RaiseIfFailed);
    worker->posted.push_back(std::move(job));
}

void Worker::Drain() {
    worker->Drain();
}

void Worker::StartJobs() {
    worker->StartJobs();
}

void Worker::DeliverAnswers() {
    if (worker->answers.empty()) return;
    if (Time::IsVirtual()) Drain();
    for (const std::exception_ptr& outcome : worker->TakeOutcomes()) {
        const auto done = std::move(worker->answers.front());
        worker->answers.pop_front();
        RunGuarded({}, [&] { done(outcome); });
    }
}

Task<> RunOnWorker(std::function<void()> job) {
    const Completion<std::exception_ptr> outcome;
    Worker::Post(std::move(job), [outcome](std::exception_ptr error) { outcome.TrySet(error); });
    RaiseIfFailed(co_await outcome);
}

} // namespace engine
