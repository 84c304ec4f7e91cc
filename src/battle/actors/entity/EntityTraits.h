#pragma once

#include <queue>

#include "battle/actors/CampType.h"
#include "battle/actors/entity/EntityProperty.h"
#include "battle/actors/entity/EntityTypes.h"
#include "battle/world/files/AddEntityParam.h"
#include "config/records/EntityRecords.h"

namespace Orvanta {

struct OfflineOppEntData;

// The plain values of a fighter: who it is and what it may do, as its record, the map and its buffs set them.
class EntityTraits {
public:
    // The id of its character's or monster's record.
    const std::string& getEntId() const { return m_entId; }
    void setEntId(const std::string& value) { m_entId = value; }
    const std::string& getGroupId() const { return m_groupId; }
    void setGroupId(const std::string& value) { m_groupId = value; }
    const std::string& getSourceFile() const { return m_sourceFile; }
    void setSourceFile(const std::string& value) { m_sourceFile = value; }
    const std::string& getHeadIconFile() const { return m_headIconFile; }
    void setHeadIconFile(const std::string& value) { m_headIconFile = value; }
    // Under this name the battle counts the damage that it deals.
    const std::string& getHostName() const { return m_hostName; }
    void setHostName(const std::string& value) { m_hostName = value; }
    // -1 for who is no character of the player.
    int getCharInstanceId() const { return m_charInstanceId; }
    void setCharInstanceId(int value) { m_charInstanceId = value; }
    JobType getJobType() const { return m_jobType; }
    void setJobType(JobType value) { m_jobType = value; }
    int getCurLev() const { return m_curLev; }
    void setCurLev(int value) { m_curLev = value; }
    CampType getCurCampType() const { return m_curCampType; }
    void setCurCampType(CampType value) { m_curCampType = value; }
    // -1 takes the table of its level.
    int getDropId() const { return m_dropId; }
    void setDropId(int value) { m_dropId = value; }

    bool getIsPlayer() const { return m_isPlayer; }
    void setIsPlayer(bool value) { m_isPlayer = value; }
    bool getIsTeamPlayer() const { return m_isTeamPlayer; }
    void setIsTeamPlayer(bool value) { m_isTeamPlayer = value; }
    bool getIsBoss() const { return m_isBoss; }
    void setIsBoss(bool value) { m_isBoss = value; }
    bool getIsBgNpc() const { return m_isBgNpc; }
    void setIsBgNpc(bool value) { m_isBgNpc = value; }
    bool getIsAssistEnt() const { return m_isAssistEnt; }
    void setIsAssistEnt(bool value) { m_isAssistEnt = value; }
    bool getIsTrap() const { return m_isTrap; }
    void setIsTrap(bool value) { m_isTrap = value; }
    // The map lets nobody strike it.
    bool getIsBystander() const { return m_isBystander; }
    void setIsBystander(bool value) { m_isBystander = value; }
    bool getIsBurstCaster() const { return m_isBurstCaster; }
    void setIsBurstCaster(bool value) { m_isBurstCaster = value; }
    // Stays inside the limits of the map.
    bool getIsLimitPos() const { return m_isLimitPos; }
    void setIsLimitPos(bool value) { m_isLimitPos = value; }
    bool getIsLimitDoor() const { return m_isLimitDoor; }
    void setIsLimitDoor(bool value) { m_isLimitDoor = value; }
    bool getIsCanDash() const { return m_isCanDash; }
    void setIsCanDash(bool value) { m_isCanDash = value; }
    bool getIsCanJump() const { return m_isCanJump; }
    void setIsCanJump(bool value) { m_isCanJump = value; }
    bool getIsInScaring() const { return m_isInScaring; }
    void setIsInScaring(bool value) { m_isInScaring = value; }
    bool getIsEndlessSp() const { return m_isEndlessSp; }
    void setIsEndlessSp(bool value) { m_isEndlessSp = value; }
    bool getIsCheckTriggerWhenAutoNormalFight() const { return m_isCheckTriggerWhenAutoNormalFight; }
    void setIsCheckTriggerWhenAutoNormalFight(bool value) { m_isCheckTriggerWhenAutoNormalFight = value; }
    bool getIsCaskSkillOnDie() const { return m_isCaskSkillOnDie; }
    void setIsCaskSkillOnDie(bool value) { m_isCaskSkillOnDie = value; }
    // From its skill on death on, nothing hits it.
    bool getCastSkillOnDieDone() const { return m_castSkillOnDieDone; }
    void setCastSkillOnDieDone(bool value) { m_castSkillOnDieDone = value; }

    const EntityProperty& getHpProperty() const { return m_hpProperty; }
    void setHpProperty(const EntityProperty& value) { m_hpProperty = value; }
    const EntityProperty& getSpeedProperty() const { return m_speedProperty; }
    void setSpeedProperty(const EntityProperty& value) { m_speedProperty = value; }
    const EntityProperty& getDefenceProperty() const { return m_defenceProperty; }
    void setDefenceProperty(const EntityProperty& value) { m_defenceProperty = value; }
    const EntityProperty& getCriticalProperty() const { return m_criticalProperty; }
    void setCriticalProperty(const EntityProperty& value) { m_criticalProperty = value; }
    const EntityProperty& getAttackProperty() const { return m_attackProperty; }
    void setAttackProperty(const EntityProperty& value) { m_attackProperty = value; }
    const EntityProperty& getPenetrationProperty() const { return m_penetrationProperty; }
    void setPenetrationProperty(const EntityProperty& value) { m_penetrationProperty = value; }
    const EntityProperty& getDodgeProperty() const { return m_dodgeProperty; }
    void setDodgeProperty(const EntityProperty& value) { m_dodgeProperty = value; }
    const EntityProperty& getHitRateProperty() const { return m_hitRateProperty; }
    void setHitRateProperty(const EntityProperty& value) { m_hitRateProperty = value; }
    const EntityProperty& getSkillProperty() const { return m_skillProperty; }
    void setSkillProperty(const EntityProperty& value) { m_skillProperty = value; }

    // The hit points of one bar of the boss's strip.
    float getPerHpOne() const { return m_perHpOne; }
    void setPerHpOne(float value) { m_perHpOne = value; }
    // Energy, from 0 to 100.
    float getCurSp() const { return m_curSp; }
    void setCurSp(float value) { m_curSp = value; }
    float getCurSuperArmor() const { return m_curSuperArmor; }
    void setCurSuperArmor(float value) { m_curSuperArmor = value; }
    float getHpRecoverValue() const { return m_hpRecoverValue; }
    void setHpRecoverValue(float value) { m_hpRecoverValue = value; }
    float getHpRecoverRatio() const { return m_hpRecoverRatio; }
    void setHpRecoverRatio(float value) { m_hpRecoverRatio = value; }
    float getSkillCDDecValue() const { return m_skillCDDecValue; }
    void setSkillCDDecValue(float value) { m_skillCDDecValue = value; }
    float getSkillCDRatio() const { return m_skillCDRatio; }
    void setSkillCDRatio(float value) { m_skillCDRatio = value; }
    float getFinalDamagePercent() const { return m_finalDamagePercent; }
    void setFinalDamagePercent(float value) { m_finalDamagePercent = value; }
    float getSkillSuckRatio() const { return m_skillSuckRatio; }
    void setSkillSuckRatio(float value) { m_skillSuckRatio = value; }
    float getSkillSuckValue() const { return m_skillSuckValue; }
    void setSkillSuckValue(float value) { m_skillSuckValue = value; }
    // Both only rise.
    float getDamageBouncePercent() const { return m_damageBouncePercent; }
    void setDamageBouncePercent(float value) {
        m_damageBouncePercent = std::max(m_damageBouncePercent, value);
    }
    float getDamageBounceProb() const { return m_damageBounceProb; }
    void setDamageBounceProb(float value) { m_damageBounceProb = std::max(m_damageBounceProb, value); }

    float getSeekRange() const { return m_seekRange; }
    void setSeekRange(float value) { m_seekRange = value; }
    // Seconds between two attacks.
    float getCurAtkSpd() const { return m_curAtkSpd; }
    void setCurAtkSpd(float value) { m_curAtkSpd = value; }
    float getCurAttackDelay() const { return m_curAttackDelay; }
    void setCurAttackDelay(float value) { m_curAttackDelay = value; }
    const std::string& getCurExcuteAIDataId() const { return m_curExcuteAIDataId; }
    void setCurExcuteAIDataId(const std::string& value) { m_curExcuteAIDataId = value; }
    const std::string& getCurChooseSkillId() const { return m_curChooseSkillId; }
    void setCurChooseSkillId(const std::string& value) { m_curChooseSkillId = value; }
    const std::queue<std::string>& getCurExcuteSkillIdQueue() const { return m_curExcuteSkillIdQueue; }
    void setCurExcuteSkillIdQueue(const std::queue<std::string>& value) { m_curExcuteSkillIdQueue = value; }
    bool getIsAISleep() const { return m_isAISleep; }
    void setIsAISleep(bool value) { m_isAISleep = value; }
    // How many reasons keep the AI asleep.
    int getAiSleepCount() const { return m_aiSleepCount; }
    void setAiSleepCount(int value) { m_aiSleepCount = value; }
    const EntityMapAIParam& getMapAiParam() const { return m_mapAiParam; }
    void setMapAiParam(const EntityMapAIParam& value) { m_mapAiParam = value; }

    const EntityEnterWorldParam& getEnterWorldParam() const { return m_enterWorldParam; }
    void setEnterWorldParam(const EntityEnterWorldParam& value) { m_enterWorldParam = value; }
    EntityEnterWorldParam& getEnterWorldParam() { return m_enterWorldParam; }
    bool getIsFirstActivate() const { return m_isFirstActivate; }
    void setIsFirstActivate(bool value) { m_isFirstActivate = value; }
    bool getIsActivateEvent() const { return m_isActivateEvent; }
    void setIsActivateEvent(bool value) { m_isActivateEvent = value; }
    // Seconds since it was activated.
    float getActiveTime() const { return m_activeTime; }
    void setActiveTime(float value) { m_activeTime = value; }

    const EntityActionInfo& getActionInfo() const { return m_actionInfo; }
    void setActionInfo(const EntityActionInfo& value) { m_actionInfo = value; }
    // Takes the place of all its idle movements.
    const std::string& getIdleAct() const { return m_idleAct; }
    void setIdleAct(const std::string& value) { m_idleAct = value; }
    float getFlyHeight() const { return m_flyHeight; }
    void setFlyHeight(float value) { m_flyHeight = value; }
    float getTalkNodeDx() const { return m_talkNodeDx; }
    void setTalkNodeDx(float value) { m_talkNodeDx = value; }
    float getTalkNodeDy() const { return m_talkNodeDy; }
    void setTalkNodeDy(float value) { m_talkNodeDy = value; }
    float getCurOnGroundHeight() const { return m_curOnGroundHeight; }
    void setCurOnGroundHeight(float value) { m_curOnGroundHeight = value; }
    // The share of its speed that it loses while it touches others.
    float getCurInteractResis() const { return m_curInteractResis; }
    void setCurInteractResis(float value) { m_curInteractResis = value; }
    OperateKeyType getCurOperKeyType() const { return m_curOperKeyType; }

    // How fast the skills that play a movement run.
    const std::map<std::string, float>& getActOriginScale() const { return m_actOriginScale; }
    void setActOriginScale(std::map<std::string, float> scales) { m_actOriginScale = std::move(scales); }
    float getSourceScaleOfAct(const std::string& actName) const {
        const auto found = m_actOriginScale.find(actName);
        return found == m_actOriginScale.end() ? 1 : found->second;
    }

protected:
    std::string m_entId;
    std::string m_groupId;
    std::string m_sourceFile;
    std::string m_headIconFile;
    std::string m_hostName;
    int m_charInstanceId = -1;
    JobType m_jobType = static_cast<JobType>(-1);
    int m_curLev = 0;
    CampType m_curCampType = CampType::Player;
    int m_dropId = -1;
    bool m_isPlayer = false;
    bool m_isTeamPlayer = false;
    bool m_isBoss = false;
    bool m_isBgNpc = false;
    bool m_isAssistEnt = false;
    bool m_isTrap = false;
    bool m_isBystander = false;
    bool m_isBurstCaster = false;
    bool m_isLimitPos = false;
    bool m_isLimitDoor = false;
    bool m_isCanDash = true;
    bool m_isCanJump = true;
    bool m_isInScaring = false;
    bool m_isEndlessSp = false;
    bool m_isCheckTriggerWhenAutoNormalFight = false;
    bool m_isCaskSkillOnDie = false;
    bool m_castSkillOnDieDone = false;
    EntityProperty m_hpProperty;
    EntityProperty m_speedProperty;
    EntityProperty m_defenceProperty;
    EntityProperty m_criticalProperty;
    EntityProperty m_attackProperty;
    EntityProperty m_penetrationProperty;
    EntityProperty m_dodgeProperty;
    EntityProperty m_hitRateProperty;
    EntityProperty m_skillProperty;
    float m_perHpOne = 800;
    float m_curSp = 0;
    float m_curSuperArmor = 0;
    float m_hpRecoverValue = 0;
    float m_hpRecoverRatio = 0;
    float m_skillCDDecValue = 0;
    float m_skillCDRatio = 1;
    float m_finalDamagePercent = 1;
    float m_skillSuckRatio = 0;
    float m_skillSuckValue = 0;
    float m_seekRange = 0;
    float m_curAtkSpd = 2;
    float m_curAttackDelay = 0;
    std::string m_curExcuteAIDataId;
    std::string m_curChooseSkillId;
    std::queue<std::string> m_curExcuteSkillIdQueue;
    bool m_isAISleep = true;
    int m_aiSleepCount = 0;
    EntityMapAIParam m_mapAiParam;
    EntityEnterWorldParam m_enterWorldParam;
    bool m_isFirstActivate = false;
    bool m_isActivateEvent = false;
    float m_activeTime = 0;
    EntityActionInfo m_actionInfo;
    std::string m_idleAct;
    float m_flyHeight = 0;
    float m_talkNodeDx = 0;
    float m_talkNodeDy = 0;
    float m_curOnGroundHeight = 200;
    float m_curInteractResis = 0;
    OperateKeyType m_curOperKeyType = OperateKeyType::None;
    float m_damageBouncePercent = 0;
    float m_damageBounceProb = 0;
    std::map<std::string, float> m_actOriginScale;
};

}  // namespace Orvanta
