#include "battle/actors/hits/triggeredEffects.h"

#include "battle/actors/effects/RecoverBuff.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/skills/EntitySkills.h"
#include "config/ConfigDataManager.h"
#include "config/records/SkillRecords.h"
#include "features/companions/souls/SoulMgr.h"
#include "features/equipment/EquipLookups.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

using Moment = SoulBuffCfg::Moment;

// The code of a piece's effect is its chance in percent on hitting, 100 more than that on being hit, and
// anything above that on entering.
constexpr int kBeHitCodes = 100;
constexpr int kEnterCodes = 200;

struct Triggered {
    SkillEffect* effect;
    bool mayBuff = true;
};

bool occurs(int code, Moment moment) {
    if (moment == Moment::enter) return code > kEnterCodes;
    if (moment == Moment::hit) return drawUnit() < static_cast<float>(code) * 0.01f;
    return code > kBeHitCodes && code <= kEnterCodes &&
           drawUnit() < static_cast<float>(code - kBeHitCodes) * 0.01f;
}

// Those of the equipment, then those of the soul.
std::vector<Triggered> roll(const EntityObject& wearer, Moment moment) {
    std::vector<Triggered> triggered;
    const CharacterData* character = findOwnCharacter(wearer.getCharInstanceId());
    if (!character) return triggered;
    const auto add = [&triggered](int effectId, bool mayBuff) {
        if (SkillEffect* effect = SkillEffect::createSkillEffectById(effectId))
            triggered.push_back({effect, mayBuff});
    };
    for (const auto& [slot, instanceId] : character->m_saveEquipInstanceIdMap) {
        const EquipBaseDataInfo* piece = findEquipKindOf(instanceId);
        const std::size_t count = piece ? std::min(piece->BuffIds.size(), piece->BuffProbs.size()) : 0;
        for (std::size_t i = 0; i < count; ++i)
            if (occurs(piece->BuffProbs[i], moment))
                add(piece->BuffIds[i], piece->BuffProbs[i] <= kBeHitCodes);
    }
    for (const SoulBuffCfg& buff :
         SoulMgr::getInstance()->getBuffDataByCharInstanceId(wearer.getCharInstanceId()))
        if (buff.buffType == moment && buff.detectOccur()) add(buff.buffId, true);
    return triggered;
}

bool isInUnbreakableSkill(const EntityObject& entity) {
    const SkillCompositeInfo* skill = entity.getCurSkillCompositeInfo();
    return skill && skill->isCanBreak != "yes";
}

}  // namespace

void checkBuffOnEnter(EntityObject& wearer) {
    for (const Triggered& triggered : roll(wearer, Moment::enter)) wearer.attachAEffect(triggered.effect);
}

void checkBuffOnHit(EntityObject& wearer, EntityObject& target, int damage) {
    for (const auto& [effect, mayBuff] : roll(wearer, Moment::hit)) {
        if (!effect->getIsBuff()) {
            if (!isInUnbreakableSkill(target)) target.attachAEffect(effect);
        } else if (mayBuff) {
            if (auto* heal = dynamic_cast<RecoverBuff*>(effect))
                heal->setCustomBaseHp(static_cast<float>(damage));
            wearer.attachAEffect(effect);
        }
    }
}

void checkBuffBeHit(EntityObject& wearer) {
    for (const Triggered& triggered : roll(wearer, Moment::beHit))
        if (triggered.effect->getIsBuff()) wearer.attachAEffect(triggered.effect);
}

}  // namespace Orvanta
