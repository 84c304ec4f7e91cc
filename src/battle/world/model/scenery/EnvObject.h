#pragma once

#include <memory>
#include <string>

#include "battle/actors/entity/BaseObject.h"
#include "battle/actors/entity/IHitableObj.h"
#include "battle/world/model/scenery/EnvMovement.h"
#include "battle/world/model/scenery/EnvTouch.h"

namespace Orvanta {

class EnvObjectBinder;
class SpecialRespond;
struct EnvParam;

// Anything on a map that is no entity. It may move by itself and answer taps and hits with a script, a
// responder, or a change of its look and a drop.
class EnvObject : public BaseObject, public IHitableObj {
public:
    // Of the kind that the record names; null, with a line in the log, for an unknown one.
    static EnvObject* create(const EnvParam* param);

    EnvObject();
    ~EnvObject() override;
    using BaseObject::init;
    virtual bool init(const EnvParam* param);

    void update(float dt) override;
    void pause() override;
    void resume() override;
    void setUpdateTimeScale(float scale) override;
    Rect getBoundingBox() const override;
    Rect getHitBox() const override { return getBoundingBox(); }
    float getRealEffectZOrder() const override;

    void onBeTouch() override;
    void onBeTouchEnded() override;
    void onBeHit(SkillObject* skill, HitEffectType effect, const Vec2& hitPos, const Vec2& hitDir) override;
    // It fades and hides, but stays in the world.
    void onDie(float) override;
    bool isCanbeHit() const override { return getIsCanbeHit(); }
    bool isCanbeCrashed() const override { return getIsCanbeCrashed(); }
    // Rolls each row of the drop table.
    void dropTablel();

    virtual bool checkIsContainWorldPoint(const Vec2&) const { return false; }
    bool checkIsContainWorldPoint(float x, float y) const { return checkIsContainWorldPoint(Vec2(x, y)); }
    bool checkWithCustomBox(const Vec2& point) const { return m_touch.customBox.containsPoint(point); }
    void setTouchCallback(EnvTouch::Callback callback) { m_touch.callback = std::move(callback); }
    const Rect& getCustomTouchBox() const { return m_touch.customBox; }
    void setCustomTouchBox(const Rect& box) { m_touch.customBox = box; }
    bool getHasTouchAction() const { return m_touch.hasAction; }
    void setHasTouchAction(bool hasAction) { m_touch.hasAction = hasAction; }

    // The "child" is what shows the object: its picture, armature or particles.
    float getChildScaleX() const { return m_look ? m_look->getScaleX() : 0; }
    float getChildScaleY() const { return m_look ? m_look->getScaleY() : 0; }
    void setChildScaleX(float scale);
    void setChildScaleY(float scale);
    void setChildAnchorPointX(float x);
    void setChildAnchorPointY(float y);
    void setChildRotation(float degrees);
    void setChildSkewX(float degrees);
    void setChildSkewY(float degrees);
    // Nothing when either is 0.
    virtual void setScaleBySize(int width, int height);

    // Starts to move if speed and range allow it.
    virtual void setIsNeedUpdatePos() { m_movement.start(); }
    // A bird's bobbing while it crosses.
    virtual void setArmUpOrDown(float) {}
    EnvMovement::Settings& getMovement() { return m_movement.settings; }
    void setSpeed(float speed) { changeMovement(getMovement().speed, speed); }
    void setSpeedVar(float variation) { changeMovement(getMovement().speedVar, variation); }
    void setVarX(float range) { changeMovement(getMovement().range.x, range); }
    void setVarY(float range) { changeMovement(getMovement().range.y, range); }
    float getOriX() const { return m_movement.settings.origin.x; }
    void setOriX(float x) { getMovement().origin.x = x; }
    float getOriY() const { return m_movement.settings.origin.y; }
    void setOriY(float y) { getMovement().origin.y = y; }
    // The object and the origin of its drift.
    void shiftX(float dx);
    float getGroundY() const { return m_groundY; }
    void setGroundY(float y) { m_groundY = y; }

    int getSceneLayerLocalZOrder() const { return m_layerTag; }
    void setSceneLayerLocalZOrder(int layerTag) { m_layerTag = layerTag; }
    // With an x above 0 the object scrolls at a ratio of its own.
    float getSceneMoveSpeedX() const { return m_sceneMoveSpeed.x; }
    void setSceneMoveSpeedX(float ratio) { m_sceneMoveSpeed.x = ratio; }
    float getSceneMoveSpeedY() const { return m_sceneMoveSpeed.y; }
    void setSceneMoveSpeedY(float ratio) { m_sceneMoveSpeed.y = ratio; }

    // The picture or movement with which it answers a tap or a hit.
    const std::string& getRespondParam() const { return m_respondParam; }
    void setRespondParam(const std::string& answer) { m_respondParam = answer; }
    const std::string& getScriptFile() const { return m_scriptFile; }
    void setScriptFile(const std::string& file) { m_scriptFile = file; }
    SpecialRespond* getSpecialRespond() const;
    void setSpecialRespond(SpecialRespond* respond);
    // Taps and hits so far.
    int getTouchCount() const { return m_touchCount; }
    void setTouchCount(int count) { m_touchCount = count; }
    int getDropId() const { return m_dropId; }
    void setDropId(int id) { m_dropId = id; }
    bool getIsTreature() const { return m_isTreature; }
    void setIsTreature(bool isTreasure) { m_isTreature = isTreasure; }
    bool getIsDie() const { return m_isDie; }
    void setIsDie(bool isDead) { m_isDie = isDead; }

protected:
    // Makes the node the object's child, turned, scaled and slanted as the record says.
    void addLook(Node& look, const EnvParam& param);
    void setLook(Node* look) { m_look = look; }
    virtual Node* getSkewedNode() { return m_look; }
    void setContentRect(const Rect& rect);
    const Rect& getContentRect() const { return m_contentRect; }
    void _setGlobalZOrderByParam(const EnvParam* param);
    // For an object without script and responder: shows `getRespondParam` and says whether it did.
    virtual bool showAnswer() { return false; }
    void fadeAway();
    // The sound and the flash of a hit.
    void showStrike(SkillObject& skill, const Vec2& hitDir, float y, float globalZOrder);

private:
    void changeMovement(float& setting, float value);
    void answer();

    EnvMovement m_movement{*this};
    EnvTouch m_touch{*this};
    Node* m_look = nullptr;
    Rect m_contentRect;
    float m_groundY = 0;
    int m_layerTag = 0;
    Vec2 m_sceneMoveSpeed;

    std::string m_respondParam;
    bool m_isUseScript = false;
    std::string m_scriptFile;
    std::unique_ptr<EnvObjectBinder> m_binder;
    RefPtr<SpecialRespond> m_specialRespond;
    int m_touchCount = 0;
    int m_dropId = -1;
    bool m_isTreature = false;
    bool m_isDie = false;
};

}  // namespace Orvanta
