#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "core/base/Observable.h"
#include "features/equipment/growth/GrowthFormulas.h"
#include "features/equipment/growth/IEquipFuncObserver.h"
#include "record/UnsentChoice.h"
#include "record/json/Json.h"

namespace Orvanta {

class EquipData;

// What a level of strengthening adds, and the copper for the next one.
struct EquipForceCfg {
    float add = 0;
    float cost = 0;
};

// The growth of equipment: what its levels are worth, and the requests that change them.
class EquipFuncMgr : public Observable<IEquipFuncObserver> {
public:
    using ForceDone = std::function<void(bool isOk, int critLevel)>;
    using Done = std::function<void(bool isOk)>;

    static EquipFuncMgr* getInstance();

    // Replaces the strengthening table.
    void loadConfig(const JsonValue& config);
    void onGameInited();
    // A level that the table lacks has the entry of its highest one.
    EquipForceCfg getForceCfg(int level) const;

    // Sets the refining level and computes the properties from it.
    void refreshEquipProperty(EquipData* equip);
    void refreshEquipProperty(EquipData* equip, int strengtheningLevel, int refiningLevel);
    // With the refining level that it has.
    void clientFakeProperty(EquipData* equip);

    int getRefiningNeedExp(int level, int rarity) const;
    RefiningProgress getRefiningLevelByTotalExp(int totalExp, int rarity) const;
    bool isMaxRefinLevel(int level) const;
    int getEatExp(const EquipData* equip) const;
    int getEatExp(const std::vector<const EquipData*>& equips) const;
    int getEatExp(std::span<const int> instanceIds) const;
    // What nobody wears, but for `m_curEquipId`.
    std::vector<int> getAllEatableEquip() const;
    // For the automatic fill, which spares what is rare.
    std::vector<int> getAllEatableEquip(int maxCount, int excludedId) const;
    int getNeedTransferMaterialCount(const EquipData* source, const EquipData* target) const;
    // The first two attributes, "Atk+24"; that of the piece's part comes first.
    std::pair<std::string, std::string> makeAttrAddString(const EquipData* equip) const;

    // One at a time: while one is under way the others fail at once, and answer false.
    bool reqForce(int equipId, const ForceDone& done);
    bool reqAutoForce(int equipId, const ForceDone& done);
    bool reqRefin(int equipId, const std::vector<int>& materialIds, const Done& done);
    bool reqTransfer(int sourceId, int targetId, const Done& done);
    void statisticsForce(int newLevel, int levelsGained);

    int m_maxForceLevel = 0;
    std::map<int, EquipForceCfg> m_forceCfgMap;
    // The piece that the equipment window shows.
    int m_curEquipId = -1;

private:
    using ReplyHandler = std::function<void(bool isOk, const Value& reply)>;

    void countUnheardGrowth(int equipId, int levelBefore);
    bool send(const std::string& function, const ValueMap& values, const ReplyHandler& handle,
              const std::function<void()>& refuse);
    // Answers the critical level.
    int takeStrengthening(EquipData& equip, const Value& reply);
    void takeTransfer(EquipData& source, EquipData& target);

    const UnsentChoice m_curEquip = UnsentChoice::ofPieces({&m_curEquipId, 1});
};

}  // namespace Orvanta
