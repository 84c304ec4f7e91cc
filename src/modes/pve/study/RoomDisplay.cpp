#include "modes/pve/study/RoomDisplay.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntArmature.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TimeTexts.h"
#include "core/widgets/HintMark.h"
#include "engine/text/Label.h"
#include "engine/ui/Widget.h"
#include "modes/pve/study/StudyRoomRules.h"
#include "player/time/countDown.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "record/types/StudyRoomData.h"

namespace Orvanta {

namespace {

constexpr char kClock[] = "studyClock";
constexpr char kNoticeName[] = "roomNoticeArm";
constexpr float kTitleY = 337;
// From the word to the room's number.
constexpr float kTitleStep = 52;

void play(Armature& armature, const std::string& movement, std::function<void()> ended) {
    armature.setVisible(true);
    playToEnd(armature, movement, std::move(ended));
}

void offer(Widget& button, bool isOffered) {
    button.setVisible(isOffered);
    button.setEnabled(isOffered);
}

void addNotice(Node& plate) {
    const Size size = plate.getContentSize();
    showHintMark(plate, kNoticeName, {size.width - 5, size.height - 5}, true);
}

}  // namespace

RoomDisplay::RoomDisplay(Node& layout) : m_layout(layout) {
    bindChildren(&layout, {
                              bind("roomTitleLabel", m_titleLabel),
                              bind("nameLabel", m_bedLabel),
                              bind("timeInfoNode/timeLabel", m_timeLabel),
                              bind("addRoleNode/addRoleBtn", m_addButton),
                              bind("simpleInfoBtn", m_infoButton),
                              bind("checkNode/checkBtn", m_collectButton),
                              bind("addRoleNode/xiuLianArm2", m_seat),
                              bind("checkNode/xiuLianArm3", m_collectSign),
                              bind("lockedNode/unlockArm", m_lock),
                              bind("slLvupArm", m_upgradeEffect),
                          });
    m_addButton->setEnabled(false);
    m_infoButton->setEnabled(false);
}

void RoomDisplay::showBed(const StudyRoomData& room) {
    const BedName bed = BedName::of(room.bedName);
    m_bedLabel->setString(localized(bed.key));
    m_bedLabel->setColor(bed.color);
}

void RoomDisplay::_showLockedUI() {
    setAllCOE(&m_layout);
    setNodeGray(&m_layout, true);
    m_bedLabel->setString("");
    part("charNode").removeAllChildren();
    for (const char* name : {"addRoleNode", "timeInfoNode", "timeInfoBg", "beforeCheckNode", "ingCheckNode"})
        part(name).setVisible(false);
    m_addButton->setEnabled(false);
    part("checkNode").setVisible(true);
    m_collectButton->setTouchEnabled(false);
    m_collectSign->getAnimation()->play("Weijiesuo");
    part("lockedNode").setVisible(true);
    setNodeGray(&part("lockedNode"), false);
    placeTitle(130, {255, 255, 255, 255});
}

void RoomDisplay::_showStudyUI(StudyState state, const StudyRoomData& room) {
    m_studentId = room.curStudyCharId;
    if (state == StudyState::Finished) return showFinished();
    showParts(state);
    if (state == StudyState::Studying) return showStudying(room.finishStudyTime);
    m_seat->getAnimation()->play("Idle", -1, 1);
}

void RoomDisplay::playUnlock(std::function<void()> ended) {
    play(*m_lock, "Xl_Jiesuo", std::move(ended));
}

void RoomDisplay::playStart(std::function<void()> ended) {
    play(*m_seat, "Start", std::move(ended));
}

void RoomDisplay::playResult(std::function<void()> ended) {
    Armature* effect = loadArmature("UI/StudyRoomUI/Xlef.csb", "Xlef");
    if (!effect) return ended();
    effect->setPosition(part("addRoleNode").getPosition());
    m_layout.addChild(effect);
    playOnceAndRemove(*effect, "end", std::move(ended));
}

void RoomDisplay::playUpgrade() {
    m_upgradeEffect->setVisible(true);
    playToEnd(*m_upgradeEffect, "", [effect = m_upgradeEffect] { effect->setVisible(false); });
}

Node& RoomDisplay::part(const std::string& name) const {
    return *ChildBinder(&m_layout).g<Node*>(name);
}

void RoomDisplay::showParts(StudyState state) {
    using enum StudyState;
    m_state = state;
    m_layout.unschedule(kClock);
    setNodeGray(&m_layout, false);
    placeTitle(75, {255, 210, 0, 255});
    part("lockedNode").setVisible(false);
    part("timeInfoBg").setVisible(true);
    part("addRoleNode").setVisible(state != Finished);
    offer(*m_addButton, state == Idle);
    offer(*m_infoButton, state == Studying);
    part("timeInfoNode").setVisible(state == Studying);
    part("beforeCheckNode").setVisible(state == Idle);
    part("ingCheckNode").setVisible(state == Studying);
    part("checkNode").setVisible(state == Finished);
    part("charNode").removeAllChildren();
}

void RoomDisplay::placeTitle(float x, const Color4B& color) {
    part("titleSpr").setPosition(x, kTitleY);
    m_titleLabel->setPosition(x + kTitleStep, kTitleY);
    m_titleLabel->setTextColor(color);
}

void RoomDisplay::showStudying(int finishTime) {
    if (secondsUntil(finishTime) < 1) return showFinished();
    m_seat->getAnimation()->play("Studying2", -1, 1);
    setNodeGray(&part("checkNode"), true);
    // The students of different rooms don't breathe in step.
    if (EntityObject* student = addStudent("Xiulian")) {
        EntArmature& figure = *student->getMainRender();
        figure.gotoAndPlay(Random::between(0, figure.getAnimation()->getFrameCount("Xiulian")));
    }
    const auto showTimeLeft = [this](int seconds) {
        if (seconds == 0) return showFinished();
        m_timeLabel->setString(
            localized("study complete left time: %s", getCommonTimeStrHMSwithDot(seconds)));
    };
    countDown(
        m_layout, [finishTime] { return finishTime; }, showTimeLeft, kClock);
}

void RoomDisplay::showFinished() {
    showParts(StudyState::Finished);
    m_collectButton->setTouchEnabled(true);
    m_collectSign->getAnimation()->play("Lingqu");
    addNotice(part("checkNode/checkBg"));
    addStudent("Idle1");
}

EntityObject* RoomDisplay::addStudent(const std::string& movement) {
    const CharacterData* character = findRecord(GameRecord::getInstance()->m_characterDataMap, m_studentId);
    EntityObject* student =
        character ? EntityCreateHelper::createPlayerByRoleData(character, "studyEnt", true) : nullptr;
    if (!student) return nullptr;
    part("charNode").addChild(student);
    student->getMainRender()->playAct(movement, 0, 1);
    return student;
}

}  // namespace Orvanta
