/*
 * Fills the map of AI profiles from an XML file, guided by field lists that pair attribute names
 * with members. Each AIDataInfo element becomes one local record: its own attributes are read
 * first, then its child elements fill the nested parts, and the finished record goes into the map
 * under its Name. The third entry of a numeric or boolean field is the value for a missing
 * attribute.
 */
#include "config/tables/AIDataTable.h"

#include <tinyxml.h>

#include "config/reading/TableFiles.h"

namespace Orvanta {
namespace {

// A parameter may hold commas.
constexpr const char* kParamSeparator = "^";

const Fields<AIDataInfo> kProfileFields{
    {"Name", &AIDataInfo::Name},
    {"type", &AIDataInfo::type},
    {"MoveType", &AIDataInfo::MoveType, 1},
    {"FleeHpPer", &AIDataInfo::FleeHpPer},
    {"FleeProbability", &AIDataInfo::FleeProbability},
    {"FleeDistance", &AIDataInfo::FleeDistance},
    {"ChaseProbability", &AIDataInfo::ChaseProbability},
    {"MinWanderRange", &AIDataInfo::MinWanderRange},
    {"MaxWanderRange", &AIDataInfo::MaxWanderRange},
    {"MinWanderWaitTime", &AIDataInfo::MinWanderWaitTime},
    {"MaxWanderWaitTime", &AIDataInfo::MaxWanderWaitTime},
    {"MinWaitInterval", &AIDataInfo::MinWaitInterval},
    {"MaxWaitInterval", &AIDataInfo::MaxWaitInterval},
    {"MinFightAtkTimes", &AIDataInfo::MinFightAtkTimes},
    {"MaxFightAtkTimes", &AIDataInfo::MaxFightAtkTimes},
};

const Fields<AIActionList> kActionFields{
    {"actIntervals", &AIActionList::actIntervals},
    {"actionTypes", &AIActionList::actionTypes},
    {"actionParams", &AIActionList::actionParams, kParamSeparator},
};

const Fields<AIHpActionList> kHpActionFields{
    {"triggerOnce", &AIHpActionList::triggerOnce, true},
    {"hpPers", &AIHpActionList::hpPers},
    {"actionTypes", &AIHpActionList::actionTypes},
    {"actionParams", &AIHpActionList::actionParams, kParamSeparator},
};

const Fields<AIDataInfo> kSkillFields{{"skillIds", &AIDataInfo::skillIds}};

// These defaults need the ThiefAIData element to exist. With the element but no maxWaitTime the
// value is 5; without the element the struct's own 0 stays.
const Fields<AIDataInfo::Thief> kThiefFields{
    {"posDx", &AIDataInfo::Thief::posDx},
    {"minRespondTime", &AIDataInfo::Thief::minRespondTime},
    {"maxRespondTime", &AIDataInfo::Thief::maxRespondTime},
    {"runDis", &AIDataInfo::Thief::runDis},
    {"runDir", &AIDataInfo::Thief::runDir, -1},
    {"maxWaitTime", &AIDataInfo::Thief::maxWaitTime, 5},
};

const Fields<AIDataInfo::Curer> kCurerFields{
    {"detectRange", &AIDataInfo::Curer::detectRange, 150},
    {"waringHpPer", &AIDataInfo::Curer::waringHpPer, 30},
};

// As with the thief, an element without posDx gives 150 and one without maxRange 1200, while a
// profile with no such element keeps 0 for both.
const Fields<AIDataInfo::Follower> kFollowerFields{
    {"followName", &AIDataInfo::Follower::followName},
    {"posDx", &AIDataInfo::Follower::posDx, 150},
    {"maxRange", &AIDataInfo::Follower::maxRange, 1200},
};

}  // namespace

void AIDataTable::loadAIDataXML() {
    // Since emplace never replaces an entry, a reload without this would keep the old profiles.
    m_aiDataInfoMap.clear();
    forEachElement("data/ai/AIDataInfo.xml", "AIDataInfo", [this](const TiXmlElement& element) {
        AIDataInfo info;
        kProfileFields.read(&element, info);
        readChild(&element, "LoopBehaviorData", kActionFields, info.loopBehavior);
        readChild(&element, "RandomBehaviorData", kActionFields, info.randomBehavior);
        readChild(&element, "HpBehaviorData", kHpActionFields, info.hpBehavior);
        // The skill ids belong to the profile itself, so this child writes to the same record as
        // kProfileFields. An attribute added to both lists would be read twice, the later read
        // winning.
        readChild(&element, "RegularSkillData", kSkillFields, info);
        readChild(&element, "ThiefAIData", kThiefFields, info.thief);
        readChild(&element, "FollowerAIData", kFollowerFields, info.follower);
        readChild(&element, "CurerAIData", kCurerFields, info.curer);
        addAIDataInfo(info.Name, info);
    });
}

void AIDataTable::addAIDataInfo(const std::string& name, const AIDataInfo& info) {
    m_aiDataInfoMap.emplace(name, info);
}

AIDataInfo* AIDataTable::getAIDataInfoByName(const std::string& name) {
    return findRecord(m_aiDataInfoMap, name);
}

}  // namespace Orvanta
