#pragma once

#include <array>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "config/GameTypes.h"
#include "record/types/IDataIO.h"
#include "record/types/LogicColorType.h"

namespace Orvanta {

class EntityProperty;
struct CharPropsData;

// One character: the player's own, an opponent's or a teammate's.
class CharacterData : public IDataIO {
public:
    // Stands in until a new player has chosen the first character.
    static constexpr char kPlaceholderId[] = "ASSA_Initial";

    void loadFromeRecord(IStreamIO& stream, int major, int minor) override;
    void saveToRecord(IStreamIO& stream) override;

    static int getNeedExp(int level);
    int getNeedExpToLevelUp() const;
    float getLevelExpPercentage() const;
    // Returns the levels gained. A character never rises above its team: `capped` tells that it stopped
    // there.
    int addExp(int amount, bool& capped);
    void setCurLevel(int level);

    void setPropsData(const CharPropsData& props);
    // Tells the achievements, too.
    int getVisualBattlePoint() const;
    int getTmpVisualBattlePoint() const;
    static int calcFightScoreWithStarLevel(int starLevel);
    int getRaritySpotNum() const;

    // Attack, defence, hit points and skill, as the server computed them.
    std::array<EntityProperty, 4> calcBasicBattleProperty(int level) const;
    // The same, computed here from everything that the player owns. A negative level is the team's.
    std::array<EntityProperty, 4> clientFakeBasicBattleProperty(int level) const;
    int clientFakeVisualBattlePoint() const;

    // Fills an empty slot only.
    void setSaveEquipData(CharacterEquipType slot, int equipInstanceId);
    void changeSaveEquipData(CharacterEquipType slot, int equipInstanceId);
    void setSaveSkillData(const std::string& skillId, int level);
    // -1 when not learnt.
    int getSkillLevelById(const std::string& skillId) const;
    void setSavePolicyData(int key, int value, int layout);
    void clearPolicyContentDataMap(int layout);

    std::string m_infoId;
    int m_saveInstanceId = -1;
    std::string m_saveTitle;
    int m_saveLevel = 1;
    int m_saveExp = 0;
    std::map<CharacterEquipType, int> m_saveEquipInstanceIdMap;
    int m_saveStarLevel = 1;
    std::vector<std::pair<std::string, int>> m_saveSkillMap;
    std::map<int, LogicColorType> m_saveColorMap;

    // While a formation window edits.
    int m_tmpUsePolicyDataInstanceId = 0;
    std::map<int, int> m_tmpPolicyContentDataMap;

    // Three formation layouts: the chart each uses, and the piece on each of its places.
    std::array<int, 3> m_saveUsePolicyDataInstanceIds{};
    std::array<int, 4> m_policyColorNums{};
    std::array<std::map<int, int>, 3> m_savePolicyContentDataMaps;
    int m_savePolicyContentIdx = 0;

    int m_advanceLv = 0;

    // Which of its red dots are on.
    bool m_hasSkillNotice = false;
    bool m_hasEquipNotice = false;
    bool m_hasAdvanceNotice = false;

    // Stand until the server has sent the real ones.
    int m_totalAtk = 1200;
    int m_totalDef = 20000;
    int m_totalHp = 1000000;
    int m_totalSkill = 3500;
    int m_power = 1000;
};

}  // namespace Orvanta
