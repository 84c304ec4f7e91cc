#pragma once

#include "battle/world/files/StageInfo.h"

namespace Orvanta {

class GameFrame;

// Watches one condition that wins or fails a stage, and tells the battle in every frame in which it holds.
class WinFailedChecker : public Ref {
public:
    // The numbers stand in stage files.
    enum Type : int {
        PlayerDied,
        PlayerPos,
        NPCDied,
        NPCPos,
        KillEnemy,
        Timer,
        KillGroupEnemy,
        KillSpawnGroup
    };

    // Null for an unknown type.
    static WinFailedChecker* create(const WinFailedParam& param);

    explicit WinFailedChecker(const WinFailedParam& param) : m_param(param) {}

    virtual void checkCondition(GameFrame& frame) = 0;
    // The battle may go on after its time has run out.
    virtual void resetCondition() {}
    WinOrFailed getWinOrFailed() const { return m_param.winOrFailed; }

protected:
    WinFailedParam m_param;
};

}  // namespace Orvanta
