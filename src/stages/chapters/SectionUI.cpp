#include "stages/chapters/SectionUI.h"

#include "battle/ui/overlay/AlertBoards.h"
#include "battle/world/drama/DramaManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/TouchHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "player/money/ExpShortage.h"
#include "record/StageRecordManager.h"
#include "stages/MainRoad.h"
#include "stages/chapters/StageChoose.h"
#include "stages/chapters/StageFirstBloodNode.h"
#include "stages/chapters/StageReveals.h"
#include "stages/prefight/PrefightUI.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

// As an enter count: the stage is reached, but not the team level that it asks for.
constexpr int kWaitsForLevel = -2;
constexpr float kSwipeDistance = 5;
constexpr float kTapPause = 1.5f;
constexpr float kStarsSeconds = 0.8f;
constexpr char kBanner[] = "alertNode";

StageRecordManager& records() {
    return *StageRecordManager::getInstance();
}

bool isStageNode(const Node& node) {
    return node.getName().find("stage") != std::string::npos;
}

// Its unlock has not been shown yet.
bool isPending(const std::string& stageName) {
    return std::ranges::count(records().m_UnlockStageName, records().getRecordId(stageName)) > 0;
}

bool isOpen(const std::string& stageName) {
    return records().checkStageIsUnlock(stageName) && !isHeldByLevel(chapterStage(stageName));
}

// An open stage shows its chest only while a boss with equipment waits there.
bool hasUnbeatenBoss(const std::string& stageName) {
    const SimpleInfo& info = chapterStage(stageName).simpleInfo;
    return !records().checkStageIsPassWithDif(stageName, records().getCurSectionDif()) &&
           !info.bossIcon.empty() && !info.equipIcon.empty();
}

bool isGuided(const std::string& stageName) {
    const int number = numberOfStage(stageName);
    return stageName == "stage" + std::to_string(number) && ((number >= 1 && number <= 10) || number == 12);
}

}  // namespace

void SectionUI::releaseLevelHeldStages() {
    StageInfoConfigManager& stages = *StageInfoConfigManager::getInstance();
    for (auto& [recordId, record] : records().m_stageRecordInfos) {
        if (record.enterCount == kWaitsForLevel && !isHeldByLevel(*stages.getStageInfoByStageName(recordId)))
            record.enterCount = 0;
    }
}

bool SectionUI::init(int sectionIdx, const std::string& layoutName, bool justUnlocked) {
    releaseLevelHeldStages();
    m_SectionIdx = sectionIdx;
    const Size window = Director::instance().getWinSize();
    m_scrollView = ScrollView::create();
    m_scrollView->setContentSize(window);
    m_scrollView->setDirection(ScrollView::Direction::both);
    m_scrollView->setSwallowTouches(false);
    addChild(m_scrollView);
    listenToSwipes();

    Node* root =
        layout_loader::load("UI/StageChoose/" + layoutName + (isHardChosen() ? "_hard.csb" : ".csb"));
    if (!root) root = Node::create();
    setContentSize(root->getContentSize());
    setAnchorPoint({0, 0});
    root->setPosition((window.width - kDesignSize.width) / 2, (window.height - kDesignSize.height) / 2);
    for (Node* child : root->getChildren())
        if (isStageNode(*child)) addSpot(*child, justUnlocked);
    m_scrollView->addChild(root);
    m_scrollView->setInnerContainerSize(getContentSize());

    scheduleUpdate();
    const auto wake = [this](float) {
        if (!m_hasShownUnlock) DramaManager::getGlobalDramaManager()->onUserEvent("stageIconUnlock");
        m_IsCanbeTouch = true;
    };
    scheduleOnce(wake, 0.4f, "stageChoose");
    return true;
}

void SectionUI::onEnter() {
    Layer::onEnter();
    moveCurrentStageToCenter();
}

void SectionUI::update(float dt) {
    const bool isQuiet = !DramaManager::getGlobalDramaManager()->isDramaPlaying();
    for (auto& [name, spot] : m_spots) spot.setHereArrowVisible(isQuiet);

    if (m_longPressName.empty()) return;
    m_longPressTime += dt;
    if (m_longPressTime > 1 && !std::exchange(m_inLongPress, true)) showUnlockUI(m_longPressName);
}

void SectionUI::registerNeedToGuideNode() {
    for (const auto& [name, spot] : m_spots) {
        if (!isGuided(name)) continue;
        m_parentGuideHelper->removeNodeFromGuideMap(name + "Node");
        m_parentGuideHelper->registerNodeToGuideMap(spot.getButton(), "guide_" + name + "Enter",
                                                    name + "Node");
    }
}

void SectionUI::checkIsUnlock(const std::string& stageName) {
    StageSpot* spot = findSpot(stageName);
    if (!spot) return;
    spot->setPartsVisible(true);
    if (!isOpen(stageName) || isPending(stageName)) {
        spot->lock();
        return;
    }
    if (stageName == m_levelLockedStage) m_levelLockedStage.clear();
    spot->showProgress();
    spot->open();
}

void SectionUI::checkLevelLockedStage() {
    const std::string stageName = m_levelLockedStage;
    if (!stageName.empty() && !isHeldByLevel(chapterStage(stageName))) checkIsUnlock(stageName);
}

void SectionUI::unlockStage(const std::string& stageName) {
    showUnlockUI(stageName);
    checkIsUnlock(stageName);
}

StageSpot* SectionUI::findSpot(const std::string& stageName) {
    return findRecord(m_spots, stageName);
}

void SectionUI::moveCurrentStageToCenter() {
    if (m_SectionIdx != records().m_curSectionIdx) return;
    const StageGlobalInfoManager* session = findStageSession();
    if (!session) return m_scrollView->setInnerPosition({0, 0});
    moveStageToCenter(session->getStageName().empty() ? records().getCurStageName()
                                                      : session->getStageName());
}

void SectionUI::moveStageToCenter(const std::string& stageName) {
    if (const StageSpot* spot = findSpot(stageName))
        m_scrollView->setInnerPosition(getInnerviewTargetPos(spot->getNode().getPosition()));
}

void SectionUI::unlockStageWithAnimationOfGray(const std::string& recordId, const Done& done) {
    m_hasShownUnlock = true;
    const std::string stageName = stageOfRecordId(recordId);
    moveStageToCenter(stageName);
    if (StageSpot* spot = findSpot(stageName); spot && isOpen(stageName)) return playGrayUnlock(*spot, done);
    if (done) done();
}

void SectionUI::unlockStageWithAnimation(const std::string& recordId, const Done& done) {
    const std::string stageName = stageOfRecordId(recordId);
    moveStageToCenter(stageName);
    if (StageSpot* spot = findSpot(stageName)) return playCloudUnlock(*spot, done);
    if (done) done();
}

void SectionUI::changeStagePassLevelByNameWithAnimation(const std::string& stageName, const Done& done) {
    const StageGlobalInfoManager* session = findStageSession();
    const StageRecordInfo* record = records().getStageRecodeInfoByStageId(stageName);
    StageSpot* spot = findSpot(stageName);
    if (!session || !record || !spot || session->getPrePassLevel() >= record->passLevel) return done();
    m_hasShownUnlock = true;
    spot->showStars(record->passLevel, StageStarNode::Look::dropping);
    runAfter(*this, kStarsSeconds, done);
}

void SectionUI::showUnlockUI(const std::string& textKey) {
    audio_utils::playUISound(SoundID::SD_PREFIGHT_UNLOCK_SECTION);
    removeChildByName(kBanner);
    Node* banner = getAlertBoardWithDarkFrame(textKey, "", 0);
    if (!banner) return;
    blockTouches(*banner);
    banner->runAction(actions::sequence({actions::delay(1), actions::removeSelf()}));
    banner->setAllGlobalZOrder(1500);
    addChild(banner, 1000, kBanner);
}

void SectionUI::onLongPressBegan(const Node& node) {
    m_longPressName = node.getName();
    m_longPressTime = 0;
    m_inLongPress = false;
}

void SectionUI::onLongPressEnd() {
    m_longPressName.clear();
    m_longPressTime = 0;
    m_inLongPress = false;
    removeChildByName(kBanner);
}

void SectionUI::addSpot(Node& node, bool justUnlocked) {
    const std::string& name = node.getName();
    const StageListInfo* listed = StageInfoConfigManager::getInstance()->getStageListInfo(m_SectionIdx, name);
    if (!listed || !StageSpot(node, "").isComplete()) {
        return log(createStringFromFormat(
            "======stage info named %s in section %d is missing!=====", name.c_str(), m_SectionIdx));
    }
    StageSpot& spot = m_spots.try_emplace(name, node, listed->uiName).first->second;
    spot.getButton()->addClickEventListener([this, &spot](Ref*) { onStageBtnPressed(spot); });
    dress(spot, justUnlocked);
    addFirstClearReward(spot);
}

void SectionUI::dress(StageSpot& spot, bool justUnlocked) {
    const std::string& name = spot.getName();
    const SimpleInfo& info = chapterStage(name).simpleInfo;
    const bool open = isOpen(name);
    const bool beginsNewChapter = justUnlocked && records().m_sectionFirstStageUnlockMarks.contains(name);

    if (!open) spot.setAccess(StageSpot::Access::locked);
    if (!info.extraRewards.empty() && (!open || beginsNewChapter || hasUnbeatenBoss(name)))
        spot.addChest(info.extraRewards.front());
    if (!open && records().checkStageIsUnlock(name) && m_levelLockedStage.empty()) {
        spot.addLevelPlate(info.unlockLevel);
        spot.setAccess(StageSpot::Access::heldByLevel);
        m_levelLockedStage = name;
    }
    spot.addTitle();
    if (!justUnlocked || !open) checkIsUnlock(name);
    if (beginsNewChapter) spot.lock();
    // Who left before the new chapter came finds it open.
    records().removeSectionFirstStageUnlockStatus(name);
}

void SectionUI::addFirstClearReward(const StageSpot& spot) {
    const std::string& name = spot.getName();
    const std::vector<std::string>& rewards = chapterStage(name).simpleInfo.extraPassReward;
    const Node* place = spot.findPart("_arrow");
    if (rewards.empty() || !place) return;
    if (isOpen(name) && records().getStageRecodeInfoByStageId(name)->extra_reward != 0) return;
    StageFirstBloodNode* reward = StageFirstBloodNode::create();
    if (!reward) return;
    reward->setRewards(rewards);
    reward->setStage(name);
    reward->setPosition(place->convertToWorldSpace({0, 0}));
    addChild(reward, 100, name + "_firstClear");
}

void SectionUI::listenToSwipes() {
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [this](Touch*, Event*) { return m_isSwipeTracking = m_IsCanbeTouch; };
    listener->onTouchMoved = [this](Touch* touch, Event*) { onSwipe(touch->getDelta().x); };
    listener->onTouchEnded = [this](Touch*, Event*) { m_isSwipeTracking = false; };
    events().addListener(listener, m_scrollView);
}

void SectionUI::onSwipe(float dx) {
    if (!m_isSwipeTracking || std::abs(dx) <= kSwipeDistance) return;
    m_isSwipeTracking = false;
    const int step = dx < 0 ? 1 : -1;
    if (m_chapterChangeCallback && isChapterOpen(records().m_curSectionIdx + step))
        m_chapterChangeCallback(step);
}

void SectionUI::onStageBtnPressed(StageSpot& spot) {
    if (!m_IsCanbeTouch) return;
    switch (spot.getAccess()) {
        case StageSpot::Access::open:
            return openPrefight(spot.getName());
        case StageSpot::Access::heldByLevel:
            return showNoExpStorageAlertInSectionUI(chapterStage(spot.getName()).simpleInfo.unlockLevel);
        case StageSpot::Access::locked:
            if (StageChoose* scene = StageChoose::getInstance())
                scene->showGotoLastUnlockStageUI(numberOfStage(spot.getName()));
    }
}

void SectionUI::openPrefight(const std::string& stageName) {
    const bool wasLongPress = m_inLongPress;
    onLongPressEnd();
    if (wasLongPress) return;
    m_IsCanbeTouch = false;
    PrefightUI::open(stageName, m_parentGuideHelper);
    finishGuideStep();
    runAfter(*this, kTapPause, [this] { m_IsCanbeTouch = true; });
}

Vec2 SectionUI::getInnerviewTargetPos(const Vec2& point) const {
    const Size view = m_scrollView->getContentSize();
    const Size inner = m_scrollView->getInnerContainerSize();
    const auto centered = [](float at, float shown, float whole) {
        return std::max(std::min(shown / 2 - at, 0.f), shown - whole);
    };
    return {centered(point.x, view.width, inner.width), centered(point.y, view.height, inner.height)};
}

}  // namespace Orvanta
