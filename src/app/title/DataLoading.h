#pragma once

#include <functional>
#include <memory>

namespace Orvanta {

class LoadingCoverScene;
struct CoverLayout;

// Loads what every battle and most windows use, then the tables and the record, on a worker.
class DataLoading {
public:
    explicit DataLoading(LoadingCoverScene& cover);

    // The next loading follows the prologue.
    static void setIsEnterFromPrologue() { s_enterFromPrologue = true; }

    void initGame();
    void initArmatureDataSync();
    // The share of the armature files that are loaded.
    void initDataCallBack(float fraction);
    void updateLoadingBar(float dt);
    void updateInitDataUI(float dt);
    void initOtherDataThreadStart();
    bool isThreadWorking() const;

private:
    struct Progress;

    // These two run on the worker.
    static void thread_initOtherData(const std::shared_ptr<Progress>& progress);
    static void initOtherData(const std::function<void(float)>& onProgress);

    static inline bool s_enterFromPrologue = false;

    LoadingCoverScene& m_cover;
    const CoverLayout& m_layout;
    std::shared_ptr<Progress> m_progress;
    float m_barCounter = 0;
    float m_tipsTimer = 0;
};

}  // namespace Orvanta
