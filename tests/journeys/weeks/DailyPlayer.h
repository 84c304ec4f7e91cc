#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "config/StageType.h"
#include "engine/base/Value.h"
#include "journeys/whole/OneLife.h"
#include "record/types/SectionDifficulty.h"
#include "server/requests/Done.h"

namespace Orvanta {

class StageGlobalInfoManager;

// Somebody who comes every day. He does all by taps, and fights by the automatic fight.
class DailyPlayer : public OneLife {
public:
    using HubJourney::tapInWorld;
    using OneLife::goToTown;
    using OneLife::record;
    using Player::find;
    using Player::isShown;
    using Player::numberOf;
    using Player::scrollTo;
    using Player::tap;
    using Player::tapAt;
    using Player::textOf;
    using Player::topWindow;
    using Player::typeInto;
    using Player::wait;
    using Player::waitFor;
    using Player::waitUntil;
    using Resident::chooseEvent;
    using Resident::claimMails;
    using Resident::closeAll;
    using Resident::drawInTavern;
    using Resident::hasDot;
    using Resident::leaveWindowsAbove;
    using Resident::takeGifts;
    using Resident::visitArena;
    using Resident::waitForTown;

    // A window, by its button in the town.
    void open(const std::string& button);
    // Taps as long as the server hears one of these functions from it, and closes what else that opens.
    // Answers whether it ever did.
    bool press(const Target& button, std::initializer_list<const char*> functions, int most = 50);

    // The outcome of one of the game's own operations.
    bool awaitDone(const std::function<void(const Done<>&)>& operation);
    void rest(double seconds) { skipTime(seconds); }

    // His record as the server has it.
    Value own() { return onServer(); }
    int countOwned(const std::string& map, const std::string& id);
    // By their strength, the strongest first.
    std::vector<int> listHeroes();
    void readRecord();

    // From the town and back, until energy or orders are gone. Answers whether it ever brought something.
    bool sweepStage(const std::string& stage, SectionDifficulty difficulty = SectionDifficulty::Normal);
    using Entrance = std::function<void(StageGlobalInfoManager& session)>;
    // When the server admits him, from the town and back to it. Answers whether he won; it has heard of it.
    bool fightStage(const std::string& stage, const char* kind, StageType mode, const Entrance& enter);
    // For other entrances, which may be closed. Answers whether he won.
    bool fight(const std::string& place, const std::function<void()>& enter);
    // Also when he lost.
    bool hasFought(const std::string& place, const std::function<void()>& enter);

protected:
    void SetUp() override;
    // Anew in each run of the game.
    void watchServer();
    // The server has changed his record.
    virtual void onChange(const ServerCall& call, const Value& before, const Value& after) = 0;

    // From the prologue into the town, as far as the energy goes.
    void playFirstEvening();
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
    bool isAdmitted();
    static void closeWindows();
    void leaveBattle();
    void watchToTheEnd();

    std::size_t m_itemsTaken = 0;
};

}  // namespace Orvanta
