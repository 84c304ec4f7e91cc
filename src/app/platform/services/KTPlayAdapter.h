#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// The players' community, which this build does without.
class KTPlayAdapter {
public:
    // Tells who listens that there is none.
    static void setHasShequBtn(bool isShown);
    static bool hasShequBtn() { return false; }
    static bool isEnabled() { return false; }

    static void loginWithGameUser(const std::string&, const std::function<void(bool)>&) {}
    static void logout() {}
    static void showMainUI() {}
    static void subscribeEnabledStatus(const std::function<void(bool)>&) {}

    static inline std::function<void(bool)> m_onEnabledStatus;
};

}  // namespace Orvanta
