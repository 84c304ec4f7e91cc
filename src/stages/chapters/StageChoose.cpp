/*
 * Shows the map of one chapter and changes to another by sliding the old map out and the new one
 * in. Arrows, swipes, the difficulty buttons and the last-stage hint all end in
 * changeSectionByIdx, which picks the slide's direction, stores the chapter in the shared
 * StageRecordManager and has the new map built. Until endSlide makes the incoming map the current
 * one, isBusy turns the player's further changes away, as it does while the unlock sequence plays.
 * The layout has to be loaded before the first map, because the title scroll and the star label
 * are used on that way.
 */
#include "stages/chapters/StageChoose.h"

#include "app/BackKey.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/start/ModeFlags.h"
#include "app/title/AntiAddictionUI.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "config/records/StageConfigRecords.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/layout/showChild.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/base/StepTimer.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Widget.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "stages/MainRoad.h"
#include "stages/chapters/ChapterGuides.h"
#include "stages/chapters/ChapterRewards.h"
#include "stages/chapters/ChapterScroll.h"
#include "stages/chapters/LastStageHint.h"
#include "stages/chapters/SectionUI.h"
#include "stages/chapters/StarChests.h"
#include "stages/chapters/UnlockSequence.h"
#include "stages/session/CurrentStage.h"
#include "town/hub/UIWorldScene.h"
#include "town/navigation/RateLogicUI.h"

namespace Orvanta {

namespace {

const FollowsRecord<StageChoose> kFollows(&StageChoose::refreshChests);

constexpr float kSlideSeconds = 0.5f;
constexpr float kUnchosenLift = 10;
constexpr Color3B kUnchosenColor{166, 166, 166};

StageRecordManager& records() {
    return *StageRecordManager::getInstance();
}

// An index of -1 means that no chapter waits for its unlock.
bool isChapterUnlockPending() {
    return records().getUnlockSectionIdx() != -1;
}

}  // namespace

void StageChoose::jumpToThisScene(int sectionIdx) {
    if (Scene* scene = createScene(sectionIdx)) Director::instance().replaceScene(scene);
}

Scene* StageChoose::createScene(int sectionIdx) {
    return sceneOf(create(sectionIdx));
}

StageChoose::StageChoose() : m_unlocks(std::make_unique<UnlockSequence>(*this)) {
    s_instance = this;
}

StageChoose::~StageChoose() {
    const StepTimer timer("~StageChoose");
    // jumpToThisScene builds the new scene before the old one goes, so the pointer may already
    // belong to the newer object and is then left alone.
    if (s_instance == this) s_instance = nullptr;
    // The children go first, so that the textures they alone held count as unused in the next
    // step. It also takes them away while the members they may call are still alive.
    removeAllChildren();
    TextureCache::instance().removeUnused();
}

bool StageChoose::init(int sectionIdx) {
    umengadapter::restartPageStack(StringDefine::FIGHT_STAGECHOOSE_UI);
    inheritGlobalZOrder(kWindowZOrder);
    if (!loadLayout()) return false;
    m_rewards->refreshTotalChapRewards();

    // While an unlock is pending the stored chapter is kept, so that the unlock can be shown from
    // there. Otherwise a negative index becomes the newest chapter.
    if (sectionIdx < 0) sectionIdx = isChapterUnlockPending() ? records().m_curSectionIdx : newestChapter();
    // A battle that leads here has no other way out.
    sectionIdx = std::max(sectionIdx, 0);
    changeSectionByIdx(sectionIdx);
    // changeSectionByIdx reports nothing: for an index without a chapter it builds no map, and
    // that is noticed here.
    if (!m_map) return false;

    ModuleUI::create();
    ModuleUI::clearAllWindow();
    ModuleUI::setParentLayer(this);
    UIWorldScene::playHubMusic();
    attachGuideLayer(this);
    scheduleFirstSteps();

    KeyListener* keys = KeyListener::create();
    keys->onKeyReleased = [](KeyCode key, Event*) { processBackKeyToExit(key, false); };
    events().addListener(keys, this);
    return true;
}

void StageChoose::changeSectionByIdx(int sectionIdx) {
    const int current = records().m_curSectionIdx;
    // Towards a higher chapter the maps move left, so going from 2 to 3 gives -1 and from 3 to 2
    // gives 1. An equal index keeps the last direction. This has to come before the new index is
    // stored, which would make the two equal.
    if (sectionIdx != current) m_slideDirection = sectionIdx > current ? -1 : 1;
    records().setCurSectionIdx(sectionIdx);
    openChapArm(sectionIdx);
    m_chests->refreshCurTotalStarLabel();
}

void StageChoose::slideToNewChapter(int sectionIdx) {
    // Set before the change, because changeSection hands the flag to the map it builds and clears
    // it at once. The map after that is an ordinary one again.
    m_isNewChapter = true;
    changeSectionByIdx(sectionIdx);
    m_rewards->refreshTotalChapRewards();
}

void StageChoose::changeSectionDifficulty(SectionDifficulty difficulty) {
    records().setCurSectionDif(difficulty);
    showDifficulty();
    // With the index stored beforehand, changeSectionByIdx sees no change of chapter and keeps the
    // last slide direction. The difficulty is set before newestChapter is asked.
    records().setCurSectionIdx(newestChapter());
    changeSectionByIdx(newestChapter());
    refreshArrowBtn();
    m_rewards->refreshTotalChapRewards();
}

ModuleUI* StageChoose::showGotoLastUnlockStageUI(int stageNumber) {
    LastStageHint* hint = LastStageHint::create(stageNumber, [this](int chapter) {
        // Checked when the hint calls back, not when it is made, since the chapter may have
        // changed or a slide begun in between.
        if (chapter != records().m_curSectionIdx && !isBusy()) changeSectionByIdx(chapter);
    });
    if (hint) ModuleUI::addAfterPrevious(hint);
    return hint;
}

bool StageChoose::isBusy() const {
    return m_incomingMap || m_unlocks->isPlaying();
}

void StageChoose::refreshChests() {
    m_chests->refreshCurTotalStarLabel();
    m_rewards->refreshTotalChapRewards();
}

bool StageChoose::loadLayout() {
    m_rootNode = layout_loader::load("UI/StageChoose/stageChooseUI.csb");
    if (!m_rootNode) return false;
    addChild(m_rootNode, 10);
    bindChildren(
        m_rootNode,
        {bind("ChapterTitleNode/c3", m_titleScroll), onClick("closeBtn", [this] { onCloseBtnPressed(); }),
         showRichTextIn("hardUnlockInfoNode",
                        localized("id_hardSection_unlockCon", stagesBeforeHardChapters()),
                        {.fontSize = 25, .maxWidth = 500})});
    registerNodeToGuideMap(m_rootNode->getChildByName("closeBtn"), "guide_exitMap", "exitMap");
    bindDifficulties();
    bindArrow(m_leftArrow, "leftjiantou", -1);
    bindArrow(m_rightArrow, "rightjiantou", 1);

    Node& panel = *ChildBinder(m_rootNode).g<Node*>("starNode");
    m_chests = std::make_unique<StarChests>(panel, *this);
    m_rewards = std::make_unique<ChapterRewards>(panel, *this);
    return true;
}

void StageChoose::bindDifficulties() {
    bindChildren(m_rootNode, {bind("NormalDifBtn", m_normalButton), bind("HardDifBtn", m_hardButton),
                              onTap("NormalDifBtn", [this] { chooseNormal(); })});
    // The condition text shows from the press until the finger lifts or the touch is cancelled,
    // and just while hard is locked. Moves are skipped, or the first small drift of the finger
    // would hide it. A locked button still gets its touches, and chooseHard does the refusing.
    m_hardButton->addTouchEventListener([this](Ref*, Widget::TouchEventType type) {
        using enum Widget::TouchEventType;
        if (type != moved)
            ChildBinder(m_rootNode)
                .g<Node*>("hardUnlockInfoNode")
                ->setVisible(type == began && !isHardOpen());
        if (type == ended) chooseHard();
    });
    m_hardButton->setBright(isHardOpen());
    if (!isHardOpen()) addLock();
    showChild(*m_hardButton, "lock", !isHardOpen());
    // Read before showDifficulty shifts a button for the first time, so it is the layout's own
    // height.
    m_difficultyY = m_normalButton->getPositionY();
    showDifficulty();
    registerNodeToGuideMap(m_normalButton, "guide_normalDif", "normalDif");
    registerNodeToGuideMap(m_hardButton, "guide_hardDif", "hardDif");
}

void StageChoose::addLock() {
    // A lock that the layout already brings is used as it is.
    if (m_hardButton->getChildByName("lock")) return;
    const Size size = m_hardButton->getContentSize();
    Sprite* lock = createSprite("UI/Common/Suo.png");
    lock->setPosition(size.width / 2, size.height / 2);
    m_hardButton->addChild(lock, 0, "lock");
}

void StageChoose::bindArrow(Arrow& arrow, const std::string& name, int step) {
    bindChildren(m_rootNode,
                 {Orvanta::bind(name + "Arm", arrow.picture), Orvanta::bind(name + "Btn", arrow.button),
                  onTap(name + "Btn", [this, step] { turnChapter(step); })});
    // Both arrows stay hidden and dead until refreshArrowBtn has checked the neighbouring
    // chapters.
    arrow.picture->setVisible(false);
    arrow.button->setEnabled(false);
}

void StageChoose::scheduleFirstSteps() {
    runAfter(*this, 0.05f, [this] { showChapterGuides(*this); });
    runAfter(*this, 0.15f, [] {
        DramaManager::getGlobalDramaManager()->onUserEvent("stageChooseShow");
        checkAntiAddiction();
    });
    const auto showReturn = [this](float) {
        refreshArrowBtn();
        m_unlocks->showUnlockStageUI();
    };
    scheduleOnce(showReturn, 0.2f, "stageChoose");
    scheduleOnce([](float) { RateLogicUI::showRateLogicUI(); }, 0.3f, "showRateLogicUI");
}

void StageChoose::setTouchable(bool isTouchable) {
    m_isTouchable = isTouchable;
    // Reaches the current map alone; during a slide the incoming one keeps its own lock.
    if (m_map) m_map->setIsCanbeTouch(isTouchable);
}

void StageChoose::onCloseBtnPressed() {
    if (!m_isTouchable) return;
    UIWorldScene::enterUIWorldScene(false);
    finishGuideStep();
}

bool StageChoose::isHardOpen() const {
    // The bound is included: if 30 stages come before the hard chapters, an index of 30 opens them
    // and 29 does not. Debug mode skips the count.
    return isDebugMode || records().getMaxUnlockStageIdx() >= stagesBeforeHardChapters();
}

void StageChoose::chooseNormal() {
    if (isBusy() || !m_map->getIsCanbeTouch()) return;
    if (isHardChosen()) {
        audio_utils::playUISound("tough");
        changeSectionDifficulty(SectionDifficulty::Normal);
    }
    // Also reached when normal was already chosen, so a guide that asks for this tap goes on
    // without a change of map.
    finishGuideStep();
}

void StageChoose::chooseHard() {
    if (isBusy() || !m_map->getIsCanbeTouch() || !isHardOpen() || isHardChosen()) return;
    audio_utils::playUISound("tough");
    // Done at each switch to hard, before the map is built, so that the map is dressed with this
    // unlock in the record.
    records().unlockStageWithDif("stage1", SectionDifficulty::Hard);
    changeSectionDifficulty(SectionDifficulty::Hard);
    finishGuideStep();
    GameRecord::getInstance()->setGuideStatus("guide_out_hard", true);
}

void StageChoose::showDifficulty() {
    const Widget* chosen = isHardChosen() ? m_hardButton : m_normalButton;
    for (Widget* button : {m_normalButton, m_hardButton}) {
        button->setColor(button == chosen ? Color3B() : kUnchosenColor);
        // Counted from the stored height and not from where the button is now, so repeated calls
        // don't push it higher and higher.
        button->setPositionY(m_difficultyY + (button == chosen ? 0 : kUnchosenLift));
    }
}

void StageChoose::openChapArm(int sectionIdx) {
    const SectionInfo* chapter = findChapter(sectionIdx);
    if (!chapter) return;
    // The title changes in the scroll's callback, while the map below is built without waiting for
    // it.
    unrollChapArm(*m_titleScroll, [this, sectionIdx] {
        if (Bone* name = m_titleScroll->getBone("sectionname")) name->changeDisplayByIndex(sectionIdx, true);
    });
    changeSection(sectionIdx, chapter->name);
    audio_utils::playUISound("stageChoose_switchSection");
}

void StageChoose::changeSection(int sectionIdx, const std::string& layoutName) {
    // A change that comes in the middle of a slide finishes that slide first, so there are at most
    // two maps at a time.
    if (m_incomingMap) endSlide();
    SectionUI* map = SectionUI::createWithName(sectionIdx, layoutName, std::exchange(m_isNewChapter, false));
    // A new map takes no touches at first; one that slides in gets them in endSlide.
    map->setIsCanbeTouch(false);
    addChild(map, 1);
    // The first map has nothing to push out, so it stands in place at once and becomes the current
    // one.
    if (!m_map) {
        m_map = map;
        map->attachToGuideParent(this);
        map->m_chapterChangeCallback = [this](int step) { turnChapter(step); };
        return;
    }
    using namespace actions;
    // On a screen 1136 wide with direction -1, way is -1136: the new map starts at 1136 and ends
    // at 0 while the old one goes from 0 to -1136.
    const Vec2 way(m_slideDirection * Director::instance().getWinSize().width, 0);
    setTouchable(false);
    m_incomingMap = map;
    map->setPosition(-way);
    m_map->runAction(moveBy(kSlideSeconds, way));
    map->runAction(sequence({moveBy(kSlideSeconds, way), call([this] { endSlide(); })}));
}

// Runs at the end of the incoming map's sequence, or early from changeSection when another change
// cuts the slide short.
void StageChoose::endSlide() {
    m_map->removeFromParent();
    // The swap comes before setTouchable and refreshArrowBtn: touches go to m_map, which must be
    // the new map by then, and isBusy no longer sees a slide.
    m_map = std::exchange(m_incomingMap, nullptr);
    // After an early end the rest of the move would carry the map off its place and call endSlide
    // a second time, so the actions are dropped and the position is set by hand.
    m_map->stopAllActions();
    m_map->setPosition(0, 0);
    setTouchable(true);
    refreshArrowBtn();
    m_map->attachToGuideParent(this);
    m_map->m_chapterChangeCallback = [this](int step) {
        // isBusy is asked first, so a swipe during a slide does not take the lock.
        if (isBusy() || !m_swipeLock.Lock(800)) return;
        turnChapter(step);
        DramaManager::getGlobalDramaManager()->onUserEvent("changeSection");
    };
}

void StageChoose::turnChapter(int step) {
    const int wanted = records().m_curSectionIdx + step;
    // Arrows and swipes both pass here, so a swipe towards a closed chapter ends without a change.
    if (isBusy() || !isChapterOpen(wanted)) return;
    changeSectionByIdx(wanted);
    refreshArrowBtn();
}

void StageChoose::refreshArrowBtn() {
    // Goes by the stored index, which is already the new chapter's while the maps still slide. If
    // chapter 2 is shown and 3 is closed, the left arrow shows and the right one doesn't.
    for (const auto& [arrow, step] : {std::pair(m_leftArrow, -1), std::pair(m_rightArrow, 1)}) {
        const bool leadsOn = isChapterOpen(records().m_curSectionIdx + step);
        arrow.picture->setVisible(leadsOn);
        arrow.button->setEnabled(leadsOn);
    }
}

}  // namespace Orvanta
