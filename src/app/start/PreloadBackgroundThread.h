#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <thread>

#include "core/base/Singleton.h"

namespace Orvanta {

// Fills the tables of game data from the first moment on, while the player looks at the title.
class PreloadBackgroundThread : public Singleton<PreloadBackgroundThread> {
public:
    // Does nothing before the last work has been waited for.
    void start();
    // Waits for the end, and tells the progress meanwhile.
    void join(const std::function<void(float)>& onProgress);
    // While it is, nobody else may use the tables.
    bool isLoading() const { return m_isLoading; }

private:
    void load();

    std::unique_ptr<std::thread> m_thread;
    // Reported by the worker, not yet told.
    std::atomic<float> m_progress = 0;
    std::atomic<bool> m_isLoading = false;
};

}  // namespace Orvanta
