#include "battle/actors/drops/EntityLoot.h"

#include "battle/actors/drops/DropObj.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/ui/controls/AutoFightSwitch.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/base/CallLater.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"
#include "core/base/RandomIndex.h"
#include "core/layout/ArmatureHelpers.h"
#include "player/rules/DemoStage.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

constexpr int kFirstClearTables = 100000;

int tableOfLevel(const NPCEntInfo& npc, int level) {
    for (const EntObjDrop& range : npc.drops)
        if (range.LowLevel <= level && level <= range.HighLevel) return range.DropTable;
    return -1;
}

const EntEpDrop* chooseChip(const std::vector<EntEpDrop>& chips) {
    if (chips.empty()) return nullptr;
    std::vector<float> weights;
    for (const EntEpDrop& chip : chips) weights.push_back(chip.prob);
    return findRecordAt(chips, ChooseProbability(weights));
}

}  // namespace

const std::vector<DropInfo>* EntityLoot::findTable() const {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const NPCEntInfo* npc = tables.getNPCEntInfoById(m_entity.getEntId());
    if (!npc) return nullptr;
    const int id =
        m_entity.getDropId() >= 0 ? m_entity.getDropId() : tableOfLevel(*npc, m_entity.getCurLev());
    if (id < 0) return nullptr;
    const StageGlobalInfoManager* session = findStageSession();
    if (session && currentMode().isOfChapters && session->getIsFirstPass())
        if (const auto* firstClear = tables.getDropTableByID(id + kFirstClearTables)) return firstClear;
    return tables.getDropTableByID(id);
}

std::vector<std::string> EntityLoot::roll() const {
    std::vector<std::string> rewards;
    if (const std::vector<DropInfo>* table = findTable())
        for (const DropInfo& row : *table)
            if (row.probability > randomShare()) rewards.push_back(row.drop);
    return rewards;
}

void EntityLoot::dropOnDeath() {
    for (const std::string& reward : roll()) m_entity.dropItem(reward, DropItemEffect::Plain, true);
}

void EntityLoot::dropInTurn() {
    constexpr float kGapSeconds = 0.2f;
    float delay = 0;
    for (const std::string& reward : roll()) {
        runAfter(m_entity, delay,
                 [this, reward] { m_entity.dropItem(reward, DropItemEffect::Plain, false); });
        delay += kGapSeconds;
    }
}

void EntityLoot::dropOnHit(int damage) {
    m_dropDamageTaken += static_cast<float>(damage);
    if (isHitDropDue()) {
        m_dropDamageTaken = 0;
        m_entity.dropItems(false, nullptr);
    }
    if (m_entity.getMapAiParam().isCoinDrop) showCoinSpray();
}

bool EntityLoot::isHitDropDue() const {
    const EntityMapAIParam& rule = m_entity.getMapAiParam();
    if (rule.perHitDrop) return true;
    if (rule.sufferHpPerDrop == 0)
        return rule.sufferHpValDrop != 0 && m_dropDamageTaken >= rule.sufferHpValDrop;
    return rule.sufferHpPerDrop <= m_dropDamageTaken / static_cast<float>(m_entity.getMaxHp());
}

void EntityLoot::showCoinSpray() {
    Armature* coins = createBattleArmature("texture/effect/common/Gold_StrikeEf2.csb", "Gold_StrikeEf2");
    if (!coins || !m_entity.getParent()) return;
    playOnceAndRemove(*coins);
    coins->setPosition(m_entity.getCenter());
    m_entity.getParent()->addChild(coins);
    coins->setAllGlobalZOrder(m_entity.getRealEffectZOrder());
}

void EntityLoot::giveEnergyOnHit(EntityObject& striker, const Vec2& position) {
    if ((!striker.getIsPlayer() && !currentMode().isOnlyWatched) || isInBurstMode(m_entity)) return;
    const EntEpDrop* chip = chooseChip(m_entity.getBeHitSpDrops());
    if (chip && chip->genEp != 0) _dropSpChip(striker, chip->genEp, position);
}

void EntityLoot::giveEnergyOnDeath(EntityObject& striker, const Vec2& position) {
    if (!striker.getIsPlayer() || getStageSetPlayerInfo("")) return;
    if (const EntEpDrop* chip = chooseChip(m_entity.getOnDieSpDrops()))
        _dropSpChip(striker, chip->genEp, position);
}

// As many orbs as each is worth.
void EntityLoot::_dropSpChip(EntityObject& target, float sp, const Vec2& position) {
    GameFrame* frame = GameFrame::s_pCurFrame;
    if (!frame || m_entity.isDeadOrDying() || !isBurstUnlocked()) return;
    const int count = static_cast<int>(sp + 1);
    for (int i = 0; i < count; ++i) {
        DropObj* orb = DropObj::createEnergyObj(0, position);
        if (!orb) return;
        orb->setTargetEnt(&target);
        orb->setPickUpCallback(
            [fighter = RefPtr(&target), count] { fighter->addSp(static_cast<float>(count)); });
        frame->addDropObj(orb);
    }
}

}  // namespace Orvanta
