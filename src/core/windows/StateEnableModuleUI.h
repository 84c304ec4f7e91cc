#pragma once

#include <functional>

#include "engine/scene/Layer.h"

namespace Orvanta {

// Base of the scenes' layers above which windows open.
class StateEnableModuleUI : public Layer {
public:
    ~StateEnableModuleUI() override;

    // The layer's own controls: off while a window is open.
    virtual void enableLayerTouch() = 0;
    virtual void disableLayerTouch() = 0;
    // The last window has closed.
    virtual void reInit() {}
    // Before the first window shows, which waits for `onStoreEnd`.
    virtual void store() { onStoreEnd(); }

    void onStoreEnd();
    void clearNotUsedModuleUI(float);

    std::function<void()> m_storeEndCallback;
};

}  // namespace Orvanta
