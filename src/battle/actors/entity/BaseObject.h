#pragma once

#include "battle/actors/entity/EntityTypes.h"
#include "battle/actors/entity/ObjTimer.h"

namespace Orvanta {

// Whatever lives in a battle's world: it has the flags that the world asks for, talks and drops rewards.
class BaseObject : public Node {
public:
    // What dramas and scripts may ask of any object. One that can't do it leaves it.
    virtual void talkWithImage(const std::string& /*image*/, const Vec2& /*offset*/, const Vec2& /*scale*/) {}
    virtual void thinkWithImage(const std::string& /*image*/, const Vec2& /*offset*/, const Vec2& /*scale*/) {
    }
    virtual void thinkWithAnim(const std::string& /*name*/, const Vec2& /*offset*/, const Vec2& /*scale*/) {}
    virtual void endTalkWithImage() {}
    virtual void endThinkWithImage() {}
    virtual void endThinkWithAnim() {}
    virtual void playAnimation(const std::string& /*name*/, bool /*loop*/) {}
    virtual void playAnimInStartLoopMode(const std::string& /*start*/, const std::string& /*loop*/) {}
    virtual void pauseAnimation() {}
    virtual void changeSrc(const std::string& /*name*/) {}
    virtual void playSound(const std::string& /*name*/) {}
    virtual void attackWithSkill(const std::string& /*skillId*/) {}
    virtual void dropItems(bool /*isDeath*/) {}
    virtual void onBeTouch() {}
    virtual void onBeTouchEnded() {}
    virtual void dispose(bool /*keepInParent*/) {}

    virtual void move(const Vec2& delta, float duration);
    // A won battle waits until the counted drops are picked up.
    virtual void dropItem(const std::string& rewardId, DropItemEffect effect, bool isCounted);
    // Replaces the object's former bubble. A negative scale turns it to the left.
    virtual void talk(const std::string& text, float dx, float dy, float z, float duration, float scale);
    // Null when no text bubble shows.
    Node* getTalkNode() const { return m_talkNode && m_talkNode->getParent() ? m_talkNode.get() : nullptr; }
    // A zero position means the object's middle.
    void _showHitEffect(const Vec2& position, const Vec2& direction, bool isBig, HitVisualType type);

    virtual float getRealEffectZOrder() const { return getGlobalZOrder(); }
    virtual Vec2 getCenter() const;

    void setTouchCallback(std::function<void()> callback) { m_touchCallback = std::move(callback); }
    const std::function<void()>& getTouchCallback() const { return m_touchCallback; }

    // The pause of the game's logic, not that of the node's actions.
    bool getIsPaused() const { return m_isPaused; }
    void setIsPaused(bool value) { m_isPaused = value; }
    bool getIsPhysicsWhenPaused() const { return m_isPhysicsWhenPaused; }
    void setIsPhysicsWhenPaused(bool value) { m_isPhysicsWhenPaused = value; }
    float getObjGlobalZOrder() const { return m_objGlobalZOrder; }
    void setObjGlobalZOrder(float value) { m_objGlobalZOrder = value; }
    bool getIsCanBeTouch() const { return m_isCanBeTouch; }
    void setIsCanBeTouch(bool value) { m_isCanBeTouch = value; }
    bool getIsNeedToRemove() const { return m_isNeedToRemove; }
    void setIsNeedToRemove(bool value) { m_isNeedToRemove = value; }
    bool getIsCanbeHit() const { return m_isCanbeHit; }
    void setIsCanbeHit(bool value) { m_isCanbeHit = value; }
    bool getIsCanbeCrashed() const { return m_isCanbeCrashed; }
    void setIsCanbeCrashed(bool value) { m_isCanbeCrashed = value; }
    bool getIsCanbeThrough() const { return m_isCanbeThrough; }
    void setIsCanbeThrough(bool value) { m_isCanbeThrough = value; }
    bool getIsSkillThrough() const { return m_isSkillThrough; }
    void setIsSkillThrough(bool value) { m_isSkillThrough = value; }
    bool getIsNoAttackColMove() const { return m_isNoAttackColMove; }
    void setIsNoAttackColMove(bool value) { m_isNoAttackColMove = value; }
    const std::string& getTitle() const { return m_title; }
    void setTitle(const std::string& value) { m_title = value; }
    const std::string& getNickName() const { return m_nickName; }
    void setNickName(const std::string& value) { m_nickName = value; }
    const std::string& getIntro() const { return m_intro; }
    void setIntro(const std::string& value) { m_intro = value; }
    const std::string& getDesc() const { return m_desc; }
    void setDesc(const std::string& value) { m_desc = value; }
    // Counted drops: those that were thrown, and those that were picked up.
    int getStartDropItemNum() const { return m_startDropItemNum; }
    void setStartDropItemNum(int value) { m_startDropItemNum = value; }
    int getGetDropItemNum() const { return m_getDropItemNum; }
    void setGetDropItemNum(int value) { m_getDropItemNum = value; }

protected:
    RefVector<ObjTimer> m_objTimers;

private:
    bool m_isPaused = false;
    bool m_isPhysicsWhenPaused = false;
    float m_objGlobalZOrder = 1000;
    bool m_isCanBeTouch = false;
    bool m_isNeedToRemove = false;
    bool m_isCanbeHit = false;
    bool m_isCanbeCrashed = false;
    bool m_isCanbeThrough = true;
    bool m_isSkillThrough = true;
    bool m_isNoAttackColMove = false;
    std::string m_title;
    std::string m_nickName;
    std::string m_intro;
    std::string m_desc;
    int m_startDropItemNum = 0;
    int m_getDropItemNum = 0;
    RefPtr<Node> m_talkNode;
    std::function<void()> m_touchCallback;
};

}  // namespace Orvanta
