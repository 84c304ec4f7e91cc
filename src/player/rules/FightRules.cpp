#include "player/rules/FightRules.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/results/ResultLayer.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/RandomIndex.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "record/RecordHelper.h"

namespace Orvanta {
namespace {

constexpr float kPillsZOrder = 380;

Armature* playPills(EntityObject& fighter) {
    Armature* pills = Armature::create("Pills");
    if (!pills) return nullptr;
    fighter.addChild(pills);
    playOnceAndRemove(*pills, "Pills");
    pills->setAllGlobalZOrder(kPillsZOrder);
    return pills;
}

// Returns what the last effect says of itself.
std::string attachEffects(const ConsumablesDataInfo& item, EntityObject& fighter) {
    std::string description;
    for (const int id : chooseEffects(item)) {
        SkillEffect* effect = SkillEffect::createSkillEffectById(id);
        if (!effect) continue;
        effect->setIsFromItem(true);
        fighter.attachAEffect(effect);
        description = effect->getDesc();
    }
    return description;
}

void showTip(Armature& pills, const std::string& text) {
    Bone* bone = pills.getBone("Layer8");
    OrvantaRichLabel* label = OrvantaRichLabel::create(localized(text), "fonts/wqy-microhei.ttc", 35, 800);
    if (!bone || !label) return;
    label->setAnchorPoint(Vec2(0.5f, 0));
    label->setDefaultFontColor(Color3B(255, 255, 0));
    label->setDefaultOutLineColor(Color4B(0, 255, 0, 255));
    label->setDefaultOutLineSize(2);
    label->refresh();
    bone->addDisplay(label, 0);
    bone->changeDisplayByIndex(0, true);
    label->setAllGlobalZOrder(kPillsZOrder);
}

}  // namespace

CampRelation getRalationTypeByCampType(CampType one, CampType other) {
    if (one == other) return CampRelation::Same;
    const bool isNeutral = one == CampType::Neutral || other == CampType::Neutral;
    return isNeutral ? CampRelation::Neutral : CampRelation::Hostile;
}

float getTwoLogicObjDistance(LogicObject* one, LogicObject* other) {
    if (!one || !other) return 0;
    const float distance = one->getPositionX() - other->getPositionX();
    const float touching = (one->getHitBox().size.width + other->getHitBox().size.width) / 2;
    return distance < 0 ? std::min(distance + touching, 0.0f) : std::max(distance - touching, 0.0f);
}

std::vector<int> chooseEffects(const ConsumablesDataInfo& item) {
    if (item.useEffectType != 0 || item.buffIds.empty()) return {};
    if (item.buffUse == "all") return item.buffIds;
    if (item.buffUse == "random") return {item.buffIds[randomIndex(item.buffIds.size())]};
    return {};
}

void useMagicItem(const std::string& itemId) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    EntityObject* fighter = GameFrame::currentPlayer();
    const CharacterEntInfo* character =
        fighter ? config.getCharacterEntInfoById(fighter->getEntId()) : nullptr;
    const ConsumablesDataInfo* item = config.getConsumablesInfoByName(itemId);
    if (!character || !item) return;

    AudioManager::getInstance()->playSoundEffectOnce("fight_useItem", false);
    umengadapter::use(itemId.c_str(), 1, config.getItemDataByName(itemId)->getSellPrice(1));
    fighter->tryAttackBehavior(character->visual.actions.useItemCastSkillId, nullptr);
    Armature* pills = playPills(*fighter);
    RecordHelper::getInstance()->createItem(itemId, -1);
    const std::string description = attachEffects(*item, *fighter);
    if (pills && !description.empty()) showTip(*pills, description);
}

bool isBattleScene(const Node* scene) {
    return dynamic_cast<const GameFrame*>(scene) || dynamic_cast<const ResultLayer*>(scene);
}

bool isBattleOver() {
    return GameFrame::s_pCurFrame && GameFrame::s_pCurFrame->getIsPreEnd();
}

}  // namespace Orvanta
