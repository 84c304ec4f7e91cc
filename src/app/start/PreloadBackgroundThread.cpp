#include "app/start/PreloadBackgroundThread.h"

#include "config/ConfigDataManager.h"

namespace Orvanta {

void PreloadBackgroundThread::start() {
    ConfigDataManager::getInstance();  // made on the main thread
    if (m_thread) return;
    m_progress = 0;
    m_isLoading = true;
    m_thread = std::make_unique<std::thread>([this] { load(); });
}

void PreloadBackgroundThread::load() {
    ConfigDataManager::getInstance()->init([this](float progress) { m_progress += progress; });
    m_isLoading = false;
}

void PreloadBackgroundThread::join(const std::function<void(float)>& onProgress) {
    if (!m_thread) return;
    while (m_isLoading) {
        if (const float progress = m_progress.exchange(0); progress > 0) onProgress(progress);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    m_thread->join();
    m_thread.reset();
}

}  // namespace Orvanta
