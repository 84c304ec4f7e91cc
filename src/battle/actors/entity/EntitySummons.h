#pragma once

#include "battle/actors/CampType.h"
#include "battle/actors/entity/EntityTypes.h"
#include "config/records/EntityRecords.h"

namespace Orvanta {

class EntityObject;

// What a fighter summons by the clock, and who summoned it. A link ends on both sides with either fighter.
class EntitySummons {
public:
    explicit EntitySummons(EntityObject& entity) : m_entity(entity) {}

    // Takes all of the settings below.
    void setFromRecord(const NPCEntInfo& info);
    void setSummonObjs(const std::vector<EntSummonObjInfo>& objs) { m_summonObjs = objs; }
    void setSummonProbs(const std::vector<float>& weights) { m_summonProbs = weights; }
    void setSummonDesPosDx(float dx) { m_summonDesPosDx = dx; }
    // Mean and spread of the time between two summons.
    void setPTAvg(float seconds) { m_pTAvg = seconds; }
    void setPTVal(float seconds) { m_pTVal = seconds; }
    void setMaxExistSumObjNum(int count) { m_maxExistSumObjNum = count; }
    // -1 is no limit.
    void setTotalSumObjNum(int count) { m_totalSumObjNum = count; }
    void setSummonActName(const std::string& name) { m_summonActName = name; }

    void update(float dt);

    EntityObject* getParentObj() const { return m_parentObj; }
    // Null ends the link.
    void setParentObj(EntityObject* summoner);
    const std::vector<EntityObject*>& getCurChildrenObjs() const { return m_curChildrenObjs; }
    void forgetChild(const std::string& name);
    void releaseChildren();

private:
    void forgetDeadChildren();
    void drawInterval();
    void summon();
    EntityObject* _summonAEntToWorld(const EntSummonObjInfo& info, const std::string& name, float x,
                                     float scale);

    EntityObject& m_entity;
    EntityObject* m_parentObj = nullptr;
    std::vector<EntityObject*> m_curChildrenObjs;

    std::vector<EntSummonObjInfo> m_summonObjs;
    std::vector<float> m_summonProbs;
    float m_summonDesPosDx = 0;
    float m_pTAvg = 0;
    float m_pTVal = 0;
    int m_maxExistSumObjNum = 0;
    int m_totalSumObjNum = 0;
    std::string m_summonActName;

    float m_summonElapsed = 0;
    float m_summonInterval = 0;
    int m_summonedCount = 0;
};

}  // namespace Orvanta
