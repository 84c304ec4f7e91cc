#pragma once

#include <map>
#include <string>
#include <vector>

namespace Orvanta {

// Actions that an AI repeats, each after its interval.
struct AIActionList {
    std::vector<float> actIntervals;
    std::vector<std::string> actionTypes;
    std::vector<std::string> actionParams;
};

// Actions that an AI takes when its hp falls.
struct AIHpActionList {
    bool triggerOnce = true;
    std::vector<float> hpPers;
    std::vector<std::string> actionTypes;
    std::vector<std::string> actionParams;
};

// How an entity moves, flees, chases, waits and fights on its own.
struct AIDataInfo {
    std::string Name;
    std::string type;
    int MoveType = 1;
    float FleeHpPer = 0;
    float FleeProbability = 0;
    float FleeDistance = 0;
    float ChaseProbability = 0;
    float MinWanderRange = 0;
    float MaxWanderRange = 0;
    float MinWanderWaitTime = 0;
    float MaxWanderWaitTime = 0;
    float MinWaitInterval = 0;
    float MaxWaitInterval = 0;
    float MinFightAtkTimes = 0;
    float MaxFightAtkTimes = 0;
    AIActionList loopBehavior;
    AIActionList randomBehavior;
    AIHpActionList hpBehavior;
    std::vector<std::string> skillIds;

    struct Thief {
        float posDx = 0;
        float minRespondTime = 0;
        float maxRespondTime = 0;
        float runDis = 0;
        int runDir = -1;
        float maxWaitTime = 0;
    } thief;

    struct Curer {
        float detectRange = 0;
        float waringHpPer = 0;
    } curer;

    struct Follower {
        std::string followName;
        float posDx = 0;
        float maxRange = 0;
    } follower;
};

// The AI profiles by name. The first of a name stays.
class AIDataTable {
public:
    void loadAIDataXML();
    void addAIDataInfo(const std::string& name, const AIDataInfo& info);
    AIDataInfo* getAIDataInfoByName(const std::string& name);

    std::map<std::string, AIDataInfo> m_aiDataInfoMap;
};

}  // namespace Orvanta
