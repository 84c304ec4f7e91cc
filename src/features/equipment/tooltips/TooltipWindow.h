#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Base of the tooltips that are windows. Nothing covers one: it goes when another window opens.
class TooltipWindow : public ModuleUI {
public:
    // The next window covers what lies below in its place.
    void onPushBack() override {
        close();
        if (!s_waitingStack.empty() && s_waitingStack.back().get() != this)
            s_waitingStack.back()->onPushBack();
    }

protected:
    virtual void close() { closeIfOnTop(); }
};

}  // namespace Orvanta
