#pragma once

#include <functional>

namespace Orvanta {

// A screen that covers the window while a stage loads.
class ILoadingUI {
public:
    virtual ~ILoadingUI() = default;

    virtual void startAction() = 0;
    // `progress` goes from 0 to 1.
    virtual void setIsComplete(bool isComplete, float progress, float) = 0;
    // Runs once, when the screen goes; several run in their order.
    virtual void setRemoveFromParentCallback(const std::function<void()>& callback) = 0;
    virtual bool isComplete() const = 0;
};

enum class LoadingUIType : int { Normal = 0, TeamRaid = 1 };

// Null for a type that doesn't exist.
ILoadingUI* getLoadingUIByType(LoadingUIType type);

}  // namespace Orvanta
