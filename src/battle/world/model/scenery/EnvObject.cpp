/*
 * Creates scenery by the type in its record and holds what all kinds share: place, layer, movement
 * and answers to taps and hits. A subclass calls the init here first, then attaches its look and
 * sets its content rect, on which bounds and hit box rest. A tap or hit is reported to the script
 * and the responder where they exist. Only an object with neither shows its own answer, and a
 * shown answer is followed by a roll of the drop table.
 */
#include "battle/world/model/scenery/EnvObject.h"

#include "battle/actors/field/SpecialRespond.h"
#include "battle/actors/hits/hitFlash.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/world/files/EnvParam.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/model/scenery/ArmatureEnv.h"
#include "battle/world/model/scenery/CustomEnv.h"
#include "battle/world/model/scenery/ParticleEnv.h"
#include "battle/world/model/scenery/SpriteEnv.h"
#include "battle/world/render/SceneLayerLocalZOrder.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/script/EnvObjectBinder.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "config/ConfigDataManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/Logging.h"
#include "core/base/RandomIndex.h"
#include "engine/actions/Actions.h"

namespace Orvanta {
namespace {

// Squeezes the road's z-orders into four bands: -1500 gives -600, -700 gives -596, 0 gives -200
// and 1000 gives 400. The limits themselves belong to the band above, so -1000 gives -596.
float roadZOrder(int zOrder) {
    if (zOrder < -1000) return -600;
    if (zOrder < -500) return -596;
    return zOrder < 1000 ? -200 : 400;
}

}  // namespace

EnvObject* EnvObject::create(const EnvParam* param) {
    switch (static_cast<EnvObjectTypes>(param->type)) {
        case EnvObjectTypes::Sprite:
            return createObject<SpriteEnv>(param);
        case EnvObjectTypes::Armature:
            return createObject<ArmatureEnv>(param);
        case EnvObjectTypes::Particle:
            return createObject<ParticleEnv>(param);
        case EnvObjectTypes::Custom:
            return createObject<CustomEnv>(param);
    }
    LogError("EnvObject", "env type is not exist.");
    return nullptr;
}

// Defined here along with the destructor, because the header only declares the binder's class and
// the unique_ptr needs it complete to delete it.
EnvObject::EnvObject() = default;
EnvObject::~EnvObject() = default;

bool EnvObject::init(const EnvParam* param) {
    if (!BaseObject::init()) return false;
    setName(param->logicName);
    setPosition(param->posX, param->posY);
    setLocalZOrder(param->zOrder);
    // Lets fadeAway, which fades only this node, take the look and the parts with it.
    setCascadeOpacityEnabled(true);
    m_groundY = param->posY;
    m_layerTag = param->layerTag;
    m_sceneMoveSpeed = {param->sceneMoveSpeedX, param->sceneMoveSpeedY};
    m_movement.init(*param);
    m_movement.start();

    setIsCanbeHit(param->isCanbeHit);
    setIsCanBeTouch(param->isCanbeTouch);
    setIsCanbeCrashed(param->isCanbeCrashed);
    setIsCanbeThrough(param->isCanbeThrough);
    m_touch.customBox = {param->touchBoxX, param->touchBoxY, param->touchBoxWidth, param->touchBoxHeight};
    m_touch.listen();

    m_respondParam = param->respondParam;
    m_isUseScript = param->isUseScript;
    m_scriptFile = param->scriptFile;
    // The field has two uses: a script's id when scripts are on, otherwise the number of a drop
    // table. Left empty, the drop id stays -1 and nothing drops.
    if (m_scriptFile.empty()) return true;
    if (m_isUseScript) {
        m_binder = std::make_unique<EnvObjectBinder>(this);
        m_binder->setScriptId(m_scriptFile);
        LuaScriptEngine::getInstance()->loadScript(m_scriptFile);
    } else {
        // Text that doesn't start with a number gives 0, which is looked up like any other id.
        m_dropId = static_cast<int>(std::strtol(m_scriptFile.c_str(), nullptr, 10));
    }
    return true;
}

void EnvObject::addLook(Node& look, const EnvParam& param) {
    m_look = &look;
    look.setRotation(param.rotate);
    look.setScale(param.scaleX, param.scaleY);
    look.setSkew(param.skewX, param.skewY);
    addChild(&look);
    // Comes last because it measures the look and, if the record gives both width and height,
    // replaces the scale set above.
    setScaleBySize(param.width, param.height);
}

void EnvObject::setContentRect(const Rect& rect) {
    m_contentRect = rect;
    setContentSize(rect.size);
}

// ArmatureEnv and CustomEnv call this at the end of init, when look and parts are already
// attached. Only the road layer considers the record's z-order; an unknown layer changes nothing.
void EnvObject::_setGlobalZOrderByParam(const EnvParam* param) {
    switch (param->layerTag) {
        case kBackdropLayer:
            return setAllGlobalZOrder(-1000);
        case kFarLayer:
            return setAllGlobalZOrder(-900);
        case kMiddleLayer:
            return setAllGlobalZOrder(-800);
        case kRoadLayer:
            return setAllGlobalZOrder(roadZOrder(param->zOrder));
        case kFrontLayer:
            return setAllGlobalZOrder(500);
    }
}

void EnvObject::update(float dt) {
    if (!getIsPaused()) m_movement.update(dt);
}

void EnvObject::pause() {
    setIsPaused(true);
    BaseObject::pause();
    // Each child is told as well, since parts and armature keep a pause state of their own.
    for (const auto& child : getChildren()) child->pause();
}

void EnvObject::resume() {
    setIsPaused(false);
    BaseObject::resume();
    for (const auto& child : getChildren()) child->resume();
}

void EnvObject::setUpdateTimeScale(float scale) {
    BaseObject::setUpdateTimeScale(scale);
    m_movement.setTimeScale(scale);
}

Rect EnvObject::getBoundingBox() const {
    // Uses the whole rect and not just the content size, because the rect may start away from 0,
    // 0.
    return getNodeToParentTransform().apply(m_contentRect);
}

float EnvObject::getRealEffectZOrder() const {
    const GameWorld* world = GameFrame::currentWorld();
    // The frame is asked only once a world is known to exist; without a world the lower order
    // applies.
    const bool isDark = world && (world->isInBurstMode() || GameFrame::s_pCurFrame->getIsDarkUnderEntity());
    return isDark ? 610 : 390;
}

void EnvObject::onBeTouch() {
    // Raised before the script is called, so the first tap arrives there as 1. Hits add to the
    // same count.
    ++m_touchCount;
    if (m_binder) {
        LuaScriptEngine::getInstance()->onEnvBeTouch(m_binder.get(), m_touchCount);
        AudioManager::getInstance()->playSoundEffectOnce("Kedianji", true);
    }
    if (m_specialRespond) m_specialRespond->onBeTouch();
    answer();
}

void EnvObject::onBeTouchEnded() {
    if (m_binder) LuaScriptEngine::getInstance()->onEnvBeTouchEnded(m_binder.get());
    if (m_specialRespond) m_specialRespond->onBeTouchEnded();
}

void EnvObject::onBeHit(SkillObject* skill, HitEffectType, const Vec2& hitPos, const Vec2& hitDir) {
    // An object about to be removed neither counts the hit nor answers it.
    if (getIsNeedToRemove()) return;
    ++m_touchCount;
    if (m_binder) LuaScriptEngine::getInstance()->onEnvBeHit(m_binder.get(), m_touchCount);
    if (m_specialRespond) {
        m_specialRespond->onBeHit();
        // The flash sits half the box's height above the object's position, 40 for a box 80 high,
        // and not at the point of the hit.
        showStrike(*skill, hitDir, getBoundingBox().size.height / 2, getRealEffectZOrder());
    } else {
        _showHitEffect(hitPos, hitDir, false, skill->getHitVisualType());
        answer();
    }
}

void EnvObject::answer() {
    // The order matters: showAnswer already changes the look, so it runs only after the other
    // checks, and drops follow only if it reports success.
    if (!m_specialRespond && !m_isUseScript && !m_respondParam.empty() && showAnswer()) dropTablel();
}

void EnvObject::showStrike(SkillObject& skill, const Vec2& hitDir, float y, float globalZOrder) {
    // A ratio of 0.2 makes about one strike in five critical, which affects both sound and flash
    // here.
    const bool isCritical = skill.getRealCriticalRatio() > Random::unit();
    // A skill with a hit sound of its own gets no general one on top.
    if (skill.getHitEntitySound().empty())
        AudioManager::getInstance()->playMoveableHitEffect(isCritical, getPositionX());
    if (Node* flash = showHitFlash(*this, skill.getHitVisualType(), hitDir, isCritical, globalZOrder))
        flash->setPosition(0, y);
}

void EnvObject::onDie(float) {
    m_isDie = true;
    fadeAway();
}

void EnvObject::fadeAway() {
    // Hidden after two seconds of fading, but not removed, so the object can still be reached.
    runAction(actions::sequence({actions::fadeOut(2), actions::hide()}));
}

void EnvObject::dropTablel() {
    constexpr float kSecondsApart = 0.2f;
    const std::vector<DropInfo>* table =
        m_dropId < 0 ? nullptr : ConfigDataManager::getInstance()->getDropTableByID(m_dropId);
    if (!table) return;
    float delay = 0;
    for (const DropInfo& row : *table) {
        // Each row is rolled by itself, so one answer may drop several things or none.
        if (randomShare() >= row.probability) continue;
        // The reward is copied into the callback, which may run after this loop has ended.
        runAfter(*this, delay, [this, reward = row.drop] { dropItem(reward, DropItemEffect{}, false); });
        // Only rows that win add to the delay: if the first and third of three win, they drop at 0
        // and 0.2 seconds.
        delay += kSecondsApart;
    }
}

void EnvObject::setChildScaleX(float scale) {
    if (m_look) m_look->setScaleX(scale);
}

void EnvObject::setChildScaleY(float scale) {
    if (m_look) m_look->setScaleY(scale);
}

void EnvObject::setChildAnchorPointX(float x) {
    if (m_look) m_look->setAnchorPoint({x, m_look->getAnchorPoint().y});
}

void EnvObject::setChildAnchorPointY(float y) {
    if (m_look) m_look->setAnchorPoint({m_look->getAnchorPoint().x, y});
}

void EnvObject::setChildRotation(float degrees) {
    if (m_look) m_look->setRotation(degrees);
}

void EnvObject::setChildSkewX(float degrees) {
    // The node comes from a virtual call, so a subclass can slant another one than its look. Both
    // angles are set together, hence the other is read back.
    if (Node* node = getSkewedNode()) node->setSkew(degrees, node->getSkewY());
}

void EnvObject::setChildSkewY(float degrees) {
    if (Node* node = getSkewedNode()) node->setSkew(node->getSkewX(), degrees);
}

void EnvObject::setScaleBySize(int width, int height) {
    const Size size = m_look ? m_look->getContentSize() : Size();
    // An object without a look ends here too, as its size counts as 0. Past this line neither the
    // division nor the look can fail.
    if (width == 0 || height == 0 || size.width == 0 || size.height == 0) return;
    // Sets the scale outright: a look of 50 by 50 with a wanted 100 by 25 gets 2 and 0.5.
    m_look->setScale(static_cast<float>(width) / size.width, static_cast<float>(height) / size.height);
}

void EnvObject::changeMovement(float& setting, float value) {
    // The reference points into the movement's settings, so the value must be stored before the
    // virtual call restarts the movement with it. In an ArmatureEnv that call also restarts the
    // loop.
    setting = value;
    setIsNeedUpdatePos();
}

void EnvObject::shiftX(float dx) {
    setPositionX(getPositionX() + dx);
    // Without this a drift would head back to where the object stood before.
    setOriX(getOriX() + dx);
}

SpecialRespond* EnvObject::getSpecialRespond() const {
    return m_specialRespond;
}

void EnvObject::setSpecialRespond(SpecialRespond* respond) {
    m_specialRespond = respond;
}

}  // namespace Orvanta
