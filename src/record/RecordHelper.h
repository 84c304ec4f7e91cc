#pragma once

#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "config/GameTypes.h"
#include "core/base/Singleton.h"
#include "record/types/AidEntData.h"
#include "record/types/CharacterData.h"
#include "record/types/EquipData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/StageRecordInfo.h"
#include "record/types/TeamProgress.h"

namespace Orvanta {

struct EntityBaseVisualInfo;

// Collects what a battle, a draw or a purchase gives, until the server has accepted it and the batch is
// applied. Whoever ends such an operation deletes the instance: keep no pointer into it.
class RecordHelper : public Singleton<RecordHelper> {
public:
    RecordHelper();
    ~RecordHelper() override;

    // -1 takes the next free instance id. An unknown character gives an empty record that is not kept.
    CharacterData* createPlayerRole(const std::string& infoId, int instanceId);
    EquipData* createEquip(const std::string& equipId);
    // These four give the entity that the player owns already, if there is one; null for an unknown id.
    ForgeEntData* createForgeEnt(const std::string& infoId);
    AidEntData* createAidRole(const std::string& infoId);
    PolicyEntData* createPolicyRole(const std::string& infoId);
    PolicyChartData* createPolicyData(const std::string& infoId);

    // So many of anything that a reward can name. Whom the player has already doesn't come twice.
    void collect(ItemType type, const std::string& id, int count);

    // Return the pending count.
    int createMaterial(const std::string& id, int count);
    int createItem(const std::string& id, int count);
    int createFragment(const std::string& id, int count);
    int createPetGem(const std::string& id, int count);
    int createExtraItem(const std::string& id, int count);
    int createTreasureItem(const std::string& id, int count);
    void changeGold(int amount);
    // Copper.
    void changeSilver(int amount);
    void changePetExp(int amount);
    // Answers what the team will owe to it.
    TeamRise changeTeamExp(int amount);
    // Before the rest: the server tells the level when it accepts a win.
    void applyTeamExp();
    void checkGetNewRoleAchievement(JobType job);

    void syncWithGameRecord();
    // The record is a new one: no id that it knows goes to somebody else.
    void followRecord();
    void syncStageTmpInfo();
    // After a won stage: what it unlocks, and its stars.
    bool checkHasUnlockStageAndSection(const std::string& stageName);

    void removeInfoExcept(int charInstanceId);
    void syncFirstChoosePlayerRoleToRecord(int charInstanceId);
    void syncRoleEquip(int charInstanceId, const std::map<CharacterEquipType, int>& equips);
    std::string getTmpPlayerName() const { return m_tmpPlayerName; }
    void setTmpPlayerName(const std::string& name) { m_tmpPlayerName = name; }

    int m_curUnlockSkillIdx = -1;
    std::string m_tmpPlayerName = "Player";

    // By instance id, each with the id that the next one gets; -1 until the first is made.
    std::map<int, CharacterData> m_tmpCharacterEntMap;
    int m_tmpCharacterEntSn = -1;
    std::map<int, EquipData> m_tmpEquipMap;
    int m_tmpEquipSn = -1;
    std::map<int, AidEntData> m_tmpAidEntMap;
    int m_tmpAidEntSn = -1;
    std::map<int, PolicyEntData> m_tmpPolicyEntMap;
    int m_tmpPolicyEntSn = -1;
    std::map<int, ForgeEntData> m_tmpForgeEntMap;
    int m_tmpForgeEntSn = -1;
    std::map<int, PolicyChartData> m_tmpPolicyMap;
    int m_tmpPolicySn = -1;

    std::map<std::string, int> m_tmpMaterialMap;
    std::map<std::string, int> m_tmpItemMap;
    std::map<std::string, int> m_tmpFragmentMap;
    std::map<std::string, int> m_tmpPetGemMap;
    std::map<std::string, int> m_tmpExtraItemMap;
    std::map<std::string, int> m_tmpTreasureItemMap;
    int m_tmpPetExp = 0;
    int m_tmpTeamExp = 0;
    int m_tmpGold = 0;
    int m_tmpCopper = 0;
    int m_tmpEnergy = 0;
    // Other money, by the codes of its items.
    std::map<std::string, int> m_tmpCoinMap;

    std::vector<std::string> m_tmpUnlockStageNames;
    int m_tmpUnlockSectionIdx = -1;
    std::unordered_map<std::string, StageRecordInfo> m_tmpStageRecordInfos;

private:
    void collectMoney(const std::string& id, int amount);
    void wearFirstEquips(CharacterData& character, const EntityBaseVisualInfo& look);
    void stageUnlocks(const std::string& wonStage);
    void stageNextSection(int wonSection);
    void stageNewRecord(const std::string& stageName);
    // The won stage's; what the record holds of it when the stage's entry left none.
    StageRecordInfo& pendingStage(const std::string& stageName);

    CharacterData m_unknownCharacter;
};

}  // namespace Orvanta
