#pragma once

#include <string>
#include <vector>

#include "core/base/Singleton.h"
#include "record/types/OperInfo.h"

namespace Orvanta {

// Kinds of waiting changes.
inline constexpr char OPTYPE_SKILL_LEV_UP[] = "skillLevUp";
inline constexpr char OPTYPE_EQUIP_CHANGE[] = "equipChange";
inline constexpr char OPTYPE_UPLOAD_ACH[] = "uploadAch";
inline constexpr char OPTYPE_PET_GEM_SET[] = "petGemSet";
inline constexpr char OPTYPE_UNLOCK_MAP[] = "unlockMap";
inline constexpr char OPTYPE_GUIDE_MAP[] = "guideMap";  // the steps of the tutorial
inline constexpr char OPTYPE_ANTI_ADDICTION[] = "antiAddictionTime";

// Small changes that go to the server with the next login or upload. Each player has a file of them on each
// server, so that none is lost when the game ends.
class CacheWebserversData : public Singleton<CacheWebserversData> {
public:
    // With `save` the file follows at once.
    void insertOper(const std::string& kind, const std::string& body, bool save);
    // Takes the place of a waiting one of its kind.
    void setOper(const std::string& kind, const std::string& body, bool save);
    // The file, too.
    void clearOperList();
    // For a request to carry, so that no other one brings them, too. A pet's map of gems does no harm when it
    // comes twice, so it waits on until the server has it. The file follows, also below.
    std::vector<OperInfo> takeOpers();
    // When that request has failed. Where only the latest change of a kind counts, a newer one stays alone.
    void putBackOpers(const std::vector<OperInfo>& taken);
    // Those that the server has taken, as far as they still wait.
    void removeOpers(const std::vector<OperInfo>& delivered);

    // Of the present player and server. Until the next `load` all goes into that player's file, whoever logs
    // in meanwhile.
    void load();
    void save() const;

    // Oldest first.
    std::vector<OperInfo> m_operList;

private:
    int m_lastNumber = 0;
    std::string m_file;
};

}  // namespace Orvanta
