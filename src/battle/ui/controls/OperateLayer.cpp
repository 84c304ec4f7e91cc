/*
 * Builds the battle's controls and displays, passes frames and key presses on to them, and joins
 * them to the one fighter in m_curOperateObj. init() makes Parts, and many methods go straight to
 * m_parts, so it has to run first. initWithOperEnt() then takes a fighter and refreshes icons and
 * auto-fight; while there is none, update(), updateLogic() and key presses return at once. The
 * Enable flags are shared state: the skill buttons write theirs through references. Unlocking a
 * skill or an aid hands over to an UnlockEffect, which pauses and resumes the battle through this
 * layer.
 */
#include "battle/ui/controls/OperateLayer.h"

#include "app/platform/services/MissingServices.h"
#include "app/start/ModeFlags.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/AidButtons.h"
#include "battle/ui/controls/AttackButton.h"
#include "battle/ui/controls/AutoFightSwitch.h"
#include "battle/ui/controls/ControlsLayout.h"
#include "battle/ui/controls/DeveloperKeys.h"
#include "battle/ui/controls/ItemButton.h"
#include "battle/ui/controls/JumpButton.h"
#include "battle/ui/controls/MoveController.h"
#include "battle/ui/controls/MoveInput.h"
#include "battle/ui/controls/OperatedFighter.h"
#include "battle/ui/controls/SkillButton.h"
#include "battle/ui/controls/UnlockEffect.h"
#include "battle/ui/pause/PauseButton.h"
#include "battle/ui/status/ArenaPanel.h"
#include "battle/ui/status/BurstGauge.h"
#include "battle/ui/status/ComboDisplay.h"
#include "battle/ui/status/LiveMatchPanel.h"
#include "battle/ui/status/PlayerStatus.h"
#include "battle/ui/status/StageTimeHint.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "config/SkillInfoReader.h"
#include "config/records/SkillRecords.h"
#include "config/tables/PolicyTables.h"
#include "core/base/FindRecord.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/types/TowerParam.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The order of the members matters: they are built from top to bottom, and later ones take layer,
// layout and each other's nodes as arguments.
struct OperateLayer::Parts {
    explicit Parts(OperateLayer& owner) : layer(owner) {}

    std::vector<Node*> manualControls() const {
        return {move.controller().getArrow(MoveController::Dir::left),
                move.controller().getArrow(MoveController::Dir::right),
                layout.find("daZhaoNode"),
                &skills[0].group(),
                &skills[1].group(),
                &skills[2].group(),
                layout.find("OperateNode/JumpBtn"),
                layout.find("OperateNode/AttackBtn")};
    }

    OperateLayer& layer;
    ControlsLayout layout{layer};

    MoveInput move{layer, layout};
    AttackButton attack{layer, layout};
    JumpButton jump{layer, layout};
    // The last argument is a reference to the layer's own flag. showCoolDown() writes it and
    // cast() reads it, so layer and button share one value.
    std::array<SkillButton, 3> skills{{{layer, layout, 0, layer.m_EnableSkillABtnClick},
                                       {layer, layout, 1, layer.m_EnableSkillBBtnClick},
                                       {layer, layout, 2, layer.m_EnableSkillCBtnClick}}};
    ItemButton item{layer, layout};
    AidButtons aids{layer, layout};
    PauseButton pause{layer, layout};
    // manualControls() runs here, in the middle of construction, so autoFight has to stay below
    // layout, move and skills. The callback captures this Parts, which keeps its address because
    // the layer holds it by unique_ptr.
    AutoFightSwitch autoFight{layer, layout, manualControls(),
                              [this](bool isOn) { move.setEnableTouch(!isOn); }};
    DeveloperKeys developerKeys{layer};

    PlayerStatus status{layout};
    BurstGauge burst{layer, layout};
    ComboDisplay combo{layer, layout};
    LiveMatchPanel liveMatch{layout};
    ArenaPanel arena{layout};
    // Takes a label from liveMatch and therefore has to stay below it.
    StageTimeHint timeHint{layer, liveMatch.timeLabel()};
    Node* leftEnemyTip = layout.find("leftEnemyTip");
    Node* rightEnemyTip = layout.find("rightEnemyTip");
};

OperateLayer* OperateLayer::create() {
    return createObject<OperateLayer>();
}

// Defined here because unique_ptr<Parts> needs the complete Parts, which the header only declares.
OperateLayer::OperateLayer() = default;

// After this body the members go in reverse order, so m_parts dies before the flags that its
// buttons refer to.
OperateLayer::~OperateLayer() {
    setEnableMultiTouch(false);
}

bool OperateLayer::init() {
    setEnableMultiTouch(true);
    m_parts = std::make_unique<Parts>(*this);
    m_parts->layout.find("tiantiInfoNode")->setVisible(false);
    setIsShowHpStrip(!currentMode().isOnlyWatched);

    KeyListener* keys = KeyListener::create();
    keys->onKeyPressed = [this](KeyCode key, Event*) { onKeyPressed(key); };
    keys->onKeyReleased = [this](KeyCode key, Event*) { onKeyReleased(key); };
    events().addListener(keys, this);
    scheduleUpdate();
    // Last, so that it also reaches nodes which the parts have added.
    setAllGlobalZOrder(kBattleUiZOrder);
    return true;
}

// Gives up the fighter, so that later frames and key presses find none and return.
void OperateLayer::onExit() {
    Node::onExit();
    m_curOperateObj = nullptr;
}

void OperateLayer::setCurOperateObj(EntityObject* entity) {
    m_curOperateObj = entity;
}

// The old fighter's warning has to end before the reference changes, while he can still be
// reached. The two refreshes then read the new fighter. With a null entity both return at once,
// and auto-fight is restored all the same.
void OperateLayer::initWithOperEnt(EntityObject* entity) {
    if (m_curOperateObj) m_parts->status.endLowHpWarning(*m_curOperateObj);
    setCurOperateObj(entity);
    updateSkillIcon();
    setHeadIcon();
    m_parts->autoFight.restore();
}

void OperateLayer::update(float dt) {
    // A counted reference, not the member: should a call below replace m_curOperateObj, this
    // fighter still lasts to the end of the frame.
    const RefPtr<EntityObject> fighter = m_curOperateObj;
    if (!fighter) return;
    Parts& parts = *m_parts;
    parts.status._updateHpBar(*fighter);
    parts.burst._updateSpBar(*fighter);
    parts.liveMatch.updateBars();
    parts.arena.updateArenaPvpInfo();
    parts.move.update(dt);
    parts.combo._updateComboNodeUI(*fighter);
    parts.aids.updateAssitEnts();
    parts.attack._updateAutoNormalAttack(*fighter, dt);

    // Self-play calls the agent again in each frame that finds auto-fight off.
    if (!getIsInAutoFight() && playsItself()) parts.autoFight.startAgent(*fighter);
    if (playsWholeGame() && GameFrame::currentWorld()) parts.aids.playAll();
}

void OperateLayer::updateLogic(float dt) {
    if (!m_curOperateObj) return;
    m_parts->aids.updateUI(dt);
    m_parts->timeHint._updateTimeHint();
}

void OperateLayer::onKeyPressed(KeyCode key) {
    constexpr float kArrowKeyWay = 300;
    const RefPtr<EntityObject> fighter = m_curOperateObj;
    if (!fighter) return;
    // Comes before the tests below, so developer keys also work during a drama and after a won
    // battle.
    m_parts->developerKeys.onKeyPressed(key, *fighter);
    // Lessons and stories wait for touches, and nobody leaves a won battle.
    const GameFrame* battle = GameFrame::s_pCurFrame;
    if (DramaManager::getGlobalDramaManager()->isDramaPlaying() || (battle && battle->getIsPreEnd())) return;
    // An arrow key orders one run of 300 and needs no release. The keys 'a' and 'd' below go
    // through move instead, and onKeyReleased() reports their end.
    if (key == KeyCode::left || key == KeyCode::right) {
        const LogicDir dir = key == KeyCode::left ? LogicDir::Left : LogicDir::Right;
        // A live match has no message for such a walk.
        if (m_parts->move.isEnabled(dir) && !currentMode().isLive)
            fighter->tryMoveWithDistanceBehavior(kArrowKeyWay, EntityMoveType::Run, dir, dir);
    }
    if (isStunned(*fighter) || !getEnableAllBtnClick()) return;
    switch (key == KeyCode::space ? 'w' : letterOf(key)) {
        case 'a':
            return m_parts->move.pressKey(LogicDir::Left);
        case 'd':
            return m_parts->move.pressKey(LogicDir::Right);
        case 'w':
            return fighter->tryJumpBehavior(fighter->getJumpHeight(), nullptr);
        case 'f':
            return fighter->tryDashBehavior();
        case 'j':
            return fighter->tryAttackBehavior("Skill_1", nullptr);
        case 'k':
            return fighter->tryAttackBehavior("Normal_Attack", nullptr);
        default:
            return;
    }
}

// Makes none of the tests of a press: a key that was held when a drama began must still be
// released.
void OperateLayer::onKeyReleased(KeyCode key) {
    if (letterOf(key) == 'a') m_parts->move.release(LogicDir::Left);
    if (letterOf(key) == 'd') m_parts->move.release(LogicDir::Right);
}

void OperateLayer::pauseCurOperate() {
    m_parts->move.pauseCurOperate();
}

void OperateLayer::setJumpBtnEnable(bool isEnabled) {
    m_parts->jump.setEnabled(isEnabled);
}

// Skills that no button shows may be reported too; they change nothing.
void OperateLayer::refreshSkillBtnUI(const std::string& skillId, float percent, float secondsLeft) {
    for (SkillButton& button : m_parts->skills)
        if (button.getSkillId() == skillId) button.showCoolDown(percent, secondsLeft);
}

void OperateLayer::updateSkillIcon() {
    if (!m_curOperateObj) return;
    for (SkillButton& button : m_parts->skills) {
        button.showSkillOf(*m_curOperateObj);
        // showSkillOf() may have added a new icon and lock, which still lack the controls' drawing
        // order.
        button.group().setAllGlobalZOrder(kBattleUiZOrder);
    }
    m_parts->burst.showSkillOf(*m_curOperateObj);
}

void OperateLayer::_doAutoFight(bool isOn) {
    m_parts->autoFight._doAutoFight(isOn);
}

void OperateLayer::setButtonsVisible(bool isVisible) {
    m_parts->layout.find("OperateNode")->setVisible(isVisible);
}

void OperateLayer::changeCurChooseAidRole(const std::string& aidId) {
    GameRecord::getInstance()->changeCurChooseAidRole(aidId);
    m_parts->aids.putOnFirstButton(aidId);
}

bool OperateLayer::isAssistInField() const {
    return m_parts->aids.isAssistInField();
}

void OperateLayer::setHeadIcon() {
    if (!m_curOperateObj) return;
    if (isInDemoStage()) m_curOperateObj->setCurSp(BurstGauge::kFull);
    m_parts->status.setHeadIcon(*m_curOperateObj);
}

void OperateLayer::setCoinGetNum(int count) {
    m_parts->status.setCoinGetNum(count);
}

void OperateLayer::setLeftEnemyTipShow(bool isShown) {
    m_parts->leftEnemyTip->setVisible(isShown);
}

void OperateLayer::setRightEnemyTipShow(bool isShown) {
    m_parts->rightEnemyTip->setVisible(isShown);
}

void OperateLayer::resetWinFailedParams() {
    m_parts->timeHint.resetWinFailedParams();
}

bool OperateLayer::isInCriticalTime() const {
    return m_parts->timeHint.isInCriticalTime();
}

// Presents a skill of ASSA_1. The index counts from 0, and the record holds the last one unlocked.
// With 0 on record, index 1 goes on to the effect; asking for 1 again finds 1 >= 1 and passes. It
// also passes without a fighter, for another character or for an unknown skill. Passing still
// sends the waiting drama its event, but dramaName is not played.
void OperateLayer::unlockSkillBtnByIdx(int index, const std::string& dramaName) {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterEntInfo* character = m_curOperateObj ? getOperatedCharacter(*m_curOperateObj) : nullptr;
    SkillButton* button = findRecordAt(m_parts->skills, index);
    const SkillCompositeInfo* skill = button ? findSkill(button->getSkillId()) : nullptr;
    if (!character || character->Id != "ASSA_1" || !skill || record.getCurSkillUnlockIdx() >= index)
        return letUnlockEffectPass(*this);
    // Recorded before the effect starts: should the icons be refreshed meanwhile, isLocked() finds
    // 1 > 1 false for button 1 and leaves it open.
    record.setCurSkillUnlockIdx(index);
    RecordHelper::getInstance()->m_curUnlockSkillIdx = index;
    UnlockEffect{.kind = UnlockEffect::Kind::skill,
                 .iconFile = skill->iconFileName,
                 .titleKey = skill->title,
                 .target = button->group().convertToWorldSpaceAR({}),
                 .openButton = [button] { button->unlock(); },
                 .dramaName = dramaName}
        .unlockEffectShow(*this);
}

// The aid goes onto its button first, because the effect needs that button's place and picture.
// The button is offered only when the effect lands. An aid without info has an empty icon name.
void OperateLayer::unlockAidRole(const std::string& aidId, const std::string& titleKey,
                                 const std::string& dramaName) {
    HelpBtnMV& button = m_parts->aids.putOnFirstButton(aidId);
    const AidEntInfo* aid = button.getAidInfo();
    UnlockEffect{.kind = UnlockEffect::Kind::aid,
                 .iconFile = aid ? aid->visual.HeadIcon : "",
                 .titleKey = titleKey,
                 .target = button.headImage().convertToWorldSpaceAR({}),
                 .openButton = [&button] { button.setOffered(true); },
                 .dramaName = dramaName}
        .unlockEffectShow(*this);
}

// Shows the player, pauses the world, switches the buttons off, breaks off skill objects and puts
// the player back to standing with no key held. Without a world nothing happens, and the buttons
// stay as they are.
void OperateLayer::pauseLogicAndController() {
    GameWorld* world = GameFrame::currentWorld();
    if (!world) return;
    if (EntityObject* player = world->getPlayer()) player->setVisible(true);
    world->pauseLogic(true, true, true);
    setEnableAllBtnClick(false);
    world->breakAllSkillObj();
    EntityObject* player = GameFrame::currentPlayer();
    if (!player) return;
    player->setCurOperKeyType(OperateKeyType::None);
    player->standByWithOperate();
}

void OperateLayer::_resumeLogicAndController() {
    if (GameWorld* world = GameFrame::currentWorld()) world->resumeLogic();
}

void OperateLayer::setOtherSiderHeadIcon() {
    if (currentMode().isOnlyWatched) m_parts->arena.showOpponent();
    if (currentMode().isLive) m_parts->liveMatch.showOpponent();
}

// Swaps some displays of a usual battle for those of a live match, or back. In the prologue the
// auto-fight switch is left alone, except in debug mode. The time hint is touched only while it
// runs, so switching back does not bring up one that is off.
void OperateLayer::switchToPvpUI(bool isOn) {
    m_parts->liveMatch.setShown(isOn);
    m_parts->pause.setVisible(!isOn);
    if (isDebugMode || !currentMode().isPrologue) m_parts->autoFight._setAutoFightEnable(!isOn);
    if (getUpdateTime()) m_parts->timeHint.setVisible(!isOn);
}

void OperateLayer::initPvpInfoNode() {
    m_parts->arena.initPvpInfoNode();
}

void OperateLayer::updateArenaPvpInfo() {
    m_parts->arena.updateArenaPvpInfo();
}

// The stored index counts from 0, so index 4 appears as "5". 1LL makes the sum a long long, so the
// largest int does not overflow.
void OperateLayer::refreshTiantiInfo() {
    const TowerParam* run = GameRecord::getInstance()->getCurTowerParam();
    if (!currentMode().hasFloors || !run) return;
    m_parts->layout.find("tiantiInfoNode")->setVisible(true);
    Node* place = m_parts->layout.find("tiantiInfoNode/LabelNode");
    // The old number goes first, or numbers would pile up with each call.
    place->removeAllChildren();
    place->addChild(createNumberLabel(std::to_string(run->curFloorIdx + 1LL), 0.8f, {0.5f, 0.5f}));
    place->setAllGlobalZOrder(kBattleUiZOrder);
}

}  // namespace Orvanta
