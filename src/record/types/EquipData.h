#pragma once

#include <string>
#include <vector>

#include "record/types/IDataIO.h"

namespace Orvanta {

struct EquipBaseDataInfo;

// One piece of equipment.
class EquipData : public IDataIO {
public:
    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    static int getNeedExp(int level);
    float getLevelExpPercentage() const;
    // Returns the levels gained.
    int addExp(int amount);
    void setCurLevel(int level);
    void setStrengtheningLv(int level);
    // Computes the level and the four properties anew.
    void refreshProperty();
    void clientFakeProperty();
    int getVisualBattlePoint() const;

    int getBaseAtk(const EquipBaseDataInfo* info) const;
    int getBaseDef(const EquipBaseDataInfo* info) const;
    int getBaseHp(const EquipBaseDataInfo* info) const;
    int getBaseSkill(const EquipBaseDataInfo* info) const;

    // The wearer, or -1. Forgets a character that wears something else by now.
    int getEquipCharInstanceId();
    // What breaking it down yields. Valid until the next call.
    const std::vector<std::string>& getBreakdownMaterials() const;

    std::string m_infoId;
    int m_saveInstanceId = -1;
    std::string m_titleA;
    std::string m_titleB;
    // 0 leaves it to the table.
    int m_baseAtk = 0;
    int m_baseDef = 0;
    int m_baseHp = 0;
    int m_baseSkill = 0;
    int m_level = 0;
    int m_exp = 0;
    int m_hp = 0;
    int m_hpType = 1;
    int m_atk = 0;
    int m_atkType = 1;
    int m_def = 0;
    int m_defType = 1;
    int m_skill = 0;
    int m_skillType = 1;
    int m_requireLevel = 0;
    int m_rarity = 0;
    int m_equipCharInstanceId = -1;
    int m_bindingCharInstanceId = -1;
    std::vector<std::string> m_effectIds;
    int m_strengtheningLv = 0;
    int m_refiningExp = 0;

    // The red dot of better equipment works with these.
    int m_noticeSlotIdx = 0;
    std::string m_noticeGroupKey;
};

}  // namespace Orvanta
