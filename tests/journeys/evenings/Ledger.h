#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace Orvanta {

// What two players have done on their phones, and what has come of it on the server. Plain numbers: it lies
// in memory that several processes share.
class Ledger {
public:
    // The functions that end a battle or credit a payment.
    static const std::vector<std::string>& getFunctions();
    static bool lists(const std::string& function);

    void noteBattle(int player, const std::string& function, double time);
    void notePayment(int player);
    void noteRefusal(int player, const std::string& function);
    // By the player's record.
    void noteServed(int player, const std::string& function, const Value& before, const Value& after);
    void noteFeats(int player, int kills, int stages);
    // On their way by an upload, which has no mark: once its game has ended, another phone's may look alike.
    void noteUnmarkedKills(int player, int kills) { m_players[player].unmarkedKills += kills; }
    // Stages that a ticket has won.
    void noteSweeps(int player, int count) { m_players[player].battlesToday += count; }
    void beginDay();

    // Each battle and order counts once, and all feats add up.
    void expectIn(Value record, int player) const;

private:
    static constexpr int kMostFunctions = 20;

    struct Count {
        int ended = 0;
        int refused = 0;
        int served = 0;
        // Within a minute of the last one.
        int twins = 0;
        double lastEnd = 0;
    };
    struct Player {
        std::array<Count, kMostFunctions> counts{};
        int kills = 0;
        int unmarkedKills = 0;
        int stagesToday = 0;
        int battlesToday = 0;
    };

    std::array<Player, 2> m_players{};
    bool m_isNextDay = false;
};

}  // namespace Orvanta
