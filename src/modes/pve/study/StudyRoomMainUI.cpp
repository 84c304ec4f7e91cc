/*
 * Builds the window that lists the study rooms and tells how many studies are left. init binds the
 * layout first, since the list and the count are written into its nodes. A room calls back when a
 * study has begun, and the count is then written anew from GameRecord.
 */
#include "modes/pve/study/StudyRoomMainUI.h"

#include "config/ConfigDataManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/windows/PicRuleUI.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "modes/pve/study/RoomItemNode.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

const FollowsRecord<StudyRoomMainUI> kFollows;

constexpr Size kRoomSize{270, 380};

}  // namespace

bool StudyRoomMainUI::init() {
    // May be null, and the text then reads VIP0.
    const VipInfo* vip = GameRecord::getInstance()->getCurVipInfo();
    ListView* list = nullptr;
    if (!initWithLayout(
            "UI/StudyRoomUI/StudyRoomMainLayer.csb",
            {
                bind("closeBtn", m_closeButton),
                bind("listView", list),
                bind("refreshNumText", m_leftTimesLabel),
                showText("vipRefreshText", createStringFromFormat("VIP%d", vip ? vip->VIPLevel : 0)),
                onTap("closeBtn", [this] { close(); }),
                onTap("ruleBtn", [this] { showRules(); }),
            }))
        return false;
    _initListView(*list);
    _refreshLeftStudyTimesInfo();
    return true;
}

void StudyRoomMainUI::registerNeedToGuideNode() {
    // Only the first room takes part in the guide. Without rooms, just the close button is
    // registered.
    if (m_firstRoom) m_firstRoom->attachToGuideParent(m_parentGuideHelper);
    m_parentGuideHelper->registerNodeToGuideMap(m_closeButton, "guide_hangupUIClose", "hangupUIClose");
}

void StudyRoomMainUI::_initListView(ListView& list) {
    for (const auto& [index, data] : GameRecord::getInstance()->m_studyRoomDataMap) {
        RoomItemNode* room = RoomItemNode::create(data);
        // A room that can't be created is left out, so m_firstRoom is the first that was created,
        // not necessarily the first in the record.
        if (!room) continue;
        room->m_changeCallback = [this] { _refreshLeftStudyTimesInfo(); };
        list.pushBackCustomItem(createListCell(room, kRoomSize));
        if (!m_firstRoom) m_firstRoom = room;
    }
}

void StudyRoomMainUI::_refreshLeftStudyTimesInfo() {
    const GameRecord& record = *GameRecord::getInstance();
    const int most = record.getSC_MaxStudyTimes();
    // Studies left, out of the most allowed: with 5 allowed and 2 used the label reads 3/5.
    m_leftTimesLabel->setString(
        createStringFromFormat("%d/%d", clampedDifference(most, record.getSC_CurStudyTimes()), most));
}

void StudyRoomMainUI::close() {
    closeIfOnTop();
    finishGuideStep();
}

void StudyRoomMainUI::showRules() {
    showRulePicture("UI/StudyRoomUI/SR_Guize.png");
}

}  // namespace Orvanta
