#include "battle/world/render/BattleNotices.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/ScreenEffects.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/scene/StageOutcome.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/scene/ColorLayer.h"
#include "engine/text/Label.h"
#include "player/rules/FightRules.h"

namespace Orvanta {
namespace {

const std::string kGoName = "GOGOGO_AR_NAME";
const std::string kGuidePointName = "guide_pointArm";
constexpr float kWarningSeconds = 1.5f;
constexpr float kCardSeconds = 2;
constexpr float kGoDelay = 0.5f;

void playSound(const std::string& name) {
    if (!name.empty()) AudioManager::getInstance()->playSoundEffectOnce(name, false);
}

void showWarning(Node& controls) {
    ColorLayer* red = ColorLayer::create(Color4B(255, 0, 0, 180));
    red->setGlobalZOrder(kBoardZ);
    red->runAction(actions::sequence({actions::blink(kWarningSeconds, 4), actions::removeSelf()}));
    controls.addChild(red);

    Sprite* banner = Sprite::create("UI/FightUI/Bosscome.png");
    if (!banner) return;
    banner->setScale(2);
    const float half = banner->getBoundingBox().size.width / 2, y = phoneSize.height / 2;
    banner->setPosition(phoneSize.width + half, y);
    banner->setGlobalZOrder(kBoardZ + 1);
    banner->runAction(
        actions::sequence({actions::moveTo(0.3f, {phoneSize.width / 2, y}), actions::delay(kWarningSeconds),
                           actions::moveTo(0.3f, {-half, y}), actions::removeSelf()}));
    controls.addChild(banner);
}

// It comes down on the card like a stamp.
Label* createCardTitle(const std::string& title, const std::string& soundName) {
    Label* label = TTFLabelHelper::create(title, 45, TextAlign::start, 0);
    label->setAnchorPoint({0, 0.5f});
    label->setTextColor(Color4B(255, 0, 0));
    label->enableOutline(Color4B(0, 0, 0), 5);
    label->setAdditionalKerning(1);
    label->setPosition(710, 185);
    label->setScale(5);
    label->setVisible(false);
    label->setAllGlobalZOrder(kCoverZ);
    const auto stamp = [soundName] {
        playSound("gaizhang");
        playSound(soundName);
    };
    label->runAction(actions::sequence({actions::delay(0.4f), actions::show(), actions::call(stamp),
                                        actions::scaleTo(0.2f, 1), actions::delay(0.8f),
                                        actions::moveBy(0.1f, {500, 0})}));
    return label;
}

}  // namespace

void BattleNotices::_updateScreenOutShow() {
    OperateLayer* controls = GameFrame::currentControls();
    if (!controls) return;
    const CampType playerCamp = m_world.getPlayer()->getCurCampType();
    bool isLeft = false, isRight = false;
    for (const auto& enemy : m_world.getEnemyObjSet()) {
        if (!enemy->getIsFirstActivate() || enemy->getIsTrap() || enemy->isOutOfFight() ||
            enemy->checkIsInScreen())
            continue;
        if (getRalationTypeByCampType(enemy->getCurCampType(), playerCamp) != CampRelation::Hostile) continue;
        const float x = enemy->convertToWorldSpaceAR({}).x;
        const float half = enemy->getMainRender()->getBoundingBox().size.width / 2;
        isRight = isRight || x - half > phoneSize.width;
        isLeft = isLeft || x + half < 0;
    }
    controls->setLeftEnemyTipShow(isLeft);
    controls->setRightEnemyTipShow(isRight);
}

void BattleNotices::_showGoArmature() {
    GameFrame* frame = m_world.getGameFrame();
    if (!m_isNeedShowGogogoAr || !frame || !frame->outcome().isFightOn()) return;
    // Nobody can go anywhere before the story's end.
    if (DramaManager::getGlobalDramaManager()->isDramaPlaying()) {
        runAfter(*m_world.getRender(), kGoDelay, [this] { _showGoArmature(); });
        return;
    }
    playSound("gogogo");
    frame->removeChildByName(kGoName);
    Armature* go = showAtScreenCenter(*frame, "UI/FightUI/Animation/Go_Go_Go.csb", "Go_Go_Go", kBoardZ);
    if (!go) return;
    go->setName(kGoName);
    go->setPosition(400, 400);
    removeAfter(*go, 2);
}

void BattleNotices::setIsNeedShowGogogoAr(bool isNeeded) {
    m_isNeedShowGogogoAr = isNeeded;
    if (!isNeeded && m_world.getGameFrame()) m_world.getGameFrame()->removeChildByName(kGoName);
}

void BattleNotices::showBossNotice(const std::function<void()>& done) {
    playSound("boss");
    if (m_world.getGameFrame()) m_world.getGameFrame()->removeChildByName(kGoName);
    if (OperateLayer* controls = GameFrame::currentControls()) showWarning(*controls);
    if (done) runAfter(*m_world.getRender(), kWarningSeconds, done);
}

void BattleNotices::showDinggeNotice(const std::function<void()>& done, const std::string& title,
                                     const std::string& soundName) {
    playSound("dingge");
    removeCard();
    if (GameFrame* frame = m_world.getGameFrame()) addCard(*frame, title, soundName);
    if (EntityObject* player = m_world.getPlayer()) {
        player->updateInAniArmaturePos(true);
        player->breakCurSkillObj(true);
    }
    m_world.pauseGame(false);
    m_world.setLogicUpdateTimeScale(0);
    m_isHoldingDramas = DramaManager::getGlobalDramaManager()->m_isPauseUpdate = true;

    runAfter(*m_world.getRender(), kCardSeconds, [this, done] {
        removeCard();
        m_world.resumeGame();
        m_world.setLogicUpdateTimeScale(1);
        m_world.setEntShowActLocked(false);
        if (done) done();
    });
}

void BattleNotices::addCard(Node& frame, const std::string& title, const std::string& soundName) {
    if (Armature* card = showAtScreenCenter(frame, "Dingge.csb", "Dingge", kCoverZ)) {
        card->setScaleY(phoneSize.height / 640);
        m_card.pushBack(card);
    }
    m_card.pushBack(createCardTitle(title, soundName));
    frame.addChild(m_card.back());
}

void BattleNotices::removeCard() {
    for (const auto& piece : m_card) piece->removeFromParent();
    m_card.clear();
    if (std::exchange(m_isHoldingDramas, false))
        DramaManager::getGlobalDramaManager()->m_isPauseUpdate = false;
}

void BattleNotices::showGuidePointArm(float x, float y) {
    ArmatureCache::getInstance()->addWorldCache("texture/animation/Destination.csb");
    m_world.addRenderObjToWorld(kGuidePointName, "Destination", EnvObjectTypes::Armature, {x, y}, {1, 1});
}

void BattleNotices::removeGuidePointArm() {
    m_world.animObjPlayAnim(kGuidePointName, "Close");
    runAfter(*m_world.getRender(), 0.5f, [this] { m_world.removeRenderObjFromWorld(kGuidePointName); });
    playSound("good");
}

}  // namespace Orvanta
