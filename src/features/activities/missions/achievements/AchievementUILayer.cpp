#include "features/activities/missions/achievements/AchievementUILayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "core/audio/audio_utils.h"
#include "core/files/ResourceFiles.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/ui/ListView.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/achievements/AchievementConfirmLayer.h"
#include "player/notices/RecordViews.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"

namespace Orvanta {
namespace {

const FollowsRecord<AchievementUILayer> kFollows(&AchievementUILayer::updateView);

const PlayerScoped kForget(releaseKeptWindow<AchievementUILayer>);

}  // namespace

bool AchievementUILayer::init() {
    if (!initWithLayout("UI/AchievementUI/AchievementLayer.csb",
                        {bind("closeBtn", m_closeBtn), onTap("closeBtn", [this] { close(); })}))
        return false;
    m_list.emplace(*m_rootNode, AchievementList::Host::window);
    m_list->getView().setSwallowTouches(false);
    m_list->m_tapCallback = [this](MissionRow& row) { openRow(dynamic_cast<AchievementRow&>(row)); };
    if (isOfflineVer()) updateView();
    swallowAllTouchEvent(nullptr);
    return true;
}

void AchievementUILayer::updateView() {
    m_list->refresh();
    // Its first row is another one.
    registerNeedToGuideNode();
}

void AchievementUILayer::registerNeedToGuideNode() {
    if (Widget* firstRow = m_list->getView().getItem(0))
        registerNodeToGuideMap(firstRow, "guide_achFirstItem", "achFirstItem");
    registerNodeToGuideMap(m_closeBtn, "guide_achClose", "achClose");
}

void AchievementUILayer::close() {
    if (!isOnTop()) return;
    umengadapter::popPage(StringDefine::MAIN_MISSION_UI);
    closeWindow();
    finishGuideStep();
}

void AchievementUILayer::openRow(AchievementRow& row) {
    Mission* mission = MissionManager::getInstance()->getUnclaimedMissionByType(row.getMissionKey().type);
    if (!mission || row.getHasGot() || !isOnTop()) return;
    audio_utils::playUISound("ac_popRewardNotice");
    AchievementConfirmLayer* confirmation = AchievementConfirmLayer::create(mission);
    if (!confirmation) return;
    confirmation->m_onGet = [row = RefPtr(&row), key = row.getMissionKey()](bool isWanted) {
        if (isWanted && row->getMissionKey() == key)
            row->onClaimeBtnPressed(nullptr, Widget::TouchEventType::ended);
    };
    confirmation->attachToGuideParent(m_parentGuideHelper);
    showWindow(confirmation);
    finishGuideStep();
}

}  // namespace Orvanta
