#pragma once

#include <functional>
#include <memory>

#include "core/windows/StateEnableModuleUI.h"
#include "player/notices/IGlobalObserver.h"
#include "record/types/PvpBoardData.h"

namespace engine {
class Label;
}  // namespace engine

namespace Orvanta {

class ArenaSlots;

// The player's place in the arena as last heard; 0 before that.
inline int g_pvp_tmp_rank = 0;

// The scene of the arena: rank, coins and line-up, and the ways to its windows.
class PvpMainScene : public StateEnableModuleUI, public IGlobalObserver {
public:
    static void jumpToThisScene();
    static Scene* createScene();
    static PvpMainScene* create() { return createObject<PvpMainScene>(); }

    PvpMainScene();
    ~PvpMainScene() override;
    bool init() override;

    void enableLayerTouch() override {}
    void disableLayerTouch() override {}
    void OBS_RecordMoneyChanged() override;
    void followRecord();

private:
    void askForRank();
    void listenToFigure(Node& figure);
    void chooseOpponent();
    void openLeaderboard();
    void openFightLog();
    void openShop();
    void leave();

    std::unique_ptr<ArenaSlots> m_slots;
    Label* m_rankLabel = nullptr;
    Label* m_coinLabel = nullptr;
    PvpBoardData m_selfData;
    bool m_isRankLoaded = false;
    bool m_isFigurePressed = false;
};

}  // namespace Orvanta
