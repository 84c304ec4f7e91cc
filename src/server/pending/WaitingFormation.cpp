#include "server/pending/WaitingFormation.h"

#include <algorithm>

#include "features/policy/PolicyMgr.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "record/json/DescribeRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

template <>
RecordFields<KeptFormation> describe() {
    return {{"team", &KeptFormation::team}, {"boards", &KeptFormation::boards}};
}

KeptFormation WaitingFormation::present() {
    KeptFormation present;
    present.team = GameRecord::getInstance()->getCurRoleIds(StageType::Normal);
    present.boards = PolicyMgr::getInstance()->m_policyMaps;
    return present;
}

void WaitingFormation::keep() {
    if (std::ranges::count(m_former, getLast()) == 0) m_former.push_back(getLast());
    m_sent = present();
    m_body = JsonCreator::getPolicyMapDataJsonV3(StageType::Normal);
    m_isLate = false;
    saveWaiting();
}

void WaitingFormation::forget() {
    if (m_body.empty()) return;
    *this = WaitingFormation();
    saveWaiting();
}

bool WaitingFormation::takeTurn() {
    return std::exchange(m_isLate, false);
}

void WaitingFormation::takeRecord(const FormerIds& former) {
    if (m_body.empty()) return;
    if (std::ranges::count(m_former, *KeptFormation::getInstance()) == 0 || !showAgain(former))
        return forget();
    m_sent = present();
    m_body = JsonCreator::getPolicyMapDataJsonV3(StageType::Normal);
    m_isLate = true;
}

// False when somebody in it is gone.
bool WaitingFormation::showAgain(const FormerIds& former) const {
    GameRecord& record = *GameRecord::getInstance();
    const Reply formation(m_body);
    auto team = formation.get<std::vector<int>>("roleId");
    for (int& hero : team) hero = former.heroes.followWaiting(hero);
    const auto isGone = [&](int hero) { return hero >= 0 && !record.m_characterDataMap.contains(hero); };
    if (team.empty() || std::ranges::any_of(team, isGone)) return false;
    record.m_curRoleIdMap[StageType::Normal] = team;
    PolicyMgr& policy = *PolicyMgr::getInstance();
    policy.takeBoards(formation.json());
    for (std::map<int, int>& board : policy.m_policyMaps) {
        for (auto& [slot, piece] : board)
            piece = slot == 0 ? former.heroes.followWaiting(piece) : former.followers.followWaiting(piece);
        std::erase_if(board, [&](const auto& entry) { return entry.second == former.followers.kGone; });
    }
    return true;
}

void WaitingFormation::load(const ReplyObject& file) {
    *this = WaitingFormation();
    file.read("formation", m_body).read("formerFormations", m_former);
}

void WaitingFormation::save(RequestBody& file) const {
    if (!m_body.empty()) file.add("formation", m_body, "formerFormations", m_former);
}

}  // namespace Orvanta
