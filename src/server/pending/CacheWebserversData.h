#pragma once

#include <map>
#include <string>

#include "core/base/Singleton.h"
#include "core/files/OctetsStream.h"

namespace Orvanta {

// Kinds of waiting changes.
inline constexpr char OPTYPE_SKILL_LEV_UP[] = "skillLevUp";
inline constexpr char OPTYPE_EQUIP_CHANGE[] = "equipChange";
inline constexpr char OPTYPE_UPLOAD_ACH[] = "uploadAch";
inline constexpr char OPTYPE_PET_GEM_SET[] = "petGemSet";
inline constexpr char OPTYPE_UNLOCK_MAP[] = "unlockMap";
inline constexpr char OPTYPE_GUIDE_MAP[] = "guideMap";  // the steps of the tutorial
inline constexpr char OPTYPE_ANTI_ADDICTION[] = "antiAddictionTime";

// The file of all that the game did at once, or has to ask for, and that the server hasn't confirmed. It lies
// on the device, apart for each player on each server, so that neither a bad connection nor the game's end
// loses any. What is in it belongs to `WaitingBattles`, `WaitingChanges`, `WaitingFormation`,
// `WaitingProgress` and `OpenOrders`.
class CacheWebserversData : public Singleton<CacheWebserversData> {
public:
    // Of the present player and server. Until the next `load` all goes into that player's file, whoever logs
    // in meanwhile.
    void load();
    void save() const;
    // For progress, which comes in many small steps.
    void saveInNextTurn();
    // Nothing waits for a new player, on whatever server, though an earlier one had the name.
    void beginAccount(const std::string& account);
    // Grows with each `load`: what was begun before isn't the present player's.
    int getSession() const { return m_session; }

    // For `WaitingChanges`. With `save` the file follows at once.
    void insertOper(const std::string& kind, const std::string& body, bool save);
    // Takes the place of a waiting one of its kind.
    void setOper(const std::string& kind, const std::string& body, bool save);
    // The file, too.
    void clearOperList();

private:
    std::string fileOfPlayer(const char* ending) const;
    void writeFile(const OctetsStream& content) const;
    OctetsStream readFile(const char* ending) const;

    int m_session = 0;
    // "rd_1_ayla"; empty before the first `load`.
    std::string m_player;
    bool m_isSavePosted = false;
    // Files that found no room, by their path.
    mutable std::map<std::string, OctetsStream> m_unsaved;
};

// For those to whom it belongs.
inline void saveWaiting() {
    CacheWebserversData::getInstance()->save();
}

}  // namespace Orvanta
