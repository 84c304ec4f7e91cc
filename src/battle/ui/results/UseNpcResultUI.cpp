/*
 * Tells the ending of a won stage line by line, shows a notice and then lets the player leave with
 * a touch. setStoryHint only prepares labels and actions, so it has to run before the delayed step
 * of startAction plays them. The last line leads on to the notice, or tellStory does so when there
 * are no lines, and the notice leads to the touch prompt. Until then m_readyToLeave is false and
 * touches do nothing.
 */
#include "battle/ui/results/UseNpcResultUI.h"

#include "battle/ui/results/WinExits.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

using namespace actions;

namespace {

constexpr float kZOrder = 1500;
constexpr float kLineSlide = 25;
// From the notice's first letter to the bottom of the screen.
constexpr float kColumnHeight = 390;

void fillNotice(Armature& notice, const SimpleInfo& stage) {
    // Chinese stands in one column of letters.
    const bool isColumn = LocaleManager::getInstance()->isChinese();
    OrvantaRichLabel* condition = createOutlinedRichLabel("", isColumn ? 48 : 26, isColumn ? 10 : 380);
    if (isColumn) condition->setMaxHeightOfLine(50);
    condition->setString(localized(stage.useNpcGetCon));
    condition->setAnchorPoint({0.5f, 1});
    condition->setPositionY(200);
    // Measured after the text is set, since the height depends on it. A column of 520 is scaled to
    // 390 / 520 = 0.75; one that fits keeps its size.
    if (isColumn) condition->setScale(std::min(1.0f, kColumnHeight / condition->getContentSize().height));
    showOnBone(notice, "Condition", condition);
    if (!stage.useNpcTitleImg.empty()) showOnBone(notice, "Pic_Shadow", createSprite(stage.useNpcTitleImg));
    if (!stage.useNpcNamePic.empty()) showOnBone(notice, "Name", createSprite(stage.useNpcNamePic));
}

}  // namespace

UseNpcResultUI* UseNpcResultUI::create() {
    return createObject<UseNpcResultUI>();
}

bool UseNpcResultUI::init() {
    std::vector<ChildBinding> lines;
    // The layout counts its labels from 1: index 0 is bound to "hint1" and index 5 to "hint6".
    for (std::size_t i = 0; i < m_storyLabels.size(); ++i)
        lines.push_back(Orvanta::bind("hint" + std::to_string(i + 1), m_storyLabels[i]));
    if (!initWithLayout("UI/StageSuccessUI/UseNpcEndLayer.csb", lines)) return false;
    swallowAllTouchEvent([this] { leave(); });
    // Needs the labels bound above and must come before startAction, which plays what is prepared
    // here.
    setStoryHint(currentStageInfo().endingConfig);
    startAction();
    m_maskOpacity = 255;
    setInOutMode(InOutType::Scale, 0.0001f);
    AudioManager::getInstance()->replayBgSound();
    // The report starts while the story is still being told; nothing waits for it yet, so the
    // callback is empty.
    m_report._uploadDataToServer(*this, [] {});
    return true;
}

void UseNpcResultUI::setStoryHint(const StageTextConfig& story) {
    // With no texts the list stays empty, and tellStory takes that as the sign to go straight to
    // the notice.
    m_storyActions.clear();
    if (story.texts.empty()) return;
    letDriverTap();
    // Lines beyond the six labels are not told. The last line is found by this count too, so the
    // notice still follows.
    const std::size_t count = std::min(story.texts.size(), m_storyLabels.size());
    float start = 0;
    for (std::size_t i = 0; i < count; ++i) {
        OrvantaRichLabel& label = *m_storyLabels[i];
        label.setVisible(true);
        label.setString(localized(story.texts[i].content));
        // Each line starts 25 to the right of its place, and its action moves it back by the same
        // amount.
        label.setPositionX(label.getPositionX() + kLineSlide);
        label.setOpacity(0);
        // A line never starts before the one above it: times of 1, 4 and 2 become 1, 4 and 4. So
        // the last line is also the last to start.
        start = std::max(start, story.texts[i].time);
        std::vector<Action*> steps{delay(start), spawn({fadeIn(1), moveBy(1.1f, {-kLineSlide, 0})})};
        // Only the last line carries the call, so the notice opens once, 1.1 seconds after that
        // line begins to appear.
        if (i + 1 == count) steps.push_back(call([this] { _showGetNoticeArm(); }));
        // The list holds a reference, because the action is run only later, in tellStory.
        m_storyActions.emplace_back(sequence(steps));
    }
    m_storySound = story.sound;
}

void UseNpcResultUI::startAction() {
    setAllGlobalZOrder(kZOrder);
    m_readyToLeave = false;
    // On the layout: the window's own actions are those of its coming and going.
    runAfter(*m_rootNode, 0.3f, [this] { tellStory(); });
}

void UseNpcResultUI::tellStory() {
    if (!m_storySound.empty()) AudioManager::getInstance()->playSoundEffectOnce(m_storySound, true);
    // Actions and labels share their index, as both are filled from the first line on.
    for (std::size_t i = 0; i < m_storyActions.size(); ++i) m_storyLabels[i]->runAction(m_storyActions[i]);
    if (m_storyActions.empty()) _showGetNoticeArm();
}

void UseNpcResultUI::_showGetNoticeArm() {
    // This hides the story. The notice and the prompt are added to the window itself and not to
    // the layout, or they would be hidden with it.
    m_rootNode->setVisible(false);
    Armature* notice = loadArmature("UI/StageChoose/Stagepic.csb", "Stagepic");
    // Without the animation the prompt comes at once, so the player can still leave.
    if (!notice) return askForTouch();
    fillNotice(*notice, currentStageInfo().simpleInfo);
    notice->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    playToEnd(*notice, "", [this] { askForTouch(); });
    addChild(notice);
    notice->setAllGlobalZOrder(kZOrder);
}

// The one place that allows leaving. Both ways out of _showGetNoticeArm end here.
void UseNpcResultUI::askForTouch() {
    m_readyToLeave = true;
    letDriverTap();
    Label* prompt = createOutlinedLabel(localized("id_touch_anywhere"), 24, 0);
    prompt->setPosition(phoneSize.width / 2, 35);
    prompt->setOpacity(0);
    prompt->runAction(repeatForever(sequence({fadeIn(0.5f), fadeOut(0.5f)})));
    addChild(prompt);
    prompt->setAllGlobalZOrder(kZOrder);
}

void UseNpcResultUI::leave() {
    // Taking the flag back makes a second touch harmless while the report is under way.
    if (!std::exchange(m_readyToLeave, false)) return;
    stopDriverTap();
    // The stage is left from the callback of the report, not directly from the touch.
    m_report._uploadDataToServer(*this, [this] { leaveWonStage(*this); });
}

}  // namespace Orvanta
