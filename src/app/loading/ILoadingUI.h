#pragma once

#include <functional>
#include <vector>

namespace Orvanta {

// A screen that covers the window while a stage loads.
class ILoadingUI {
public:
    virtual ~ILoadingUI() = default;

    virtual void startAction() = 0;
    // `progress` goes from 0 to 1.
    virtual void setIsComplete(bool isComplete, float progress, float) = 0;
    // Runs once, when the screen goes; several run in their order.
    virtual void setRemoveFromParentCallback(const std::function<void()>& callback) {
        m_removeCallbacks.push_back(callback);
    }
    virtual bool isComplete() const = 0;

protected:
    void runRemoveCallbacks();
    // What was loaded begins; or the login comes, if the player has asked for it meanwhile.
    static void finishLoading();

private:
    std::vector<std::function<void()>> m_removeCallbacks;
};

enum class LoadingUIType : int { Normal = 0, TeamRaid = 1 };

// Null for a type that doesn't exist.
ILoadingUI* getLoadingUIByType(LoadingUIType type);

}  // namespace Orvanta
