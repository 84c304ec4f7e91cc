#pragma once

#include "battle/actors/entity/BaseObject.h"
#include "battle/actors/entity/IHitableObj.h"

namespace Orvanta {

// A world object with the numbers of a fight and a box that collides.
class LogicObject : public BaseObject, public IHitableObj {
public:
    ~LogicObject() override;

    bool isCanbeHit() const override { return true; }
    bool isCanbeCrashed() const override { return true; }
    Rect getHitBox() const override { return hitBoxAt(getPositionX()); }
    void onBeHit(SkillObject*, HitEffectType, const Vec2&, const Vec2&) override {}
    void onDie(float) override {}

    // What it touches now, in the order of contact; the world keeps this up to date. An object that ends
    // leaves all sets. Who changes the set while he walks it takes a copy.
    const std::vector<LogicObject*>& getCurCollisionObjSet() const { return m_collisionObjSet; }
    // True when the contact is new.
    virtual bool addCollisionObjToSet(LogicObject* object);
    virtual void removeCollisionObjFromSet(LogicObject* object);
    void clearCollisionObjSet();

    int getMaxHp() const { return m_maxHp; }
    void setMaxHp(int value) { m_maxHp = value; }
    float getMoveSpd() const { return m_moveSpd; }
    void setMoveSpd(float value) { m_moveSpd = value; }
    float getJumpHeight() const { return m_jumpHeight; }
    void setJumpHeight(float value) { m_jumpHeight = value; }
    float getCollisionWidth() const { return m_collisionWidth; }
    void setCollisionWidth(float value) { m_collisionWidth = value; }
    float getCollisionHeight() const { return m_collisionHeight; }
    void setCollisionHeight(float value) { m_collisionHeight = value; }
    float getCollisionDx() const { return m_collisionDx; }
    void setCollisionDx(float value) { m_collisionDx = value; }
    float getCollisionDy() const { return m_collisionDy; }
    void setCollisionDy(float value) { m_collisionDy = value; }
    // How far the movement lifts the body.
    float getCurArmtureDiffY() const { return m_curArmtureDiffY; }
    void setCurArmtureDiffY(float value) { m_curArmtureDiffY = value; }
    LogicDir getCurFaceDir() const { return m_curFaceDir; }
    void setCurFaceDir(LogicDir value) { m_curFaceDir = value; }

    // Resistances are the chance that a break or an ailment has no effect.
    float getBreakResistVal() const { return m_breakResistVal; }
    void setBreakResistVal(float value) { m_breakResistVal = value; }
    float getBreakFloatResistVal() const { return m_breakFloatResistVal; }
    void setBreakFloatResistVal(float value) { m_breakFloatResistVal = value; }
    float getBreakBackResistVal() const { return m_breakBackResistVal; }
    void setBreakBackResistVal(float value) { m_breakBackResistVal = value; }
    float getBreakDownResistVal() const { return m_breakDownResistVal; }
    void setBreakDownResistVal(float value) { m_breakDownResistVal = value; }
    float getBreakFlyResistVal() const { return m_breakFlyResistVal; }
    void setBreakFlyResistVal(float value) { m_breakFlyResistVal = value; }
    float getPalsyResistVal() const { return m_palsyResistVal; }
    void setPalsyResistVal(float value) { m_palsyResistVal = value; }
    float getInFireResistVal() const { return m_inFireResistVal; }
    void setInFireResistVal(float value) { m_inFireResistVal = value; }
    float getFreezeResistVal() const { return m_freezeResistVal; }
    void setFreezeResistVal(float value) { m_freezeResistVal = value; }
    float getPoisonResistVal() const { return m_poisonResistVal; }
    void setPoisonResistVal(float value) { m_poisonResistVal = value; }
    float getBreakVal() const { return m_breakVal; }
    void setBreakVal(float value) { m_breakVal = value; }
    float getBreakFloatVal() const { return m_breakFloatVal; }
    void setBreakFloatVal(float value) { m_breakFloatVal = value; }
    float getBreakBackVal() const { return m_breakBackVal; }
    void setBreakBackVal(float value) { m_breakBackVal = value; }
    float getBreakDownVal() const { return m_breakDownVal; }
    void setBreakDownVal(float value) { m_breakDownVal = value; }
    float getBreakFlyVal() const { return m_breakFlyVal; }
    void setBreakFlyVal(float value) { m_breakFlyVal = value; }
    // The share of speed that it takes from who walks through it.
    float getCollisionResis() const { return m_collisionResis; }
    void setCollisionResis(float value) { m_collisionResis = value; }

    bool getIsCanBeAttack() const { return m_isCanBeAttack; }
    void setIsCanBeAttack(bool value) { m_isCanBeAttack = value; }
    bool getIsDying() const { return m_isDying; }
    void setIsDying(bool value) { m_isDying = value; }
    bool getIsDie() const { return m_isDie; }
    void setIsDie(bool value) { m_isDie = value; }
    bool isDeadOrDying() const { return m_isDie || m_isDying; }
    bool getIsEntObj() const { return m_isEntObj; }
    void setIsEntObj(bool value) { m_isEntObj = value; }
    bool getIsCanMove() const { return m_isCanMove; }
    void setIsCanMove(bool value) { m_isCanMove = value; }
    // What a burst skill puts back afterwards.
    float getOnSceenPos() const { return m_onSceenPos; }
    void setOnSceenPos(float value) { m_onSceenPos = value; }
    float getOldGlobalZorder() const { return m_oldGlobalZorder; }
    void setOldGlobalZorder(float value) { m_oldGlobalZorder = value; }

protected:
    Rect hitBoxAt(float x) const;
    // Ends the contacts of both sides.
    void leaveCollisions();

private:
    int m_maxHp = 100;
    float m_moveSpd = 400;
    float m_jumpHeight = 100;
    float m_collisionWidth = 150;
    float m_collisionHeight = 250;
    float m_collisionDx = 0;
    float m_collisionDy = 0;
    float m_curArmtureDiffY = 0;
    LogicDir m_curFaceDir = LogicDir::Right;
    float m_breakResistVal = 0;
    float m_breakFloatResistVal = 0;
    float m_breakBackResistVal = 0;
    float m_breakDownResistVal = 0;
    float m_breakFlyResistVal = 0;
    float m_palsyResistVal = 0;
    float m_inFireResistVal = 0;
    float m_freezeResistVal = 0;
    float m_poisonResistVal = 0;
    float m_breakVal = 0;
    float m_breakFloatVal = 0;
    float m_breakBackVal = 0;
    float m_breakDownVal = 0;
    float m_breakFlyVal = 0;
    float m_collisionResis = 0.5f;
    bool m_isCanBeAttack = true;
    bool m_isDying = false;
    bool m_isDie = false;
    bool m_isEntObj = false;
    bool m_isCanMove = true;
    float m_onSceenPos = 0;
    float m_oldGlobalZorder = 0;
    std::vector<LogicObject*> m_collisionObjSet;
    // Those in whose sets this one stands.
    std::vector<LogicObject*> m_touchedBy;
};

}  // namespace Orvanta
