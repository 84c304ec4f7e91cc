/*
 * Runs the loading screen in three looks: bar with running figure, story, and still picture.
 * startAction resets the screen and starts the per-frame update; setIsComplete feeds it progress,
 * and update removes it once loading is complete. A story holds it longer, until lines and voice
 * have ended and the player touches. The picture takes another path: showStaticUI stops the update
 * and calls the complete function after a pause. The same object is used again and again, so each
 * start must clear what the last one left.
 */
#include "app/loading/LoadingUI.h"

#include "app/start/GameIniter.h"
#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/StageInfo.h"
#include "config/LocaleManager.h"
#include "config/records/EntityRecords.h"
#include "core/audio/AudioManager.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/StandIns.h"
#include "core/text/TextHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "engine/scene/ColorLayer.h"
#include "engine/ui/LoadingBar.h"
#include "player/rules/DemoStage.h"
#include "record/types/CharacterData.h"

namespace Orvanta {
namespace {

// The order while idle. A started screen drops to 1500, and the still picture rises to 2100.
constexpr float kZOrder = 2000;
constexpr float kStartedZOrder = 1500;
constexpr float kStaticZOrder = 2100;
constexpr float kStartPause = 0.1f;
// A name for the scheduled start, so that stopLoading can cancel it.
constexpr const char* kBegin = "begin";
// Where a line of the story begins to sink into its place.
constexpr float kHintRise = 25;
// The text in brackets after the percentage.
constexpr const char* kFreeOfCharge = "id_jz_b_xh_ll";

// The figure starts out hidden. The result is null when it can't be created, which the callers
// check.
Armature* createArmature(const std::string& file, const char* name) {
    ArmatureDataManager::instance().addFile(file);
    Armature* armature = Armature::create(name);
    if (armature) armature->setVisible(false);
    return armature;
}

}  // namespace

StoryHintContent toStoryHint(const StageTextConfig& story) {
    StoryHintContent hint{story.sound, {}};
    for (const TextContent& line : story.texts) hint.lines.push_back({line.content, line.time});
    return hint;
}

LoadingUI::LoadingUI() {
    // Named with its class because virtual calls don't reach derived classes from a constructor.
    // The parts exist as soon as the object does.
    LoadingUI::init();
}

LoadingUI::~LoadingUI() {
    ArmatureDataManager::instance().removeFile("UI/LoadingUI/loading.csb");
}

bool LoadingUI::init() {
    addChild(ColorLayer::create(Color4B(0, 0, 0)));
    m_rootNode = loadPart("UI/LoadingUI.csb");
    m_rootNode->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    addChild(m_rootNode);
    bindChildren(m_rootNode, {
                                 bind("progressNode", m_progressNode),
                                 bind("progressNode/progress", m_bar),
                                 bind("playerPos", m_playerPos),
                                 bind("staticPic", m_staticPic),
                                 bind("hint_bg", m_hintBg),
                                 bind("touchHint", m_touchHintPlace),
                             });
    // The figure's place at 0 percent; showProgress counts from here.
    m_playerStart = m_playerPos->getPositionX();
    m_progressNode->setVisible(false);
    createTips();
    createHints();
    createTouchHint();
    setAllGlobalZOrder(kZOrder);
    listenToTouches();
    return true;
}

void LoadingUI::createTips() {
    constexpr float kFontSize = 30;
    // Wide enough to keep a tip on one line, the opposite of the story's width of 1.
    constexpr float kWidth = 9999;
    m_tipsLabel = TTFLabelHelper::createRichLabel("", kFontSize, kWidth);
    m_tipsLabel->setDefaultOutLineColor(Color4B(0, 0, 0));
    m_tipsLabel->setDefaultOutLineSize(2);
    ChildBinder(m_rootNode).g<Node*>("tipsLabelNode")->addChild(m_tipsLabel);
}

// The lines of the story are columns of single letters.
void LoadingUI::createHints() {
    constexpr float kFontSize = 29.38f;
    constexpr float kWidth = 1;
    for (std::size_t i = 0; i < m_hintLabels.size(); ++i) {
        OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", kFontSize, kWidth);
        label->setAlignmentH(TextAlign::start);
        // Anchored at the top, so columns of different length hang from the same height.
        label->setAnchorPoint({0.5f, 1});
        label->setVisible(false);
        // The layout counts from 1: label 0 goes into "hint1".
        ChildBinder(m_rootNode).g<Node*>("hint" + std::to_string(i + 1))->addChild(label);
        m_hintLabels[i] = label;
    }
    m_hintBg->setVisible(false);
    m_hintBg->setOpacity(0);
}

void LoadingUI::createTouchHint() {
    constexpr float kFontSize = 24;
    constexpr float kWidth = 99999;
    constexpr Vec2 kPercentOffset{36, 10};
    m_touchHint = createArmature("UI/LoadingUI/Ld_Continue/Ld_Continue.csb", "Ld_Continue");
    m_loadingText = createArmature("UI/LoadingUI/textloading.csb", "textloading");
    m_percentLabel = TTFLabelHelper::createRichLabel(localized(kFreeOfCharge), kFontSize, kWidth);
    m_percentLabel->setAnchorPoint({0, 0.5f});
    m_percentLabel->setVisible(false);
    float textEnd = 0;
    if (m_touchHint) {
        m_touchHint->setAnchorPoint({0, 0.5f});
        m_touchHintPlace->addChild(m_touchHint);
    }
    if (m_loadingText) {
        m_touchHintPlace->addChild(m_loadingText);
        const Rect box = m_loadingText->getBoundingBox();
        textEnd = box.origin.x + box.size.width;
    }
    // The percentage follows the loading text. A box that starts at -50 and is 200 wide ends at
    // 150, which puts it at 186. Without the armature it stands at 36.
    m_percentLabel->setPosition(textEnd + kPercentOffset.x, kPercentOffset.y);
    m_touchHintPlace->addChild(m_percentLabel);
}

// A relogin that waits hides the screen; what lies below must not hear touches then either.
void LoadingUI::listenToTouches() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->setHearsWhileHidden(true);
    listener->onTouchBegan = [this](Touch*, Event*) {
        leaveStoryWhenTold();
        // Claims each touch, so that nothing below gets it, even when the story isn't over yet.
        return true;
    };
    events().addListener(listener, this);
}

// setStoryHint has to come before this, since the story mode chooses the look. The complete
// function has to be set after it, because the first line clears it; begin picks it up a moment
// later.
void LoadingUI::startAction() {
    m_completeFunc = nullptr;
    hideStaticPicLoadingNode();
    m_progressNode->setVisible(true);
    setPlayerShown(true);
    // showProgress never lets the bar go back, so the 100 of the last run must be cleared first.
    m_bar->setPercent(0);
    if (m_isStoryMode) {
        // Takes back the bar and figure that were shown just above.
        hidePlayerLoadingNode();
    } else {
        hideStoryHintLoadingNode();
    }
    setAllGlobalZOrder(kStartedZOrder);
    m_isComplete = false;
    m_progress = 0;
    showProgress();
    scheduleUpdate();
    scheduleOnce([this](float) { begin(); }, kStartPause, kBegin);
}

void LoadingUI::begin() {
    if (m_isStoryMode) {
        constexpr float kStoryPause = 0.2f;
        // Keeps the story from counting as told before its last line has appeared.
        m_isHintsComplete = false;
        scheduleOnce([this](float) { beginStory(); }, kStoryPause, "beginStory");
    }
    // The pointer is cleared along with the picture, so screenShot can make a new one.
    if (m_snapshot) std::exchange(m_snapshot, nullptr)->removeFromParent();
    // Called through a copy: the function may set or clear m_completeFunc while it runs.
    if (const auto function = m_completeFunc) function();
}

void LoadingUI::beginStory() {
    // The id is kept because the story isn't told until this voice has ended.
    m_voiceId = AudioManager::getInstance()->playSoundEffectOnce(m_story.voiceName, true, -1);
    showTextHintsAction();
}

// The first call with true only records it, and update does the removing. A further call, with no
// story left, removes the screen at once. Progress only grows: 0.4 after 0.6 leaves 0.6.
void LoadingUI::setIsComplete(bool isComplete, float progress, float) {
    if (m_isComplete && !m_isStoryMode) {
        removeFromParent();
        return runRemoveCallbacks();
    }
    m_isComplete = isComplete;
    m_progress = std::max(m_progress, progress);
    checkIsNeedShowTouchHint();
}

void LoadingUI::update(float) {
    checkIsNeedShowTouchHint();
    // A complete story stays on screen until leaveStoryWhenTold has ended the story mode.
    if (m_isComplete && !m_isStoryMode) removeThisFromParent();
    showProgress();
    stopHeldSound();
    // When the game plays itself nobody touches the screen, so this stands in for the touch.
    if (playsItself()) leaveStoryWhenTold();
}

void LoadingUI::showProgress() {
    constexpr float kMostShown = 95;
    // The bar never runs backwards: with progress 0.6 and the bar at 70 it stays at 70.
    const float percent = std::max(m_progress * 100, m_bar->getPercent());
    m_bar->setPercent(percent);
    // On a bar 800 wide, 50 percent puts the figure 400 to the right of its start.
    m_playerPos->setPositionX(m_playerStart + m_bar->getContentSize().width * m_bar->getPercent() / 100);
    // The text stops at 95 while the bar goes on: progress 0.98 fills the bar to 98 but reads 95%.
    m_percentLabel->setString(createStringFromFormat(
        "%d%%(%s)", static_cast<int>(std::min(percent, kMostShown)), localized(kFreeOfCharge).c_str()));
}

float LoadingUI::getPercent() const {
    return m_bar->getPercent();
}

void LoadingUI::stopHeldSound() {
    if (m_heldSoundId < 0) return;
    const bool isFigureShown = m_playerRender && m_playerRender->isShown();
    // The sound goes on only while all three hold: the screen is on stage, loading isn't complete
    // and the figure can be seen.
    if (isRunning() && !m_isComplete && isFigureShown) return;
    // Setting the id to -1 makes later frames leave at the first line.
    AudioManager::getInstance()->stopSoundByID(std::exchange(m_heldSoundId, -1));
}

void LoadingUI::stopLoading() {
    unscheduleUpdate();
    // It waits while the screen isn't on stage, and would come in the next one.
    unschedule(kBegin);
}

// The callbacks run when the screen is already off the scene but before finishLoading lets the
// battle go on, so they can still prepare it. Filling the bar afterwards also keeps the
// showProgress that follows in update at 100.
void LoadingUI::removeThisFromParent() {
    constexpr float kFull = 100;
    stopLoading();
    removeFromParent();
    runRemoveCallbacks();
    m_bar->setPercent(kFull);
    finishLoading();
}

// Loading, lines and voice must all have ended; whichever takes longest decides.
bool LoadingUI::isStoryTold() const {
    return m_isStoryMode && m_isComplete && m_isHintsComplete &&
           AudioManager::getInstance()->checkSoundIdIsEnd(m_voiceId);
}

void LoadingUI::leaveStoryWhenTold() {
    // Removes nothing itself. With the mode off, the next update finds a complete screen without a
    // story and takes it away.
    if (isStoryTold()) m_isStoryMode = false;
}

void LoadingUI::checkIsNeedShowTouchHint() {
    // This is asked on every frame. A hint that already shows ends it here, or its animation would
    // start over each time.
    if (!m_touchHint || m_touchHint->isVisible() || !isStoryTold()) return;
    m_touchHint->setVisible(true);
    m_touchHint->getAnimation()->playWithIndex(0, -1, 1);
    setLoadingTextShown(false);
    // A waiting login gets its chance here, as the screen may now stand until someone touches it.
    GameIniter::getInstance()->checkAsyncJumpToLoginSceneInGame();
}

void LoadingUI::setStoryHint(const StoryHintContent& content, const std::string& picture) {
    m_story = content;
    // A story without lines leaves the current look and mode alone.
    if (content.lines.empty()) return;
    // Lines beyond the number of labels are dropped.
    if (m_story.lines.size() > m_hintLabels.size()) m_story.lines.resize(m_hintLabels.size());
    // Has to come before the mode is set, because it clears it.
    hideStoryHintLoadingNode();  // the story before
    hidePlayerLoadingNode();
    hideStaticPicLoadingNode();
    m_isStoryMode = true;
    m_isHintsComplete = false;
    m_hintBg->setVisible(true);
    m_hintBg->setOpacity(0);
    if (auto* attached = m_hintBg->getChild<Sprite>("attach-sprite"))
        attached->setPicture(picture.empty() ? "UI/LoadingUI/Stagepic0.png" : picture);
    for (std::size_t i = 0; i < m_story.lines.size(); ++i) {
        OrvantaRichLabel* label = m_hintLabels[i];
        label->setString(m_story.lines[i].text);
        setAllCOE(label);
        label->setVisible(true);
        // Each line starts invisible and 25 too high; showTextHintsAction lets it sink to 0 while
        // it fades in.
        label->setPositionY(kHintRise);
        label->setOpacity(0);
    }
}

void LoadingUI::showTextHintsAction() {
    m_hintBg->stopAllActions();
    m_hintBg->runAction(actions::fadeIn(0.5f));
    float latest = 0;
    for (std::size_t i = 0; i < m_story.lines.size(); ++i) {
        // A line never comes before the one above it. Delays of 1, 3 and 2 start the lines at 1.5,
        // 3.5 and 3.5 seconds.
        latest = std::max(latest, m_story.lines[i].delay);
        std::vector<Action*> steps{
            actions::delay(latest + 0.5f),
            actions::spawn({actions::fadeIn(1), actions::moveBy(1.1f, Vec2(0, -kHintRise))})};
        // The last line has the largest delay, so its end is the end of them all: 4.6 seconds in
        // that example, with 1.1 for the move.
        if (i + 1 == m_story.lines.size()) steps.push_back(actions::call([this] { onShowHintComplete(); }));
        m_hintLabels[i]->runAction(actions::sequence(steps));
    }
    setLoadingTextShown(true);
}

void LoadingUI::onShowHintComplete() {
    m_isHintsComplete = true;
    setLoadingTextShown(true);
}

// It gives way to the hint to touch.
void LoadingUI::setLoadingTextShown(bool isShown) {
    // Once the touch hint shows, the loading text isn't brought back over it.
    if (isShown && m_touchHint && m_touchHint->isVisible()) return;
    m_percentLabel->setVisible(isShown);
    if (!m_loadingText) return;
    m_loadingText->setVisible(isShown);
    if (isShown) m_loadingText->getAnimation()->playWithIndex(0, -1, 1);
}

void LoadingUI::setPlayerShown(bool isShown) {
    if (m_playerRender) m_playerRender->setVisible(isShown);
}

void LoadingUI::hidePlayerLoadingNode() {
    m_progressNode->setVisible(false);
    m_tipsLabel->setString("");
    setPlayerShown(false);
    // These two are looked up by name at each call and may be absent.
    for (const char* name : {"talkBg", "talkLabel"})
        if (Node* talk = m_playerPos->getChildByName(name)) talk->setVisible(false);
}

// Also ends the story mode, so a caller that wants a story must set the mode afterwards. Hiding
// the touch hint lets the next story show it again.
void LoadingUI::hideStoryHintLoadingNode() {
    for (OrvantaRichLabel* label : m_hintLabels) label->setVisible(false);
    m_hintBg->setVisible(false);
    if (m_touchHint) m_touchHint->setVisible(false);
    setLoadingTextShown(false);
    m_isStoryMode = false;
}

void LoadingUI::hideStaticPicLoadingNode() {
    m_staticPic->setVisible(false);
}

void LoadingUI::showStaticUI() {
    // One that is complete would take the picture away, and nobody would be called back.
    stopLoading();
    changeToStaticUI();
    // The pause also gives a caller time to set the function after this call.
    scheduleOnce([this](float) { endStaticUI(); }, kStartPause, "endStaticUI");
}

void LoadingUI::endStaticUI() {
    GameIniter* initer = GameIniter::getInstance();
    // A waiting login wins, and the complete function is then not called. With neither of the two
    // the picture simply stays.
    if (initer->isAsyncJumpToLoginSceneInGame()) {
        initer->jumpToLoginSceneImp();
    } else if (const auto function = m_completeFunc) {
        // Off the scene first, so the function is free to change scenes or add the screen
        // elsewhere.
        removeFromParent();
        function();
    }
}

void LoadingUI::changeToStaticUI() {
    hidePlayerLoadingNode();
    hideStoryHintLoadingNode();
    m_staticPic->setVisible(true);
    setAllGlobalZOrder(kStaticZOrder);
}

void LoadingUI::screenShot() {
    // Only of use before the first scene runs, and one picture is enough. begin takes it away.
    if (Director::instance().runningScene() || m_snapshot) return;
    m_snapshot = Sprite::create("UI/LoadingUI/LD_Background.png");
    if (!m_snapshot) return;
    m_snapshot->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    addChild(m_snapshot, 2);
    setAllGlobalZOrder(kStartedZOrder);
}

void LoadingUI::setTips(const std::string& key) {
    m_tipsLabel->setString(localized(key));
}

void LoadingUI::setPlayer(EntityObject* player) {
    if (m_playerRender) m_playerRender->removeFromParent();
    // Holding the entity keeps it alive as long as its figure runs here.
    m_player = player;
    m_playerRender = player ? player->getMainRender() : nullptr;
    if (!m_playerRender) return;
    // A node has one parent at a time, so the figure must leave its old one before it joins the
    // bar. Null as player just clears the place.
    m_playerRender->removeFromParent();
    m_playerPos->addChild(m_playerRender);
    m_playerRender->getAnimation()->play("Move", -1, 1);
    m_playerRender->setAllGlobalZOrder(kStartedZOrder);
}

void LoadingUI::setPlayerByData(const CharacterData* data) {
    const std::string name = "loadingUI";
    // A player preset by the stage goes before the given data. With neither, the figure from
    // before stays.
    if (const CharacterEntInfo* preset = getStageSetPlayerInfo("")) {
        setPlayer(EntityCreateHelper::createSetInfoIdPlayer(preset->Id, name + preset->Id, 1));
    } else if (data) {
        setPlayer(EntityCreateHelper::createPlayerByRoleData(data, name + data->m_infoId, true));
    }
}

}  // namespace Orvanta
