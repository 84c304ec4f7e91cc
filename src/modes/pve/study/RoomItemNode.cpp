/*
 * Runs one study room in the list: it turns the room's record into a look, and taps into popups
 * and server calls. Once the server has agreed, the room is read again from GameRecord and goes
 * through refreshInfoByData, which picks the look. m_room is the copy from the last refresh, and
 * popups and requests are built from it. While the unlock, start or result effect plays,
 * m_isChanging makes the bound buttons ignore taps. Callbacks handed to the server hold a RefPtr,
 * so the node lives until the answer comes.
 */
#include "modes/pve/study/RoomItemNode.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/layout/StandIns.h"
#include "core/windows/CommonAlerts.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/lists/CharListItemNode.h"
#include "modes/pve/study/QuickDoneConfirmLayer.h"
#include "modes/pve/study/RoomDisplay.h"
#include "modes/pve/study/StudyRoomInfoUI.h"
#include "modes/pve/study/StudyRoomRules.h"
#include "modes/pve/study/StudyRoomSimpleInfoUI.h"
#include "modes/pve/study/StudyRoomUnlockUI.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordNotices.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersStudyRoom.h"
#include "stages/prefight/StageRoleChooseListView.h"

namespace Orvanta {

namespace {

constexpr int kNobody = -1;

// Looks through the rooms of the whole record, not just this one, so that a character who studies
// in one room can't be sent to another.
bool isStudying(int charInstanceId) {
    return std::ranges::any_of(GameRecord::getInstance()->m_studyRoomDataMap, [=](const auto& room) {
        return room.second.curStudyCharId == charInstanceId;
    });
}

}  // namespace

RoomItemNode::RoomItemNode() = default;
RoomItemNode::~RoomItemNode() = default;

bool RoomItemNode::init(const StudyRoomData& room) {
    m_layout = loadPart("UI/StudyRoomUI/roomItemNode.csb");
    if (!Node::init()) return false;
    addChild(m_layout);
    bindChildren(m_layout, {
                               showText("roomTitleLabel", localized(room.roomTitle)),
                               onCalmTap("lockedNode/unlockBtn", &RoomItemNode::offerUnlock),
                               onCalmTap("addRoleNode/addRoleBtn", &RoomItemNode::_showRoleList),
                               onCalmTap("simpleInfoBtn", &RoomItemNode::showSimpleInfo),
                               onCalmTap("checkNode/checkBtn", &RoomItemNode::collect),
                               onCalmTap("beforeCheckNode/checkLBtn", &RoomItemNode::showSimpleInfo),
                               onCalmTap("beforeCheckNode/checkRBtn", &RoomItemNode::offerUpgrade),
                               onCalmTap("ingCheckNode/checkRBtn", &RoomItemNode::offerQuickDone),
                           });
    m_display = std::make_unique<RoomDisplay>(*m_layout);
    // With Change::other, a study that was already running when the node is made gets its running
    // look at once, without the start effect.
    refreshInfoByData(room, Change::other);
    return true;
}

// The order of the tests matters. Level 0 is locked whatever the times say, and the sign of
// finishStudyTime is tested before it is used as a time. Zero leaves the study look as it was, a
// negative value means that nobody studies, and less than one second to go counts as finished:
// with 0 seconds left the room is Finished, with 1 it is Studying.
void RoomItemNode::refreshInfoByData(const StudyRoomData& room, Change change) {
    m_room = room;
    m_isChanging = false;
    if (room.curLevel == 0) return m_display->_showLockedUI();
    m_display->showBed(room);
    if (room.finishStudyTime == 0) return;
    if (room.finishStudyTime < 0) return m_display->_showStudyUI(StudyState::Idle, room);
    if (secondsUntil(room.finishStudyTime) < 1) return m_display->_showStudyUI(StudyState::Finished, room);
    if (change == Change::other) return m_display->_showStudyUI(StudyState::Studying, room);
    // Taps wait for the start effect. Its callback draws from m_room, which already holds the new
    // record.
    m_isChanging = true;
    m_display->playStart([this] {
        m_isChanging = false;
        m_display->_showStudyUI(StudyState::Studying, m_room);
    });
}

void RoomItemNode::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_layout->getChildByName("addRoleNode"), "guide_roomAddRole",
                                                "roomAddRole");
    m_parentGuideHelper->registerNodeToGuideMap(m_layout->getChildByName("checkNode"), "guide_roomEnter1",
                                                "roomEnter1");
}

// The flag is read at the tap, not at the binding, so the bindings made once in init follow each
// change of it.
ChildBinding RoomItemNode::onCalmTap(const std::string& name, void (RoomItemNode::*action)()) {
    return onTap(name, [this, action] {
        if (!m_isChanging) (this->*action)();
    });
}

// Finds the room again by its index, because m_room is a copy that doesn't follow the record. If
// the record has no such room, the look stays.
void RoomItemNode::_setNewData(Change change) {
    if (const StudyRoomData* room = GameRecord::getInstance()->getStudyRoomDataByIdx(m_room.roomIdx))
        refreshInfoByData(*room, change);
}

void RoomItemNode::offerUnlock() {
    if (StudyRoomUnlockUI* popup = showWindow(StudyRoomUnlockUI::create(m_room)))
        popup->m_raisedCallback = [room = RefPtr(this)] { room->_showUnlockEff(); };
}

void RoomItemNode::_showUnlockEff() {
    m_isChanging = true;
    // The new record is drawn at the end of the effect, and that refresh also lets taps through
    // again.
    m_display->playUnlock([this] { _setNewData(Change::other); });
}

void RoomItemNode::offerUpgrade() {
    StudyRoomInfoUI* popup = showWindow(StudyRoomInfoUI::create(m_room));
    if (!popup) return;
    popup->m_raisedCallback = [room = RefPtr(this)] {
        // Refreshed first, so that the effect plays over the new level. The flag isn't set here,
        // so taps work meanwhile.
        room->_setNewData(Change::other);
        room->m_display->playUpgrade();
    };
    popup->attachToGuideParent(m_parentGuideHelper);
    finishGuideStep();
}

void RoomItemNode::showSimpleInfo() {
    showWindow(StudyRoomSimpleInfoUI::create(m_room));
}

void RoomItemNode::_showRoleList() {
    if (m_display->getState() != StudyState::Idle) return;
    // The list stands above this room's window, and closes before it.
    const auto pick = [this](int id, CharListItemNode* item) {
        // An entry with this id is a character still to be recruited. The earlier choice stays as
        // it is.
        if (id == kNobody) return offerRecruit(item->m_entId);
        audio_utils::playUISound("label");
        m_chosenCharId = id;
    };
    m_roleList = StageRoleChooseListView::create(StageType::Normal, m_room.curStudyCharId,
                                                 RoleType::Character, pick, UITypeName::StudyRoom);
    if (!m_roleList) return;
    m_roleList->setInOutMode(InOutType::Right, 0.14f);
    // Reads m_chosenCharId at the confirmation, so of several picks the last one counts.
    m_roleList->m_confirmCallback = [this] { _chooseRoleStartStudy(m_chosenCharId); };
    m_roleList->attachToGuideParent(m_parentGuideHelper);
    showWindow(m_roleList.get());
    finishGuideStep();
}

void RoomItemNode::offerRecruit(const std::string& characterId) {
    CharRecruitInfoUI* window = showUnlockRoleUI(characterId);
    if (!window) return;
    window->setFromUI(UnlockFromUI::StudyRoomMainUI);
    // Holds its own reference to the list, so the recruit updates the list it was offered from,
    // even if m_roleList has been replaced since.
    window->m_recruitedCallback = [picker = m_roleList, preselected = m_room.curStudyCharId](int) {
        picker->getList()->initList(StageType::Normal, RoleType::Character, UITypeName::None, preselected,
                                    true, nullptr);
        showVisibleBattlePointChangeEffect(true);
    };
}

// Does nothing without a choice, and gives a notice if the character already studies or no study
// is left: with 3 of 3 used it stops, with 2 of 3 it goes on to the server.
void RoomItemNode::_chooseRoleStartStudy(int charInstanceId) {
    if (charInstanceId == kNobody) return;
    if (isStudying(charInstanceId)) return showNotice(localized("id_study_char_has_set"));
    const GameRecord& record = *GameRecord::getInstance();
    if (record.getSC_CurStudyTimes() >= record.getSC_MaxStudyTimes())
        return showNotice(localized("id_studyTimes_end"));

    audio_utils::playUISound(SoundID::SD_SR_PRACTICE);
    WebServersStudyRoom::startStudy(m_room.roomIdx, charInstanceId, [room = RefPtr(this)](bool isOk) {
        // The room may have left the screen before the answer came. Then neither its look nor the
        // owner's count is touched.
        if (!isOk || !room->isRunning()) return;
        room->_setNewData(Change::started);
        if (room->m_changeCallback) room->m_changeCallback();
    });
}

void RoomItemNode::collect() {
    // No price is passed, as nothing is paid for a finished study. The guide step ends at the tap,
    // without waiting for the server.
    askResult();
    finishGuideStep();
}

void RoomItemNode::offerQuickDone() {
    // The room knows just the student's instance id: the star level comes from the player's
    // record, the rarity from the config. If either entry is missing, no question is asked.
    const CharacterData* student =
        findRecord(GameRecord::getInstance()->m_characterDataMap, m_room.curStudyCharId);
    const CharacterEntInfo* info =
        student ? ConfigDataManager::getInstance()->getCharacterEntInfoById(student->m_infoId) : nullptr;
    if (!info) return;
    // The price is worked out as the question opens, from the same three values that the question
    // gets, and is kept for the confirmation.
    if (auto* question = showWindow(
            QuickDoneConfirmLayer::create(info->visual.Rarity, student->m_saveStarLevel, m_room.effectK)))
        question->m_confirmCallback =
            [room = RefPtr(this), price = getQuickDonePrice(info->visual.Rarity, student->m_saveStarLevel,
                                                            m_room.effectK)] { room->askResult(price); };
}

// Serves both ends of a study: collect leaves the price at 0, a quick finish passes its price in
// gold. Of the numbers in the answer only the last, the count, is used.
void RoomItemNode::askResult(int goldPrice) {
    const auto show = [room = RefPtr(this)](bool isOk, int, int count) {
        if (isOk) room->showResult(count);
    };
    WebServersStudyRoom::getStudyResult(m_room.roomIdx, afterPaying(goldPrice, CoinType::Gold, show));
}

void RoomItemNode::showResult(int count) {
    m_isChanging = true;
    audio_utils::playUISound(SoundID::SD_SR_PRACTICE_SUCCESS);
    m_display->playResult([this, count] {
        // Must come before the refresh, which replaces the m_room that the item is read from.
        OverlapHint::showGetItem("", getStudyYieldId(m_room), count);
        _setNewData(Change::other);
    });
}

}  // namespace Orvanta
