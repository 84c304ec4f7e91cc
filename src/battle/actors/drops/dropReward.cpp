#include "battle/actors/drops/dropReward.h"

#include "battle/actors/drops/DropObj.h"
#include "battle/actors/effects/SkillEffect.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/StageOutcome.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/rewardOf.h"
#include "core/audio/AudioManager.h"
#include "player/rules/FightRules.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {
namespace {

Vec2 coinCounter() {
    return {60, screenSize().height - 133};
}

void grant(const std::string& rewardId) {
    StageGlobalInfoManager* session = findStageSession();
    if (!session) return;
    const bool isAtLimit = currentMode().isCoinHunt && session->getLimitCoinGet();
    session->getADropItem(isAtLimit ? "Copper_Coin:1" : rewardId);
}

void buffTeam(const RewardDataInfo& reward) {
    const ConsumablesDataInfo* item =
        ConfigDataManager::getInstance()->getConsumablesInfoByName(reward.ItemId);
    const GameWorld* world = GameFrame::currentWorld();
    if (!item || !world) return;
    const std::vector<int> effectIds = chooseEffects(*item);
    world->forEachTeamMember([&effectIds](EntityObject& member) {
        for (const int id : effectIds) {
            SkillEffect* effect = SkillEffect::createSkillEffectById(id);
            if (!effect) continue;
            member.attachAEffect(effect);
            member.showGetDropEffect(effect->getDesc(), {0, 255, 0});
        }
    });
}

void pickUp(const std::string& rewardId) {
    const RewardDataInfo& reward = rewardOf(rewardId);
    reward.Type == ItemType::BuffItem ? buffTeam(reward) : grant(rewardId);
    if (EntityObject* player = GameFrame::currentPlayer(); player && reward.Type == ItemType::Currency)
        player->showGetDropEffect(localized("get %d copper", reward.RewardNum), {255, 255, 0});
    AudioManager::getInstance()->playSoundEffectOnce("fight_getDrop", true);
}

void countPickUp(BaseObject& owner, DropObj* object) {
    owner.setGetDropItemNum(owner.getGetDropItemNum() + 1);
    if (GameFrame* frame = GameFrame::s_pCurFrame) frame->securityUnLockDropCallback(object);
}

void _genFakeDropCoin(GameFrame& frame, const std::string& icon, const Vec2& position) {
    constexpr int kFakeCoins = 3;
    for (int i = 0; i < kFakeCoins; ++i) {
        DropObj* coin = DropObj::createSprObj(icon, position, false, "", true);
        if (!coin) return;
        coin->setScreenTarget(coinCounter());
        frame.addDropObj(coin);
    }
}

void throwOut(GameFrame& frame, BaseObject& owner, const RewardDrop& drop) {
    const RewardDataInfo& reward = rewardOf(drop.rewardId);
    const bool isCoin = reward.Type == ItemType::Currency;
    const bool isChest = drop.effect != DropItemEffect::Plain && reward.Type != ItemType::BuffItem;
    const bool isLooseCoin = isCoin && !isChest;
    DropObj* object = DropObj::createSprObj(reward.ItemIcon, owner.getPosition(), isChest,
                                            isLooseCoin ? "" : drop.rewardId, true);
    if (!object) return;
    if (isCoin) object->setScreenTarget(coinCounter());
    if (isLooseCoin) _genFakeDropCoin(frame, reward.ItemIcon, owner.getPosition());

    if (drop.isCounted) {
        frame.outcome().onDropThrown();
        owner.setStartDropItemNum(owner.getStartDropItemNum() + 1);
        frame.securityLockDropCallback(object, &owner);
    }
    object->setPickUpCallback(
        [rewardId = drop.rewardId, counter = RefPtr(drop.isCounted ? &owner : nullptr), object] {
            pickUp(rewardId);
            if (counter) countPickUp(*counter, object);
        });
    frame.addDropObj(object);
}

void announce(GameFrame& frame, const std::string& rewardId) {
    if (!rewardOf(rewardId).isAlert) return;
    frame.showAlertBoard("get a item:" + rewardId, "", 0, 0);
    if (StageGlobalInfoManager* session = findStageSession()) session->getADropItem(rewardId);
}

void showStoryBox(GameFrame& frame, const BaseObject& owner) {
    Armature* box = DropObj::createChestArmature();
    if (!box || !frame.getWorld()) return;
    box->getAnimation()->play("Juqing_Open");
    box->setName("Juqing_Dropbox");
    box->setPosition(owner.getPosition());
    frame.getWorld()->getRender()->addToLayer(kRoadLayer, box);
    box->setAllGlobalZOrder(381);
}

}  // namespace

void dropReward(BaseObject& owner, const RewardDrop& drop) {
    if (rewardOf(drop.rewardId).ItemId.empty()) return;
    playSoundAt(owner, "drop");
    if (!currentMode().isCoinHunt) GameRecord::getInstance()->getACacheRewards(drop.rewardId, 1);
    GameFrame* frame = GameFrame::s_pCurFrame;
    if (!frame) return;
    switch (drop.effect) {
        case DropItemEffect::Alert:
            return announce(*frame, drop.rewardId);
        case DropItemEffect::StoryBox:
            return showStoryBox(*frame, owner);
        case DropItemEffect::Plain:
        case DropItemEffect::Chest:
        case DropItemEffect::Treasure:
            return throwOut(*frame, owner, drop);
    }
}

}  // namespace Orvanta
