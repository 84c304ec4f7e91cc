#pragma once

#include <functional>
#include <memory>

namespace engine {

// Reads and decodes files on one worker thread. Each answer comes exactly once, on the main thread, in a
// later turn, in the order of the requests.
class AsyncLoader {
public:
    using Result = std::shared_ptr<void>;
    using Work = std::function<Result()>;
    using Done = std::function<void(const Result&)>;

    static AsyncLoader& instance();

    // `work` runs on the worker and holds no nodes; `done` never leaves the main thread. Null work only
    // keeps its place in the order.
    void load(Work work, Done done);
    // What is done by now is answered in this turn.
    void beginTurn();
    // Until all work is done and its answers wait for the next turn: tests, and the end of the program.
    void waitUntilIdle();
    // Forgets what hasn't been answered.
    void clear();
    // Ends the worker; what was asked for is not answered any more. The next load begins anew.
    void stop();

private:
    AsyncLoader();
    ~AsyncLoader();
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
