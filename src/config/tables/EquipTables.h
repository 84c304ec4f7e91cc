#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "config/records/ItemRecords.h"

namespace Orvanta {

struct EquipBaseDataInfo : ItemDataInfoBase {
    std::string ApartName;
    std::string SkinId;
    std::string visualEffectId;
    // The set that lists this piece.
    std::string equipSetId;
    // The jobs that may wear it; -1 stands for all.
    std::vector<int> CharacterType;
    int Color = 3;
    std::vector<int> BuffIds;
    std::vector<int> BuffProbs;
    int Atk = 0;
    int Def = 0;
    int Hp = 0;
    int Skill = 0;
    float CriProb = 0;
    float CriVal = 0;
    float Accuracy = 0;
    float ArmorBreak = 0;
    int RequireLevel = 0;
};

struct EquipSetInfo {
    std::string Id;
    std::string Title;
    std::string Desc;
    // In step.
    std::vector<int> addTypes;
    std::vector<int> addParams;
    std::vector<std::string> equips;
    int Rarity = 0;
    std::string SrcName;
};

// Who works in the forge, and what they add to it.
struct ForgeEntInfo {
    std::string name;
    std::string charId;
    std::string desc;
    std::map<ForgeAttachType, float> attach;
};

struct ForgeItemTableInfo {
    std::string materialType;
    int count = 0;
};

// Equipment, its sets and the forge.
class EquipTables {
public:
    void loadEquipInfo();
    // Unlike items, a later record of an id wins.
    void addEquipInfo(const std::string& id, const EquipBaseDataInfo& info);
    EquipBaseDataInfo* getEquipDataInfoById(const std::string& id);
    CharacterEquipType getCharEquipTypeByTypeStr(const std::string& slot) const;
    // Any piece that fits, or an empty text.
    std::string chooseEquipInfoIdByJobAndRarity(const std::string& slot, JobType job, int rarity);
    // What the forge makes of materials of this quality; an empty text when no such piece exists.
    std::string getEquipIdByQuality(int quality, ForgeEquipType type);

    void loadEquipSetXML();
    void addEquipSetInfo(const std::string& id, const EquipSetInfo& info);
    void setNwEquipSetInfo(const EquipSetInfo& info);
    // Tells each piece its set, after the online configuration has changed either.
    void rebuildEquipSetInfo();

    void addForgeEntInfo(const std::string& id, const ForgeEntInfo& info);
    ForgeEntInfo* getForgeEntInfoMapByName(const std::string& id);
    void addForgeItemTableInfo(const std::string& id, const std::vector<ForgeItemTableInfo>& info);
    std::vector<ForgeItemTableInfo> getForgeItemTableInfoMapByName(const std::string& id) const;

    std::map<std::string, EquipBaseDataInfo> m_equipInfoMap;
    std::map<std::string, EquipSetInfo> m_equipSetInfoMap;
    // From a piece to its set.
    std::map<std::string, std::string> m_equipSetIndex;

private:
    // Those that the job can wear, or all.
    std::vector<std::string> findEquipIds(const std::string& slot, std::optional<JobType> job,
                                          int rarity) const;

    std::map<std::string, ForgeEntInfo> m_forgeEntInfoMap;
    std::map<std::string, std::vector<ForgeItemTableInfo>> m_forgeItemTableInfoMap;
};

}  // namespace Orvanta
