#include "battle/actors/field/TreasureSpecialRespond.h"

#include "battle/world/files/StageInfo.h"
#include "battle/world/model/scenery/ArmatureEnv.h"
#include "battle/world/model/scenery/EnvObjectTypes.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/RandomIndex.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

// A box without an armature twitches instead.
void showStage(EnvObject& box, const char* movement) {
    const auto* animated = dynamic_cast<ArmatureEnv*>(&box);
    if (animated && animated->getArmature())
        animated->getArmature()->getAnimation()->play(movement);
    else
        box.runAction(actions::jumpBy(0.2f, {}, 20, 1));
}

}  // namespace

TreasureSpecialRespond* TreasureSpecialRespond::create(const TreasurePutInfo& info, EnvObject& owner) {
    auto* respond = autoreleased(new TreasureSpecialRespond(owner));
    respond->setDropId(info.dropId);
    respond->setDropEffectType(info.dropEffectType);
    respond->setBrokenCount(info.brokenCount);
    respond->setDieCount(info.dieCount);
    respond->setType(info.envEle.type == static_cast<int>(EnvObjectTypes::Armature) ? onArmature : onOther);
    respond->setHeight(info.height);
    respond->setWidth(info.width);
    respond->setTreasureId(info.id);
    return respond;
}

bool TreasureSpecialRespond::checkIsContainWorldPoint(const Vec2& point) const {
    const auto width = static_cast<float>(getWidth()), height = static_cast<float>(getHeight());
    return getType() == onOther &&
           Rect(-width / 2, -height / 2, width, height).containsPoint(m_ownerEnv.convertToNodeSpace(point));
}

void TreasureSpecialRespond::count(int& blows) {
    if (m_ownerEnv.getIsNeedToRemove() || blows++ >= getDieCount() || m_isOpened) return;
    AudioManager::getInstance()->playSoundEffectOnce("treasureHit", true);
    if (blows == getBrokenCount())
        onBeBroken();
    else if (blows == getDieCount())
        dropItem();
}

void TreasureSpecialRespond::onBeBroken() {
    showStage(m_ownerEnv, "Idle2");
}

void TreasureSpecialRespond::dropItem() {
    m_isOpened = true;
    EnvObject& box = m_ownerEnv;
    showStage(box, "Break");
    AudioManager::getInstance()->playFightCommonSound("fight_getDrop", box.getPositionX());
    if (StageGlobalInfoManager* session = findStageSession()) session->getATreasure(getTreasureId());
    box.setCascadeOpacityEnabled(true);
    box.runAction(
        actions::sequence({actions::fadeOut(1), actions::call([&box] { box.setIsNeedToRemove(true); })}));

    const std::vector<DropInfo>* table =
        getDropId() < 0 ? nullptr : ConfigDataManager::getInstance()->getDropTableByID(getDropId());
    if (!table) return;
    for (const DropInfo& row : *table)
        if (randomShare() < row.probability || row.probability >= 1)
            box.dropItem(row.drop, DropItemEffect::Treasure, false);
}

}  // namespace Orvanta
