#include "battle/actors/entity/EntitySummons.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/states/EntityBehaviors.h"
#include "battle/world/files/EntranceTypes.h"
#include "battle/world/model/BaseWorld.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"

namespace Orvanta {
namespace {

float drawAround(float mean, float spread) {
    return mean + std::fabs(spread) * (2 * drawUnit() - 1);
}

}  // namespace

void EntitySummons::setFromRecord(const NPCEntInfo& info) {
    m_summonObjs = info.summonObjs;
    m_summonProbs.clear();
    for (const EntSummonObjInfo& summoned : info.summonObjs) m_summonProbs.push_back(summoned.prob);
    m_summonDesPosDx = info.desPosDx;
    m_pTAvg = info.PTAvg;
    m_pTVal = info.PTVal;
    m_maxExistSumObjNum = info.maxExistObjNum;
    m_totalSumObjNum = info.totalObjNum;
    m_summonActName = info.actName;
}

void EntitySummons::update(float dt) {
    if (m_summonObjs.empty()) return;
    forgetDeadChildren();
    if (m_totalSumObjNum != -1 && m_summonedCount >= m_totalSumObjNum) return;
    m_summonElapsed += dt;
    if (m_summonElapsed <= m_summonInterval || std::ssize(m_curChildrenObjs) >= m_maxExistSumObjNum) return;
    drawInterval();
    summon();
}

void EntitySummons::forgetDeadChildren() {
    for (std::size_t i = m_curChildrenObjs.size(); i-- > 0;)
        if (m_curChildrenObjs[i]->getIsDie()) m_curChildrenObjs[i]->setParentObj(nullptr);
}

// The more summons live, the longer the next one takes.
void EntitySummons::drawInterval() {
    const auto most = static_cast<float>(m_maxExistSumObjNum);
    m_summonElapsed = 0;
    m_summonInterval =
        most / (most - static_cast<float>(m_curChildrenObjs.size())) * drawAround(m_pTAvg, m_pTVal);
}

void EntitySummons::summon() {
    const EntSummonObjInfo* info = findRecordAt(m_summonObjs, ChooseProbability(m_summonProbs));
    if (!info) return;
    m_entity.behaviors().playGesture(m_summonActName);

    const std::string name = m_entity.getName() + "_summon" + std::to_string(m_summonedCount);
    const float x = drawAround(m_entity.getPositionX() + m_summonDesPosDx, info->desVal);
    const float scale = info->scale > 0 && m_entity.getScaleX() < 0 ? -info->scale : info->scale;
    if (_summonAEntToWorld(*info, name, x, scale)) ++m_summonedCount;
}

EntityObject* EntitySummons::_summonAEntToWorld(const EntSummonObjInfo& info, const std::string& name,
                                                float x, float scale) {
    AddEntityParam param{.id = info.id,
                         .name = name,
                         .posX = x,
                         .scaleX = scale,
                         .scaleY = std::fabs(scale),
                         .campType = info.CampID,
                         .AIDataId = info.AIDataId,
                         .scriptName = info.AIScriptName,
                         .faceDir = static_cast<int>(m_entity.getCurFaceDir())};
    param.enterParam.appearType = kAppearInCloud;
    BaseWorld* world = worldOf(m_entity);
    EntityObject* child = world ? world->createEntityByParam(param) : nullptr;
    if (!child) return nullptr;
    child->setParentObj(&m_entity);
    world->addNpc(child, 0);
    return child;
}

void EntitySummons::setParentObj(EntityObject* summoner) {
    if (m_parentObj) std::erase(m_parentObj->summons().m_curChildrenObjs, &m_entity);
    m_parentObj = summoner;
    if (summoner) summoner->summons().m_curChildrenObjs.push_back(&m_entity);
}

void EntitySummons::forgetChild(const std::string& name) {
    const auto child = std::ranges::find(m_curChildrenObjs, name, &Node::getName);
    if (child != m_curChildrenObjs.end()) (*child)->setParentObj(nullptr);
}

void EntitySummons::releaseChildren() {
    for (EntityObject* child : std::vector(m_curChildrenObjs)) child->onParentDie();
}

}  // namespace Orvanta
