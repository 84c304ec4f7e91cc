#pragma once

#include <map>
#include <string>

#include "engine/base/RefPtr.h"

namespace engine {
class Scene;
}  // namespace engine

namespace Orvanta {

enum class CoverState : int;
class LoadingCoverScene;
struct CoverLayout;
struct MailData;

// The way into a server, and into the first scene of the game.
class GameEntry {
public:
    explicit GameEntry(LoadingCoverScene& cover);
    ~GameEntry();

    // While it is so the login stays closed.
    static bool isGameEntered() { return s_isGameEntered; }
    static void forget();

    // Enters the selected server.
    void _enterGame();
    void loadRecordAndConfig();
    // Each frame until the scene behind the title screen is ready.
    void loadBattle(float dt);
    void loadTown(float dt);

private:
    void askForMails();
    void finishEntering(const std::map<std::string, MailData>& mails);
    void refuseRecordWithoutRole();
    void enterPrologue();
    void onConfigAnswer(bool isOk);
    void enterFirstStage();
    void enterTown();
    void prepareTarget(Scene* target, CoverState state);
    void showTargetProgress(float dt);

    static inline bool s_isEntering = false;
    static inline bool s_isGameEntered = false;
    static inline bool s_isFirstStageEntered = false;

    LoadingCoverScene& m_cover;
    const CoverLayout& m_layout;
    // The scene that loads behind this one.
    RefPtr<Scene> m_target;
    float m_tipsTimer = 0;
};

}  // namespace Orvanta
