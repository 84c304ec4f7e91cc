#include "battle/actors/drops/DropObj.h"

#include <numbers>

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/motion/Gravity.h"
#include "battle/actors/motion/XLimits.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/rewardOf.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/labels/getRarityColor.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kDropZOrder = kEntityZOrder + 1;
constexpr float kAcceleration = 4200;
constexpr float kMaxSpeed = 6200;
constexpr float kMaxTurn = kPi / 60;
constexpr float kJumpSpeedY = 800;
constexpr float kSecondsOnGround = 1.5f;

const ItemDataInfo& itemOf(const std::string& rewardId) {
    return *ConfigDataManager::getInstance()->getItemDataByName(rewardOf(rewardId).ItemId);
}

bool isBuff(const std::string& rewardId) {
    return !rewardId.empty() && rewardOf(rewardId).Type == ItemType::BuffItem;
}

float landUnder(const Vec2& position) {
    const GameWorld* world = GameFrame::currentWorld();
    return world ? world->getLandHeight(position.x) : position.y;
}

float insideMap(float x) {
    const GameWorld* world = GameFrame::currentWorld();
    return world ? XLimits::ofMap(*world).clamp(x) : x;
}

// Once the battle is decided the counter on the screen is gone, and coins fly to the fighter.
bool areCountersShown() {
    return GameFrame::currentWorld() && !GameFrame::s_pCurFrame->getIsPreEnd();
}

Node* createNameLabel(const ItemDataInfo& item) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", 32, 800);
    label->setDefaultFontColor(item.Rarity <= 100 ? getRarityColor(item.Rarity) : Color3B());
    label->setDefaultOutLineColor({0, 0, 0});
    label->setDefaultOutLineSize(3);
    label->setString(localized(item.ItemName));
    return label;
}

}  // namespace

DropObj::DropObj() = default;

DropObj::~DropObj() = default;

DropObj* DropObj::createEnergyObj(int index, const Vec2& position) {
    DropObj* orb = autoreleased(new DropObj);
    if (!orb->initEnergyObj(index, position)) return nullptr;
    orb->setAllGlobalZOrder(kDropZOrder);
    return orb;
}

DropObj* DropObj::createSprObj(const std::string& iconFile, const Vec2& position, bool isMapDrop,
                               const std::string& rewardId, bool isJump) {
    DropObj* drop = autoreleased(new DropObj);
    if (!drop->initSprObj(iconFile, position, isMapDrop, rewardId, isJump)) return nullptr;
    drop->setAllGlobalZOrder(kDropZOrder);
    return drop;
}

Armature* DropObj::createChestArmature() {
    return createBattleArmature("UI/StageChoose/DituJiangli/DituJiangli.csb", "DituJiangli");
}

bool DropObj::initEnergyObj(int index, const Vec2& position) {
    if (index != 0) return false;
    if (Armature* orb =
            createBattleArmature("UI/FightUI/Animation/eff_powersphere_small.csb", "eff_powersphere_small")) {
        addChild(orb);
        orb->getAnimation()->playWithIndex(0);
    }
    setPosition(position);
    drawBurst();
    return true;
}

bool DropObj::initSprObj(const std::string& iconFile, const Vec2& position, bool isMapDrop,
                         const std::string& rewardId, bool isJump) {
    if ((isMapDrop || !rewardId.empty()) && rewardOf(rewardId).ItemId.empty()) return false;
    m_rewardId = rewardId;
    if (isMapDrop) m_mapDropArmature = createChestArmature();
    if (m_mapDropArmature) {
        m_mapDropArmature->getAnimation()->play(isBuff(rewardId) ? "Buff_Idle" : "Boss_Idle");
        addChild(m_mapDropArmature);
    } else if (isBuff(rewardId)) {
        m_isActive = false;
        showItemBox(position);
        return true;
    } else {
        showIcon(iconFile);
        drawBurst();
    }
    setPosition(position.x, isJump ? position.y : landUnder(position));
    isJump ? jump() : hop();
    return true;
}

void DropObj::showIcon(const std::string& iconFile) {
    const bool isCoin = m_rewardId.empty() || rewardOf(m_rewardId).Type == ItemType::Currency;
    // Icons are drawn for the boxes of windows, and would be as large as a wolf.
    const float side = isCoin ? 40 : 60;
    if (Sprite* icon = Sprite::createWithFrameName(iconFile)) {
        icon->setScale(std::min(1.0f, side / icon->getContentSize().height));
        addChild(icon);
    }
    if (isCoin) return;
    Node* name = createNameLabel(itemOf(m_rewardId));
    name->setPositionY(-side / 2);
    addChild(name);
}

void DropObj::showItemBox(const Vec2& position) {
    using namespace actions;
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
    if (!box) return giveUp();
    const RewardDataInfo& reward = rewardOf(m_rewardId);
    const ItemDataInfo& item = itemOf(m_rewardId);
    box->setTouchEnabled(false);
    box->setScale(0.9f);
    box->setIconWithFile(reward.ItemIcon);
    box->setInnerNum(reward.RewardNum);
    box->setColorLevelByRarity(item.Rarity);
    box->setItemName(localized(item.ItemName));
    box->setNameLabelToRight();
    box->setPosition(position);
    setAllCOE(box);
    addChild(box);
    box->setAllGlobalZOrder(getGlobalZOrder());
    box->runAction(sequence({moveBy(0.1f, {0, 50}), delay(0.6f), moveBy(0.5f, {0, 50}),
                             call([this] { finish(); }), removeSelf()}));
    box->runAction(sequence({delay(0.7f), fadeOut(0.5f)}));
}

void DropObj::drawBurst() {
    m_heading = drawUnit() * 2 * kPi;
    m_speed = static_cast<float>(Random::between(1000, 1600));
}

void DropObj::jump() {
    m_jumpSpeedX = static_cast<float>(Random::between(-400, 400));
    m_jumpStartY = m_apexY = getPositionY();
    m_phase = Phase::jumpUp;
}

void DropObj::hop() {
    const auto dx = static_cast<float>(Random::between(-200, 200));
    const auto height = static_cast<float>(Random::between(30, 150));
    m_isActive = false;
    runAction(actions::jumpBy(0.5f, {dx, 0}, height, 1));
    runAfter(*this, kSecondsOnGround, [this] {
        m_isActive = true;
        _doOnGroundLogic();
    });
}

void DropObj::setTargetEnt(EntityObject* target) {
    m_target = target;
}

void DropObj::onExit() {
    Node::onExit();
    m_target = nullptr;
}

void DropObj::update(float dt) {
    if (!m_isActive || m_phase == Phase::finished) return;
    if (!m_target) m_target = GameFrame::currentPlayer();
    if (!m_target) return giveUp();
    switch (m_phase) {
        case Phase::burst:
            fly(dt);
            m_speed -= kAcceleration * dt;
            if (m_speed < 0) m_phase = Phase::turn;
            break;
        case Phase::turn:
            return turn(dt);
        case Phase::homing:
            return home(dt);
        case Phase::jumpUp:
            return _updateJumpUp(dt);
        case Phase::floatDown:
            return _updateFloatDown(dt);
        default:
            return finish();
    }
}

Vec2 DropObj::getAim() const {
    if (m_screenTarget && areCountersShown())
        return GameFrame::currentWorld()->getRender()->convertWorldPosToLayer(kRoadLayer, *m_screenTarget);
    const Rect box = m_target->getHitBox();
    return {box.getMidX(), box.getMidY()};
}

void DropObj::accelerate(float dt) {
    if (m_speed < kMaxSpeed) m_speed += kAcceleration * dt;
}

void DropObj::fly(float dt) {
    setPosition(getPosition() + Vec2(std::cos(m_heading), std::sin(m_heading)) * (m_speed * dt));
}

void DropObj::turn(float dt) {
    accelerate(dt);
    if (m_target->getIsDisappearDone()) return giveUp();
    const float toAim = std::remainder((getAim() - getPosition()).angle() - m_heading, 2 * kPi);
    m_heading += toAim > 0 ? kMaxTurn : -kMaxTurn;
    fly(dt);
    m_phase = Phase::homing;
}

void DropObj::home(float dt) {
    accelerate(dt);
    const Vec2 aim = getAim();
    const Vec2 way = aim - getPosition();
    const Size body = m_screenTarget ? Size() : m_target->getHitBox().size;
    if (m_speed * dt < way.length() - std::min(body.width, body.height) / 2)
        return setPosition(getPosition() + way.normalized() * (m_speed * dt));
    setPosition(aim);
    m_phase = Phase::arrived;
    if (m_screenTarget && areCountersShown()) setVisible(false);
}

void DropObj::_updateJumpUp(float dt) {
    m_jumpTime += dt;
    if (m_jumpTime >= gravity::timeToPeak(kJumpSpeedY)) {
        m_phase = Phase::floatDown;
        return;
    }
    m_apexY = m_jumpStartY + gravity::heightRisen(kJumpSpeedY, m_jumpTime);
    setPosition(insideMap(getPositionX() + m_jumpSpeedX * dt), m_apexY);
}

void DropObj::_updateFloatDown(float dt) {
    m_fallTime += dt;
    const float y = m_apexY - gravity::heightFallen(m_fallTime);
    const float land = landUnder(getPosition());
    if (y > land) return setPosition(insideMap(getPositionX() + m_jumpSpeedX * dt), y);
    setPositionY(land);
    m_groundTime += dt;
    if (m_groundTime > kSecondsOnGround) _doOnGroundLogic();
}

void DropObj::_doOnGroundLogic() {
    m_phase = Phase::turn;
    if (!m_mapDropArmature) return;
    playSoundAt(*this, "drop");
    m_isActive = false;
    playToEnd(*m_mapDropArmature, isBuff(m_rewardId) ? "Buff" : "Boss", [this] { releaseItem(); });
}

void DropObj::releaseItem() {
    const Size chest = m_mapDropArmature->getContentSize();
    if (isBuff(m_rewardId)) return showItemBox({chest.width / 2, chest.height / 2});
    DropObj* item = createSprObj(rewardOf(m_rewardId).ItemIcon, getPosition(), false, m_rewardId, true);
    if (!item || !GameFrame::s_pCurFrame) return finish();
    item->setPickUpCallback([opened = RefPtr(this)] { opened->finish(); });
    GameFrame::s_pCurFrame->addDropObj(item);
}

void DropObj::giveUp() {
    m_pickUpCallback = nullptr;
    finish();
    // A victory that waits for it must not wait for ever.
    if (GameFrame* frame = GameFrame::s_pCurFrame) frame->securityUnLockDropCallback(this);
}

void DropObj::finish() {
    m_phase = Phase::finished;
    m_isNeedToRemove = true;
    if (const auto pickedUp = std::exchange(m_pickUpCallback, nullptr)) pickedUp();
}

}  // namespace Orvanta
