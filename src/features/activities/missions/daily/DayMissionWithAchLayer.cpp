#include "features/activities/missions/daily/DayMissionWithAchLayer.h"

#include "app/platform/analytics/PageEvents.h"
#include "core/audio/audio_utils.h"
#include "core/files/ResourceFiles.h"
#include "core/lists/ListRows.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/base/StepTimer.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/achievements/AchievementTabLayer.h"
#include "player/notices/RecordViews.h"
#include "record/PlayerScoped.h"
#include "server/ServerSession.h"
#include "server/transport/AskedUnseen.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

const FollowsRecord<DayMissionWithAchLayer> kFollows(&DayMissionWithAchLayer::followRecord);

constexpr char kLayout[] = "UI/DayMission/DayMissionWithAchUI.csb";

const PlayerScoped kForget(releaseKeptWindow<DayMissionWithAchLayer>);

}  // namespace

void DayMissionWithAchLayer::showAsync(const std::function<void(DayMissionWithAchLayer*)>& ready) {
    preLoadAsync([this, ready] { ready(this); });
}

void DayMissionWithAchLayer::preparePreload() {
    scanLayouts({kLayout, "UI/AchievementUI/AchievementTabLayer.csb", DayMissionList::kRowFile,
                 "UI/AchievementUI/AchievementItemTabNode.csb"});
}

void DayMissionWithAchLayer::afterPreloaded() {
    if (m_rootNode) return;
    StepTimer timer("init-dm-ach-layer");
    timer.start("load-main-csb");
    ListView* list = nullptr;
    initWithLayout(kLayout, {
                                bind("itemList", list),
                                bind("VitalityRewardNode", m_vitalityNode),
                                onTap("btnClose", [this] { closeIfOnTop(); }),
                                onTap("left-arrow-btn", [this] { onArrowBtnClicked(-1); }),
                                onTap("right-arrow-btn", [this] { onArrowBtnClicked(1); }),
                            });

    timer.start("init-common");
    m_missions.emplace(*list, [this] { showVitality(); });
    list->setSwallowTouches(true);
    snapToRows(*list);
    m_achievements = AchievementTabLayer::create();
    ChildBinder(m_rootNode).g<Node*>("attach-node")->addChild(m_achievements);
    bindTabs();

    timer.start("update-bag-status");
    m_chests.emplace(*this, *m_vitalityNode);
    timer.stop();
    isOfflineVer() ? updateView() : serverSession().uploadCacheWebserversOper([](bool) {});
}

void DayMissionWithAchLayer::bindTabs() {
    for (const Tab tab : {kDaily, kAchievements}) {
        auto* box = ChildBinder(m_rootNode).g<CheckBox*>("tab-" + std::to_string(tab + 1) + "-checkbox");
        m_tabs.add(box);
        box->addEventListener([this, tab](Ref*, CheckBox::EventType) {
            audio_utils::playUISound(SoundID::SD_AM_SWITCH);
            switchTab(tab);
            finishGuideStep();
        });
    }
    NoticeManager::getInstance()->registerNode("notice_dm_tab", m_tabs.get(kDaily), {1.3f, 1});
    NoticeManager::getInstance()->registerNode("notice_ach_tab", m_tabs.get(kAchievements), {1, 1});
}

void DayMissionWithAchLayer::switchTab(Tab tab) {
    m_tabs.check(tab);
    m_achievements->setVisible(tab == kAchievements);
    m_missions->getView().setVisible(tab == kDaily);
    m_vitalityNode->setVisible(tab == kDaily);
    tab == kAchievements ? logEnterAchPage() : logEnterDmPage();
}

void DayMissionWithAchLayer::onArrowBtnClicked(float steps) {
    audio_utils::playUISound(SoundID::SD_COMMON_ARROW);
    m_achievements->isVisible() ? m_achievements->onArrowBtnClicked(steps) : m_missions->jumpByRows(steps);
}

// A login may have brought another day, with other chests, since the window was built.
void DayMissionWithAchLayer::updateView() {
    StepTimer timer("update-view-dm-ach-layer");
    timer.start("update-ach");
    m_achievements->updateView();
    timer.start("update-dm");
    m_missions->refresh();
    m_chests->relayoutBags();
    showVitality();
    timer.stop();
}

void DayMissionWithAchLayer::followRecord() {
    m_achievements->getList().refreshInPlace(
        [this] { m_missions->refreshInPlace([this] { updateView(); }); });
}

void DayMissionWithAchLayer::showVitality() {
    m_chests->refreshBar();
    m_chests->updateBagStatus(-1);
}

void DayMissionWithAchLayer::onEnter() {
    ModuleUI::onEnter();
    switchTab(kDaily);
    scheduleUpdate();
    DayMissionManager::getInstance()->AddObserver(this);
}

void DayMissionWithAchLayer::onExit() {
    DayMissionManager::getInstance()->RemoveObserver(this);
    unscheduleUpdate();
    ModuleUI::onExit();
}

void DayMissionWithAchLayer::update(float dt) {
    if (!m_refreshTimer.update(dt) || isOfflineVer()) return;
    const AskedAgain nobodyWaits(m_isFailureTold);
    DayMissionManager::getInstance()->reqRefreshData();
}

void DayMissionWithAchLayer::registerNeedToGuideNode() {
    if (!m_rootNode) return;
    registerNodeToGuideMap(m_tabs.get(kAchievements), "guide_achSwtich", "achSwtich");
    m_achievements->attachToGuideParent(m_parentGuideHelper);
}

void DayMissionWithAchLayer::OBS_OnRefreshDayMissionData(bool isOk) {
    m_isFailureTold = !isOk;
    if (isOk) updateView();
}

}  // namespace Orvanta
