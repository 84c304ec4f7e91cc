#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "engine/events/KeyCode.h"
#include "record/types/Property.h"

namespace Orvanta {

class EntityObject;
enum class OperateKeyType;

// The battle's controls and displays: through them the player drives one fighter. It is the front of one
// small class for each control and display.
class OperateLayer : public Node, public GuideHelper {
public:
    static OperateLayer* create();
    OperateLayer();
    ~OperateLayer() override;
    bool init() override;
    void update(float dt) override;
    void onExit() override;

    // Again whenever the player takes another fighter.
    void initWithOperEnt(EntityObject* entity);
    EntityObject* getCurOperateObj() const { return m_curOperateObj; }
    void setCurOperateObj(EntityObject* entity);
    // What stands still with the battle: the aids' count-downs and the stage's time.
    void updateLogic(float dt);

    // Ends a held movement.
    void pauseCurOperate();
    void setJumpBtnEnable(bool isEnabled);
    void refreshSkillBtnUI(const std::string& skillId, float percent, float secondsLeft);
    void updateSkillIcon();
    void _doAutoFight(bool isOn);
    // The buttons give way to a burst; the displays stay.
    void setButtonsVisible(bool isVisible);

    void changeCurChooseAidRole(const std::string& aidId);
    // Doors wait until the last aid has gone.
    bool isAssistInField() const;

    void setHeadIcon();
    void setCoinGetNum(int count);
    void setLeftEnemyTipShow(bool isShown);
    void setRightEnemyTipShow(bool isShown);
    // Gives the stage's timer its time again.
    void resetWinFailedParams();
    // The last second of the stage's timer.
    bool isInCriticalTime() const;

    // The new skill or aid flies onto its button; the drama, when one is named, follows.
    void unlockSkillBtnByIdx(int index, const std::string& dramaName);
    void unlockAidRole(const std::string& aidId, const std::string& titleKey, const std::string& dramaName);
    void pauseLogicAndController();
    void _resumeLogicAndController();

    // The other side, in a live match and in the arena, and the tower's floor.
    void setOtherSiderHeadIcon();
    void switchToPvpUI(bool isOn);
    void initPvpInfoNode();
    void updateArenaPvpInfo();
    void refreshTiantiInfo();

    PROPERTY(bool, EnableLeftArrowBtnClick, true)
    PROPERTY(bool, EnableRightArrowBtnClick, true)
    PROPERTY(bool, EnableNormalAttackBtnClick, true)
    PROPERTY(bool, EnableJumpBtnClick, true)
    PROPERTY(bool, EnableSkillABtnClick, true)
    PROPERTY(bool, EnableSkillBBtnClick, true)
    PROPERTY(bool, EnableSkillCBtnClick, true)
    PROPERTY(bool, EnablePauseBtnClick, true)
    // Off while the world's logic is paused.
    PROPERTY(bool, EnableAllBtnClick, true)
    PROPERTY(bool, IsInAutoFight, false)
    // Whether fighters show their hit points.
    PROPERTY(bool, IsShowHpStrip, true)
    // The stage's time hint runs.
    PROPERTY(bool, UpdateTime, false)
    PROPERTY(bool, IsNormalAttackKeyDown, false)
    PROPERTY(bool, UpdateAutoNormalAttack, false)
    PROPERTY(OperateKeyType, CurDownKeyType, {})

private:
    struct Parts;

    void onKeyPressed(KeyCode key);
    void onKeyReleased(KeyCode key);

    RefPtr<EntityObject> m_curOperateObj;
    std::unique_ptr<Parts> m_parts;
};

}  // namespace Orvanta
