/*
 * Loads one of two layouts for the pause window and wires its buttons to resuming the battle or
 * giving it up. The full form also collects rows for the stage's goals, and whether there are such
 * rows is what later tells the two forms apart. The rows are filled when the window is built and
 * again at each showWithAni, because the window is hidden on resume and used again. The battle
 * itself is paused by PauseButton and resumed here.
 */
#include "battle/ui/pause/PauseLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/ui/pause/GiveUp.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/base/Logging.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/showChild.h"
#include "core/widgets/ButtonBinding.h"
#include "core/widgets/CheckBoxWithLabel.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "player/rules/DemoStage.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The full window needs both: a mode that has one and no player info set by the stage.
bool isUseSimplePauseUI() {
    return getStageSetPlayerInfo("") || !currentMode().hasFullPauseWindow;
}

bool isHaveExitBtn() {
    return currentMode().canBeGivenUp;
}

bool PauseLayer::init(Form form) {
    m_rootNode = layout_loader::load(form == Form::full ? "UI/PauseLayer.csb"
                                                        : "UI/PauseLayerRes/SpecialPauseLayer.csb");
    // A missing layout fails the creation before anything is added; PauseButton takes the null
    // window as a sign not to pause.
    if (!m_rootNode) return false;
    inheritGlobalZOrder(kBattleUiZOrder);
    addChild(m_rootNode, 0, "rootLayer");
    if (form == Form::full)
        initFullForm();
    else
        initSimpleForm();
    // The controls lie right below.
    TouchListener* listener = TouchListener::create(this);
    // onTouchBegan claims each touch that reaches it, and a claimed touch that is swallowed goes
    // no further.
    listener->setSwallowTouches(true);
    events().addListener(listener, this);
    return true;
}

// Both names must exist in the loaded layout, because the buttons are used right after they are
// bound. The exit action is passed in, as the two forms give up a battle in different ways.
void PauseLayer::addButtons(const char* resumeName, const char* exitName, const std::function<void()>& exit) {
    bindChildren(m_rootNode, {
                                 bind(resumeName, m_resumeBtn),
                                 bind(exitName, m_exitBtn),
                                 onTap(resumeName, [this] { onResumeBtnClicked(); }),
                                 onTap(exitName, exit),
                             });
    m_resumeBtn->setColorType(ButtonWithLabel::ColorType::gold);
    m_resumeBtn->setBtnLabelString(localized("Continue"));
    m_exitBtn->setBtnLabelString(localized("Exit"));
}

void PauseLayer::initFullForm() {
    addButtons("Button_resume", "Button_exit", [this] { giveUpChapterStage(*this); });
    for (const char* name : {"GoalCheckBoxT", "GoalCheckBoxM", "GoalCheckBoxB"})
        m_goalCheckBoxes.push_back(ChildBinder(m_rootNode).g<CheckBoxWithLabel*>(name));
    ChildBinder(m_rootNode)
        .g<Sprite*>("Sprite_Title")
        ->setPicture(LocaleManager::getInstance()->getLocaleResPathFile("Dangqianrenwu.png"));
    _checkMission();
}

void PauseLayer::initSimpleForm() {
    bindChildren(m_rootNode, {sizeButtonText("continueBtn", 20)});
    addButtons("continueBtn", "exitBtn", [this] { giveUpSpecialStage(*this); });
    m_exitBtn->setVisible(isHaveExitBtn());
    // With no exit button beside it, the resume button moves down by 30. This runs once per
    // window, so the shift doesn't add up.
    if (!isHaveExitBtn()) m_resumeBtn->setPositionY(m_resumeBtn->getPositionY() - 30);
}

void PauseLayer::showWithAni() {
    _checkMission();
}

void PauseLayer::_checkMission() {
    // The simple form has no rows, so it stops here and its layout needs no label for missing
    // goals.
    if (m_goalCheckBoxes.empty()) return;
    // Rows from the last showing are hidden first, since showGoals turns visible just those it
    // fills.
    for (Node* row : m_goalCheckBoxes) row->setVisible(false);
    StageRecordInfo* stage =
        StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stageSession().getStageName());
    // A stage without a record counts as having no goals and shows the label.
    const int goals = stage ? showGoals(*stage) : 0;
    showChild(*m_rootNode, "no-task-label", goals == 0);
}

// Fills the rows in the order of the task map and skips tasks without a mission. With three rows,
// two missions answer 2, while five answer 3 and the last two are not shown.
int PauseLayer::showGoals(StageRecordInfo& stage) {
    auto row = m_goalCheckBoxes.begin();
    for (auto& [id, task] : stage.m_tasks) {
        if (!task.hasMission || row == m_goalCheckBoxes.end()) continue;
        CheckBoxWithLabel& goal = **row++;
        goal.setVisible(true);
        goal.setChecked(task.isComplete);
        goal.setMaxTextWidth(800);
        goal.setTextStr(task.mission.getDesc());
    }
    return static_cast<int>(row - m_goalCheckBoxes.begin());
}

void PauseLayer::registerNeedToGuideNode() {
    registerNodeToGuideMap(m_resumeBtn, "guide_pause1", "guide_pause1");
}

// The two named children are left as they are. With true, a direct child that was hidden for a
// reason of its own comes back too.
void PauseLayer::_setAllChildrenVisible(bool isVisible) {
    for (Node* child : m_rootNode->getChildren())
        if (child->getName() != "UI_Black_1" && child->getName() != "ArmatureNode")
            child->setVisible(isVisible);
}

void PauseLayer::onResumeBtnClicked() {
    umengadapter::popPage(StringDefine::FIGHT_PAUSE_UI);
    if (GameFrame* battle = GameFrame::s_pCurFrame) battle->resumeOnLogic();
    // Hidden and not removed, because PauseButton keeps its pointer and shows this window again.
    setVisible(false);
    finishGuideStep();
    log("continue button clicked!");
    LogBehavior("Game Resume");
}

}  // namespace Orvanta
