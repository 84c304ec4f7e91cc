#pragma once

#include <string>

#include "record/types/Property.h"

namespace Orvanta {

// Prepares the platform's services once, and brings the player back to the login from anywhere. While
// something loads, the way back waits until that has ended.
class GameIniter {
public:
    static GameIniter* getInstance();

    static void initSDKs();

    // True when the player is on the way; false when it has to wait, or the title screen is there already.
    bool jumpToLoginSceneInGame();
    bool jumpToLoginSceneImp();
    bool isAsyncJumpToLoginSceneInGame() const { return m_isJumpPending; }
    // Where a loading ends: true when the player had asked for the login meanwhile.
    bool checkAsyncJumpToLoginSceneInGame();
    bool checkAsyncJumpToLoginSceneInLoginScene();

    // The publisher has logged the player out; the info is for the next login.
    bool relogin(const std::string& info);
    bool hasReloginInfo() const { return !m_reloginInfo.empty(); }
    // Answers it once.
    std::string fetchReloginInfo();

    // Whether the player has come back to the login in this run.
    bool isRelogin() const { return m_isRelogin; }
    // The title screen, with the login and the choice of a server.
    static bool isAtTitle();
    // On the way to the login.
    bool isRelogining() const { return m_isRelogining; }

    // Forgets what not even the same player's next login may find. The rest is `PlayerScoped`, and goes when
    // another player comes.
    static void resetGameState();

    // Whether the publisher may log the player in again by itself.
    PROPERTY(int, EnableRelogin, 0)

private:
    bool m_isJumpPending = false;
    bool m_isRelogin = false;
    bool m_isRelogining = false;
    std::string m_reloginInfo;
};

}  // namespace Orvanta
