#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "core/files/OctetsStream.h"
#include "record/types/OperInfo.h"
#include "server/pending/BattleReport.h"
#include "server/pending/WaitingProgress.h"

namespace Orvanta {

// Kinds of waiting changes.
inline constexpr char OPTYPE_SKILL_LEV_UP[] = "skillLevUp";
inline constexpr char OPTYPE_EQUIP_CHANGE[] = "equipChange";
inline constexpr char OPTYPE_UPLOAD_ACH[] = "uploadAch";
inline constexpr char OPTYPE_PET_GEM_SET[] = "petGemSet";
inline constexpr char OPTYPE_UNLOCK_MAP[] = "unlockMap";
inline constexpr char OPTYPE_GUIDE_MAP[] = "guideMap";  // the steps of the tutorial
inline constexpr char OPTYPE_ANTI_ADDICTION[] = "antiAddictionTime";

struct KeptOrder {
    std::string productId;
    int time = 0;
    // Its pay screen has said so.
    bool isPaid = false;
    // When the game stopped waiting for it, and said so to who has paid; 0 before.
    int lateSince = 0;
};

// The one place for all that the game did at once, or has to ask for, and that the server hasn't confirmed.
// It lies on the device, apart for each player on each server, so that neither a bad connection nor the
// game's end loses any. `WaitingUploads` brings it to the server.
class CacheWebserversData : public Singleton<CacheWebserversData> {
public:
    // Of the present player and server. Until the next `load` all goes into that player's files, whoever logs
    // in meanwhile.
    void load();
    void save() const;
    // Nothing waits for a new player, on whatever server, though an earlier one had the name.
    void beginAccount(const std::string& account);
    // Grows with each `load`: what was begun before isn't the present player's.
    int getSession() const { return m_session; }

    // Changes, in their order. With `save` the file follows at once.
    void insertOper(const std::string& kind, const std::string& body, bool save);
    // Takes the place of a waiting one of its kind.
    void setOper(const std::string& kind, const std::string& body, bool save);
    // The server has heard of it otherwise.
    void removeOper(const std::string& kind, const std::string& body);
    // The file, too.
    void clearOperList();
    // Those that a reply about copper, points, pieces or gems would undo.
    bool hasUnpaidOpers() const;
    // The server never accepts them: its record holds.
    void giveUpUnpaidOpers();

    void forgetEarlierDays();

    // For a request to carry, which then tells of its outcome by one of the next two. What says its final
    // value waits on until the server has it.
    std::vector<OperInfo> takeOpers();
    void removeOpers(const std::vector<OperInfo>& delivered);
    void noteUndelivered(const std::vector<OperInfo>& sent, OperInfo::Way way);
    // A login carries what fits any record. The rest has to see that first: another phone may have changed
    // it.
    std::vector<OperInfo> getLoginOpers() const;
    // On a new record of the server: bought levels that it lacks are bought again there, and wait on. After a
    // login that has to wait until the tables are there.
    void repeatLevels();
    void repeatLevelsAfterLogin();

    const WaitingProgress& getProgress() const { return m_progress; }
    // The files follow in the next turn.
    WaitingProgress& changeProgress();
    // The counters that wait, as far as the game knows better than the server.
    std::map<std::string, int> getCounters() const;

    int nextNumber() { return ++m_lastNumber; }

    // Oldest first.
    std::vector<OperInfo> m_operList;
    // `WaitingBattles` looks after them.
    std::vector<BattleReport> m_battles;
    bool m_isVictoryLost = false;
    // Those that a payment was begun for, by their ids. `OpenOrders` settles them.
    std::map<std::string, KeptOrder> m_orders;

private:
    std::string fileOfPlayer(const char* ending) const;
    void writeFile(const char* ending, const OctetsStream& content) const;
    bool readFile(const char* ending, OctetsStream& content) const;
    void loadOpers();
    void loadRest();
    void saveRest() const;
    void saveInNextTurn();

    int m_lastNumber = 0;
    int m_session = 0;
    // "rd_1_ayla"; empty before the first `load`.
    std::string m_player;
    WaitingProgress m_progress;
    bool m_isSavePosted = false;
    bool m_isNewLogin = false;
    mutable std::string m_savedRest = "{}";
    // Files that found no room, by their path.
    mutable std::map<std::string, OctetsStream> m_unsaved;
};

inline CacheWebserversData& waiting() {
    return *CacheWebserversData::getInstance();
}

}  // namespace Orvanta
