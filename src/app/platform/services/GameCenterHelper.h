#pragma once

#include <string>

namespace Orvanta {

// Leaderboards and achievements of a service that Android builds do without.
class GameCenterHelper {
public:
    void login() {}
    bool hasLogin() { return false; }
    void launchGameCenterLeaderboard() {}
    void launchGameCenterAchievement() {}
    void setHighScore(int, const std::string&) {}
    template <class... Arguments>
    void setHighScoreWithMessage(int, const std::string&, const Arguments&...) {}
    void unlockAchievement(const std::string&, bool) {}
    void updateAchievementProgress(const std::string&, float) {}
};

}  // namespace Orvanta
