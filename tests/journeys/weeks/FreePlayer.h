#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "config/StageType.h"
#include "engine/base/Value.h"
#include "journeys/whole/OneLife.h"
#include "server/requests/Done.h"

namespace Orvanta {

class StageGlobalInfoManager;

// Of the day: their types in "data/mission/dayMission.json".
enum class DayMission : int {
    stages = 800001,
    hardStages = 800002,
    tower = 800003,
    reinforcing = 800004,
    forging = 800006,
    copper = 800010,
    draws = 800011,
    arena = 800013,
};

// Somebody who never pays. He fights by the automatic fight, and asks the server for the rest as the windows
// do, but without them.
class FreePlayer : public OneLife {
public:
    using OneLife::goToTown;
    using OneLife::record;
    using Player::isShown;
    using Player::tap;
    using Player::wait;
    using Player::waitFor;

    // Whether the server agrees; `answer` has its reply.
    bool ask(const std::string& function, const ValueMap& request = {});
    // Until it doesn't. Answers whether it ever did.
    bool askWhileGranted(const std::string& function, const ValueMap& request = {}, int most = 200);
    Value answer;
    // The outcome of one of the game's own operations.
    bool awaitDone(const std::function<void(const Done<>&)>& operation);
    void rest(double seconds) { skipTime(seconds); }

    // His record as the server has it.
    Value own() { return onServer(); }
    int countOwned(const std::string& map, const std::string& id);
    // By their strength, the strongest first.
    std::vector<int> listHeroes();
    // As the window that was passed by would have done.
    static void countFor(DayMission mission);
    void readRecord();

    // In place of a fight that is won by now: the same for its energy.
    bool sweep(const std::string& stage, const char* kind);
    using Entrance = std::function<void(StageGlobalInfoManager& session)>;
    // When the server admits him, from the town and back to it. Answers whether he won; it has heard of it.
    bool fightStage(const std::string& stage, const char* kind, StageType mode, const Entrance& enter);
    // For other entrances.
    bool fight(const std::string& place, const std::function<void()>& enter);

protected:
    int countDefeats();
    struct Tally {
        int fought = 0;
        int lost = 0;
        double seconds = 0;
        // What the leader had left, as a share.
        double health = 0;
    };
    // By place.
    std::map<std::string, Tally> m_fights;

private:
    // Into a fight: each kind in turn.
    std::string takeItem();
    int countReports(std::span<const char* const> functions) const;
    static void closeWindows();
    void leaveBattle();
    void watchToTheEnd();

    std::size_t m_itemsTaken = 0;
};

}  // namespace Orvanta
