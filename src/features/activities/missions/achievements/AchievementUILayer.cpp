#include "features/activities/missions/achievements/AchievementUILayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "core/audio/audio_utils.h"
#include "core/files/ResourceFiles.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/ui/ListView.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/achievements/AchievementConfirmLayer.h"
#include "player/notices/RecordViews.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"

namespace Orvanta {
namespace {

const FollowsRecord<AchievementUILayer> kFollows(&AchievementUILayer::followRecord);

const PlayerScoped kForget(releaseKeptWindow<AchievementUILayer>);

bool contains(const Node& node, const Vec2& point) {
    return Rect({}, node.getContentSize()).containsPoint(node.convertToNodeSpace(point));
}

}  // namespace

bool AchievementUILayer::init() {
    if (!initWithLayout("UI/AchievementUI/AchievementLayer.csb",
                        {bind("closeBtn", m_closeBtn), onTap("closeBtn", [this] { close(); })}))
        return false;
    m_list.emplace(*m_rootNode, AchievementList::Host::window);
    m_list->getView().setSwallowTouches(false);
    if (isOfflineVer()) updateView();
    hearTapsOnRows();
    return true;
}

void AchievementUILayer::updateView() {
    m_list->refresh();
    // Its first row is another one.
    registerNeedToGuideNode();
}

void AchievementUILayer::followRecord() {
    m_list->refreshInPlace([this] { updateView(); });
}

void AchievementUILayer::registerNeedToGuideNode() {
    if (Widget* firstRow = m_list->getView().getItem(0))
        registerNodeToGuideMap(firstRow, "guide_achFirstItem", "achFirstItem");
    registerNodeToGuideMap(m_closeBtn, "guide_achClose", "achClose");
    if (!m_parentGuideHelper) return;
    // The window hears the taps on its rows, which a guide keeps from it.
    m_parentGuideHelper->registerNodeLayerCallBack("guide_achFirstItem", [] {
        AchievementUILayer* window = getInstance();
        if (auto* row = dynamic_cast<AchievementRow*>(window->m_list->getRow(0))) window->openRow(*row);
    });
}

void AchievementUILayer::close() {
    if (!isOnTop()) return;
    umengadapter::popPage(StringDefine::MAIN_MISSION_UI);
    closeWindow();
    finishGuideStep();
}

void AchievementUILayer::hearTapsOnRows() {
    static constexpr float kLongestStep = 10;
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        m_touchedRow = findRowAt(touch->getLocation());
        return true;
    };
    listener->onTouchMoved = [this](Touch* touch, Event*) {
        if (touch->getDelta().length() > kLongestStep) m_touchedRow = nullptr;
    };
    listener->onTouchEnded = [this](Touch*, Event*) {
        if (const RefPtr<AchievementRow> row = std::exchange(m_touchedRow, nullptr)) openRow(*row);
    };
    events().addListener(listener, this);
}

// Rows that are scrolled out of sight lie under the frame.
AchievementRow* AchievementUILayer::findRowAt(const Vec2& point) const {
    if (!m_list->getView().hitTest(point)) return nullptr;
    for (int index = 0; MissionRow* row = m_list->getRow(index); ++index) {
        const Node* picture = row->getChildByName("itemBg");
        if (picture && contains(*picture, point)) return dynamic_cast<AchievementRow*>(row);
    }
    return nullptr;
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
