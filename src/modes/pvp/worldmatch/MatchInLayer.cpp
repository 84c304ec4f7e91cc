#include "modes/pvp/worldmatch/MatchInLayer.h"

#include "core/lists/ListRows.h"
#include "engine/actions/Actions.h"
#include "engine/layout/LayoutLoader.h"
#include "modes/pvp/worldmatch/WorldMatchUserInfoNode.h"
#include "server/NetWorkTime.h"

namespace Orvanta {

namespace {

constexpr Size kRowSize{700, 130};
constexpr int kLiveRows = 3;
constexpr char kTimer[] = "live";

struct FightRow {
    // Null for a gap in the list.
    Widget* cell = nullptr;
    Node* players = nullptr;
    Node* winnersMark = nullptr;
};

FightRow createRow(const MatchMsgData& fight) {
    if (fight.playerInfoOne.recordId.empty() && fight.playerInfoTwo.recordId.empty()) return {};
    Node* root = layout_loader::load("UI/WorldMatch/ResultSingleNode.csb");
    WorldMatchUserInfoNode *left = nullptr, *right = nullptr;
    Node *players = nullptr, *leftMark = nullptr, *rightMark = nullptr;
    bindChildren(root, {bind("infoNode", players), bind("infoNode/leftUserNode", left),
                        bind("infoNode/rightUserNode", right), showText("infoNode/numberLabel", fight.desc),
                        bind("leftWinSpr", leftMark), bind("rightWinSpr", rightMark)});
    if (!left || !right || !leftMark || !rightMark) return {};

    left->initByData(fight.playerInfoOne);
    right->initByData(fight.playerInfoTwo);
    leftMark->setVisible(fight.winTag == 0);
    rightMark->setVisible(fight.winTag != 0);
    return {createListCell(root, kRowSize), players, fight.winTag == 0 ? leftMark : rightMark};
}

void revealWinnerLate(const FightRow& row) {
    row.winnersMark->setVisible(false);
    row.winnersMark->setOpacity(0);
    const auto reveal = [mark = row.winnersMark] {
        mark->setVisible(true);
        mark->runAction(actions::fadeIn(0.5f));
    };
    row.players->runAction(actions::sequence({actions::blink(1.5f, 3), actions::call(reveal)}));
}

}  // namespace

bool MatchInLayer::init(const MatchRecordData& fights) {
    m_fights = fights;
    const bool isNow = isLive();
    if (!initWithLayout("UI/WorldMatch/matchInLayer.csb",
                        {bind("listview", m_list), onTap("closeBtn", [this] { closeIfOnTop(); }),
                         showPicture("titleSpr", isNow ? "UI/WorldMatch/jinxingzhong.png"
                                                       : "UI/WorldMatch/Bisaijilu.png")}))
        return false;
    isNow ? beginLive() : listAll();
    return true;
}

bool MatchInLayer::isLive() const {
    const std::int64_t length = std::int64_t{m_fights.interval} * std::ssize(m_fights.matchMsgVec);
    return m_fights.interval > 0 && NetWorkTime::getTime() < m_fights.startTime + length;
}

void MatchInLayer::listAll() {
    const auto createCell = [this](int index) { return createRow(m_fights.matchMsgVec[index]).cell; };
    fillListGradually(*m_list, static_cast<int>(m_fights.matchMsgVec.size()), createCell, kUnrollingPace);
}

void MatchInLayer::beginLive() {
    m_nextIndex = std::max<std::int64_t>(NetWorkTime::getTime() - m_fights.startTime, 0) / m_fights.interval;
    schedule([this](float) { _updateDynamicListView(); }, static_cast<float>(m_fights.interval), kTimer);
    // Not open yet, it couldn't close.
    if (m_nextIndex < std::ssize(m_fights.matchMsgVec)) _updateDynamicListView();
}

void MatchInLayer::_updateDynamicListView() {
    if (NetWorkTime::getTime() < m_fights.startTime) return;
    if (m_nextIndex < std::ssize(m_fights.matchMsgVec)) return present(m_fights.matchMsgVec[m_nextIndex++]);
    unschedule(kTimer);
    closeWindow();
}

void MatchInLayer::present(const MatchMsgData& fight) {
    const FightRow row = createRow(fight);
    if (!row.cell) return;
    if (m_list->getItem(kLiveRows - 1)) m_list->removeItem(m_list->getItem(0));
    m_list->pushBackCustomItem(row.cell);
    m_list->scrollToBottom(kUnrollingPace.scrollTime, true);
    bindChildren(m_rootNode, {showText("turnLabel", fight.turns)});
    revealWinnerLate(row);
}

}  // namespace Orvanta
