#pragma once

#include <functional>
#include <string>

#include "modes/pvp/worldmatch/SchedulePhase.h"

namespace Orvanta {

struct ScheduleData;
struct SingleMatchData;
struct SinglePlayerInfo;

// Draws the knockout of the best eight: players, lines, scores, buttons to bet, and at last the champion.
class WorldMatchBracket {
public:
    // The node holds "infoAllNode", "resultAllNode", "line" and "campionNode".
    WorldMatchBracket(Node* center, std::function<void()> onBet)
        : m_center(center), m_onBet(std::move(onBet)) {}

    void show(const ScheduleData& schedule);

private:
    // Slots, lines and matches count from 1.
    void showSlot(int slot, const SinglePlayerInfo& player);
    void showLine(int line, bool isLit);
    void showScore(int number, const SingleMatchData& match);
    void showBetButton(int number, const SingleMatchData& match);
    void showChampion(const SingleMatchData* final);

    Node* m_center;
    std::function<void()> m_onBet;
    SchedulePhase m_phase = SchedulePhase::Registration;
};

}  // namespace Orvanta
