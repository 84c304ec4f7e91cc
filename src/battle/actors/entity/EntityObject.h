#pragma once

#include "battle/actors/entity/EntArmature.h"
#include "battle/actors/entity/EntityTraits.h"
#include "battle/actors/entity/LogicObject.h"

namespace Orvanta {

class BaseWorld;
class CharacterData;
class EntityBehaviors;
class EntityBody;
class EntityDeath;
class EntityDust;
class EntityEffects;
class EntityEntrance;
class EntityHealth;
class EntityHpStrips;
class EntityLook;
class EntityLoot;
class EntityMind;
class EntityMotion;
class EntityObjectBinder;
class EntityObjectState;
class EntityShadow;
class EntitySkills;
class EntitySummons;
class IAIAgent;
class SkillEffect;
class SuperArmor;
class VisualEffect;
class VisualEffectManager;
enum class LogicEffectType : int;
struct LogicEffectParam;
struct SkillCompositeInfo;

// A fighter: character, monster, aid or trap. It is the one door to its parts, each of which owns a concern.
// The world updates it by hand and ends it with `dispose`.
class EntityObject : public LogicObject, public EntityTraits {
public:
    using Callback = std::function<void()>;

    struct CDTimeDesc {
        float cdTime = 0;
        float remainTime = 0;
    };

    // Null for an unknown armature. An empty vehicle name means on foot.
    static EntityObject* create(const std::string& armatureName, const std::string& vehicleName);
    EntityObject();
    ~EntityObject() override;
    using LogicObject::init;
    virtual bool init(const std::string& armatureName, const std::string& vehicleName);

    void update(float dt) override;
    // Lets go of state, agent, skills and summons, which would keep it alive. It takes no state afterwards.
    void dispose(bool keepInParent) override;
    // Stops logic and actions.
    void pause() override;
    // Stops the logic only.
    virtual void pause(bool standStill, bool physicsWhenPaused);
    void resume() override;
    void setUpdateTimeScale(float scale) override;
    virtual void setUpdateTimeScaleWithTime(float duration, float scale);

    BaseWorld* getCurWorld() const { return m_curWorld; }
    void setCurWorld(BaseWorld* world) { m_curWorld = world; }
    Node* getCurFrame() const { return m_curFrame; }
    void setCurFrame(Node* frame) { m_curFrame = frame; }
    // The fighter keeps a copy.
    const OfflineOppEntData* getOfflineEntData() const;
    void setOfflineEntData(const OfflineOppEntData* data);

    // Place. `setPosition` obeys limits and walls, and keeps who isn't in the air on the land.
    using LogicObject::setPosition;
    using LogicObject::setPositionX;
    void setPosition(float x, float y) override;
    void setPositionHighLevel(float x, float y) { setPosition(x, y); }
    void setPositionLowLevel(float x, float y) { Node::setPosition(x, y); }
    void setPositionX(float x, bool clamp);
    void setPositionXAutoFixY(float x);
    // In an attack, where the movement has carried the body.
    Vec2 getPosition() const override;
    virtual float getMainBonePosX() const;
    Rect getHitBox() const override { return hitBoxAt(getMainBonePosX()); }
    Vec2 getCenter() const override;
    // Points given in halves of the collision box's width and in its height.
    Vec2 getPositionOnAr(float rx, float ry, LogicDir dir = LogicDir::None) const;
    Vec2 getArRelationPosOnWorld(float rx, float ry, LogicDir dir) const;
    Vec2 getPositionOnMap(float rx, float ry) const;
    // True when x is at a limit or beyond it, whatever the name says.
    bool IsPosXInBounds(float x) const;
    // For agents that ask whether they can go on: also at a wall.
    bool checkPosXIsOutLimitX() const;
    bool checkIsInScreen() const;
    // In an outer quarter of the screen and facing its middle: `outDir` gets the side of the edge.
    bool checkIsInBoundary(LogicDir& outDir) const;
    bool _checkIsContainWorldPoint(const Vec2& point) const;
    void setFaceDir(LogicDir dir);
    // Also for who can't turn.
    void setInitFaceDir(LogicDir dir);
    void updateInAniArmaturePos(bool moveToBone);
    void updateInAttackGroundHeight();

    // Motion.
    Vec2 getCurMoveVelocity() const;
    void setCurMoveVelocity(const Vec2& velocity);
    Vec2 getCurDashVelocity() const;
    void setCurDashVelocity(const Vec2& velocity);
    void setCurOperKeyType(OperateKeyType key);
    bool isInAir() const;
    bool isInCollision() const { return !getIsDying() && !getCurCollisionObjSet().empty(); }
    bool shouldCheckCollision() const { return !isDeadOrDying() && isVisible(); }
    void holdingAir();
    void _moveDone();
    virtual void _updateMovePhysical(float dt);

    // State. The fighter is in one at a time; a dead one takes no other.
    void changeNewState(EntityObjectState* state);
    void destroyCurrentState();
    // Null after `dispose`.
    EntityObjectState* getCurState() const;
    bool isInStandByState() const;
    bool isInMoveState() const;
    bool isInAttackState() const;
    // The next attack may cut this one short.
    bool isInAttackSegEndState() const;
    // A part of a combo is over, and it waits for the next.
    bool isInAttackPreEndState() const;
    bool getIsInBreaking() const;
    bool getIsLayOnGround() const;
    bool getShouldUpdateMovePhysical() const;
    bool getShouldUpdateDashPhysical() const;
    float getActionStatePriorityVal() const { return isInStandByState() || isInMoveState() ? 1 : 5; }

    // Requests; one that the state refuses changes nothing.
    void tryStandByBehavior(EntityIdleType type);
    virtual void standByWithOperate() { tryStandByBehavior(EntityIdleType::Fight); }
    virtual void tryMoveWithOperateBehavior(const Vec2& dir, EntityMoveType type);
    void tryMoveWithDistanceBehavior(float distance, EntityMoveType type, LogicDir dir, LogicDir faceDir);
    virtual void tryDashBehavior();
    void tryDashBehavior(float distance, const Vec2& velocity);
    virtual void tryJumpBehavior(float height, const Callback& onLand);
    virtual void tryFloatUpBehavior(float height, float velocityX);
    void tryFallDownBehavior(float delay, const Callback& onLand);
    // Asks no cool-down.
    virtual void tryAttackBehavior(const std::string& skillId, EntityObject* target);
    void attackWithSkill(const std::string& skillId) override { tryAttackBehavior(skillId, nullptr); }
    void attackOnDie(const std::string& skillId);
    virtual void tryBeBreakBehavior(SkillObject* skill, HitEffectType type, const Vec2& hitPos);
    virtual void tryDieBehavior();
    void standUpFromGround();
    void setFrozen(bool isFrozen);
    bool getIsFrozen() const;
    void setDizzy(bool isDizzy);
    bool getIsDizzy() const;

    // Entrance.
    bool getIsWaitingActivate() const;
    bool getIsAppearing() const;
    bool getIsActivatePreparing() const;
    void _clearActivatePrepareStatus();

    // Stats.
    using StatPart = EntityProperty::Part;
    void setHpPropertyByType(StatPart part, float value);
    void setSpeedPropertyByType(StatPart part, float value);
    void setAttackPropertyByType(StatPart part, float value) { m_attackProperty.change(part, value); }
    void setSkillPropertyByType(StatPart part, float value) { m_skillProperty.change(part, value); }
    void setDefencePropertyByType(StatPart part, float value) { m_defenceProperty.change(part, value); }
    void setCriticalPropertyByType(StatPart part, float value) { m_criticalProperty.change(part, value); }
    void setHitRatePropertyByType(StatPart part, float value) { m_hitRateProperty.change(part, value); }
    void setDodgePropertyByType(StatPart part, float value) { m_dodgeProperty.change(part, value); }
    void setPenetrationPropertyByType(StatPart part, float value) {
        m_penetrationProperty.change(part, value);
    }
    int getCombatPower() const;
    void addLogicEffect(LogicEffectType type, const LogicEffectParam& param);
    void removeLogicEffect(LogicEffectType type, const LogicEffectParam& param);
    void refreshEquipBaseData(int attack, int defence, int hp, int skill);
    void refreshPolicyBaseData(int attack, int defence, int hp, int skill);
    void refreshPolicyColorLineData(float attack, float defence, float hp, float skill);
    void refreshPolicySetEffData();
    void refreshTalentData();
    void refreshStarLevelData(int attack, int defence, int hp, int skill);
    void refreshAidData();
    void refreshHaveEntData();
    void refreshDhammaData();

    // Hit points and energy.
    float getCurHp() const;
    // A negative value kills in the next step.
    void setCurHp(float hp);
    void addHp(int hp);
    void recoverHp(float hp);
    // Starts no death.
    void hurtByDamange(float damage, bool apply);
    void setEnableMinLimitHp(float ratio);
    void disableMinLimitHp();
    // Only who has a burst skill gathers energy.
    void addSp(float sp);
    void onBeHit(SkillObject* skill, HitEffectType type, const Vec2& hitPos, const Vec2& hitDir) override;
    void onHitSuccess(EntityObject* target, int damage, SkillObject* skill);
    virtual void onHpChange(int oldHp, int newHp);
    int _getRealDamage(EntityObject* source, SkillObject* skill, bool isCritical);
    void _showDamageValue(int value, bool isCritical, bool isRecover, const Vec2& position);
    void _showHpStrip(int hp, int maxHp, bool isIncrease);
    void _genSpChipOnBeHit(EntityObject* source, const Vec2& hitPos);
    void _genSpChipOnDie(EntityObject* source, const Vec2& hitPos);
    void setHasHpStrip(bool hasStrip);
    bool getHasHpStrip() const;
    bool getIsInBati() const;
    void setIsInBati(bool isOn);
    int getCurComboNum() const;
    void setCurComboNum(int count);
    // What is left of the combo's time, from 100 down.
    float getCurComboSlotTotalVal() const;
    void setCurComboSlotTotalVal(float value);
    float getComboAtkAddFactor() const;
    void setComboAtkAddFactor(float factor);
    void _comboCancel();

    // Death.
    using LogicObject::dropItems;
    using LogicObject::onDie;
    virtual void onDie();
    virtual void checkIsNeedCastSkillOnDie() {}
    void playDieAct(const Callback& onDone);
    virtual void dropItems(bool isDeath, const Callback& onDone);
    void disappearFromWorld(EntityDisappearType type, float time);
    // It has begun to disappear.
    bool getIsDisappeared() const;
    // It is gone, and the world may remove it.
    bool getIsDisappearDone() const;
    // It is dead, and its body is gone or stays for good.
    bool isOutOfFight() const;
    void reborn(const Callback& onDone);

    // Skills. With a character, the records of its skills' levels count.
    void setSkillNameList(const std::vector<std::string>& skillIds, int charInstanceId);
    void setSkillNameList(const std::vector<std::string>& skillIds, const CharacterData* character);
    // Sorted by id.
    const std::vector<std::string>& getSkillNameList() const;
    // Seconds until it is ready.
    float getSkillCDTime(const std::string& skillId) const;
    void changeSkillCDTime(const std::string& skillId, float seconds);
    // Starts its cool-down.
    void resetSkillCDTime(const std::string& skillId);
    // Ends all cool-downs.
    void resetAllSkillCDTime();
    void setSkillCDRatioByBuff(float delta);
    // Null outside an attack.
    const SkillCompositeInfo* getCurSkillCompositeInfo() const;
    int getCurSkillIdx() const;
    // Only force breaks a free object.
    void breakCurSkillObj(bool force);
    void castSpBurstSkill();
    // The skill's first object, whatever the fighter is doing.
    void castSkillNoMatain(const std::string& skillId);
    virtual void _clearSkillsSendByIt();

    // Buffs and debuffs.
    void attachAEffect(SkillEffect* effect);
    void detachAEffect(SkillEffect* effect);
    bool checkIdIsInBuffGroup(int id) const;
    void clearAllBuffAndDebuff(bool keepNotClearOnDie);
    // What equipment and soul give at the start of a battle.
    void checkBuffOnEnter();

    // AI and scripts.
    void setAI(std::unique_ptr<IAIAgent> agent);
    void setAI(std::nullptr_t);
    IAIAgent* getAI() const;
    // An unknown id leaves it without an agent.
    void excuteNpcAI(const std::string& aiDataId);
    void initLuaScript(const std::string& path);
    EntityObjectBinder* getLuaBinder() const;
    void addTimer(int id, float interval, int times, float delay);
    void removeTimer(int id);
    void onBeTouch() override;

    // Summons by the clock; `summons()` takes the settings.
    void setParentObj(EntityObject* summoner);
    virtual void onParentDie();
    virtual void onChildDie(const std::string& name);

    // Body. The main armature is the mount of who rides; the rider's is null for others.
    EntArmature* getMainRender() const { return m_mainRender; }
    EntArmature* getRiderRender() const { return m_riderRender; }
    void runIdleAction(EntityIdleType type, bool followBone);
    void runMoveAction(EntityMoveType type);
    void playAnimation(const std::string& name, bool loop) override;
    void playAnimForbidUpdateIdle(const std::string& name, bool loop) { playAnimation(name, loop); }
    void playAnimInStartLoopMode(const std::string& start, const std::string& loop) override;
    void stopAllAction();
    virtual void setRotate(float degrees) { m_mainRender->setRotation(degrees); }
    // For a moment, unless it is tinted already.
    void setAdditionColor(const Color3B& color);
    void setAllGlobalZOrder(float order) override;
    float getRealEffectZOrder() const override { return 620; }

    // Look.
    virtual void changePartSkin(const std::string& part, const std::string& skin, bool onRider);
    virtual void changeEquip(int equipInstanceId);
    void changeEmotion(const std::string& leftEye, const std::string& rightEye, const std::string& mouth);
    void restoreEmotion(bool leftEye, bool rightEye, bool mouth);
    void setBoneGlobalZOrder();
    VisualEffect* createVisualEffectById(const std::string& id, SkillObject* skill, bool addToManager,
                                         VisualEffectManager* manager, const std::string& boneName);
    void clearVisualEffectOnBody();

    // Shadow and dust.
    Node* getShadowNode() const;
    void setShadowOriScale();
    void hideShadow();
    void changeShadowToHalo(bool isGreen);
    void initEntityEffect();
    void startMoveEffect();
    void stopMoveEffect();

    // What shows around it. The three nodes follow the body and are never mirrored.
    Node* getHeadTopNode() const;
    Node* getFootNode() const;
    Node* getNoChangeDirInfoNode() const;
    using LogicObject::talk;
    void talk(const std::string& text);
    void talkWithImage(const std::string& image, const Vec2& offset, const Vec2& scale) override;
    void thinkWithImage(const std::string& image, const Vec2& offset, const Vec2& scale) override;
    void thinkWithAnim(const std::string& name, const Vec2& offset, const Vec2& scale) override;
    void endTalkWithImage() override;
    void endThinkWithImage() override;
    void endThinkWithAnim() override;
    void setRoleTitleName(const std::string& text, const Color3B& color);
    bool hasShowRoleTitleName() const;
    void setViewBtnCallback(const Callback& callback);
    void showViewBtn(bool show);
    bool hasShowViewBtn() const;
    void showGetDropEffect(const std::string& text, const Color3B& color);
    void showSpecialDamageArm(SpecialDamageType type);

    // The parts, for each other and for subclasses.
    EntityBehaviors& behaviors() const;
    EntityBody& body() const;
    EntityDeath& death() const;
    EntityDust& dust() const;
    EntityEffects& effects() const;
    EntityEntrance& entrance() const;
    EntityHealth& health() const;
    EntityHpStrips& hpStrips() const;
    EntityLook& look() const;
    EntityLoot& loot() const;
    EntityMind& mind() const;
    EntityMotion& motion() const;
    EntityShadow& shadow() const;
    EntitySkills& skills() const;
    EntitySummons& summons() const;
    SuperArmor& superArmor() const;

private:
    struct Parts;

    bool createRenders(const std::string& armatureName, const std::string& vehicleName);
    void listenToTouches();
    void letGo();
    void _updateLogic(float dt);
    void _updateCommon(float dt);
    void _updateWhenPause(float dt);
    void updateMotion(float dt);
    void _updateRender(float dt);

    // Held, because the head icon and the loading screen take the body out of its fighter.
    RefPtr<EntArmature> m_mainRender;
    RefPtr<EntArmature> m_riderRender;
    BaseWorld* m_curWorld = nullptr;
    Node* m_curFrame = nullptr;
    float m_timeScaleDuration = 0;
    std::unique_ptr<Parts> m_parts;
};

}  // namespace Orvanta
