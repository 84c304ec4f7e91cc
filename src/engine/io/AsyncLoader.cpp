/*
 * Runs queued work on one background thread and brings the results back to the main thread. A load
 * leaves its callback in `waiting` under a fresh id and its work in `jobs`; the worker turns jobs
 * into `results`, and `beginTurn` passes these to the scheduler, which calls `answer`. The two
 * threads meet under one mutex, but `waiting` and `lastId` are used without it and so belong to
 * the main thread.
 */
#include "engine/io/AsyncLoader.h"

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>

#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace engine {

struct AsyncLoader::Impl {
    struct Job {
        unsigned id;
        Work work;
    };

    std::map<unsigned, Done> waiting;  // main thread only: what it holds may be nodes
    unsigned lastId = 0;

    std::mutex lock;
    std::condition_variable changed;
    std::deque<Job> jobs;
    std::vector<std::pair<unsigned, Result>> results;
    bool busy = false;
    bool ending = false;
    std::thread worker;

    void run() {
        std::unique_lock guard(lock);
        for (;;) {
            changed.wait(guard, [this] { return ending || !jobs.empty(); });
            if (ending) return;
            Job job = std::move(jobs.front());
            jobs.pop_front();
            busy = true;
            // Work runs unlocked, so that a load needn't wait for a slow file; `busy` tells
            // `waitUntilIdle` that an empty queue isn't the end yet.
            guard.unlock();
            Result result = job.work ? job.work() : nullptr;
            guard.lock();
            results.emplace_back(job.id, std::move(result));
            busy = false;
            changed.notify_all();
        }
    }

    void answer(unsigned id, const Result& result) {
        const auto found = waiting.find(id);
        if (found == waiting.end()) return;
        // Taken out of the map before the call, so that `done` may itself load or clear.
        const Done done = std::move(found->second);
        waiting.erase(found);
        done(result);
    }
};

AsyncLoader& AsyncLoader::instance() {
    static AsyncLoader loader;
    return loader;
}

AsyncLoader::AsyncLoader() : m_impl(std::make_unique<Impl>()) {}

AsyncLoader::~AsyncLoader() {
    stop();
}

void AsyncLoader::stop() {
    {
        const std::lock_guard guard(m_impl->lock);
        m_impl->ending = true;
    }
    m_impl->changed.notify_all();
    // Waits for the job in hand. No joinable worker is left, which makes the next load start one.
    if (m_impl->worker.joinable()) m_impl->worker.join();
    m_impl->jobs.clear();
    m_impl->ending = false;
}

void AsyncLoader::load(Work work, Done done) {
    const unsigned id = ++m_impl->lastId;
    m_impl->waiting.emplace(id, std::move(done));
    const std::lock_guard guard(m_impl->lock);
    if (!m_impl->worker.joinable()) m_impl->worker = std::thread([this] { m_impl->run(); });
    m_impl->jobs.push_back({id, std::move(work)});
    m_impl->changed.notify_all();
}

void AsyncLoader::beginTurn() {
    const std::lock_guard guard(m_impl->lock);
    for (const auto& [id, result] : std::exchange(m_impl->results, {}))
        Director::instance().scheduler().runOnMainThread(
            [impl = m_impl.get(), id, result] { impl->answer(id, result); });
}

void AsyncLoader::waitUntilIdle() {
    std::unique_lock guard(m_impl->lock);
    m_impl->changed.wait(guard, [this] { return m_impl->jobs.empty() && !m_impl->busy; });
}

void AsyncLoader::clear() {
    {
        const std::lock_guard guard(m_impl->lock);
        m_impl->jobs.clear();
    }
    waitUntilIdle();
    m_impl->results.clear();
    // Moved out first: what the callbacks hold is destroyed at the end, when the map is already
    // empty.
    const auto dropped = std::move(m_impl->waiting);
    m_impl->waiting.clear();
}

}  // namespace engine
