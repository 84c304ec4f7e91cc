#include "server/pending/WaitingFormation.h"

#include <algorithm>

#include "features/policy/PolicyMgr.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "record/UnsentChoice.h"
#include "record/json/DescribeRecord.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/pending/CacheWebserversData.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {

template <int position>
constexpr auto linesAt = [](auto& formation) -> auto& {
    return formation.lines[position];
};

template <>
RecordFields<KeptFormation> describe() {
    return {
        {"team", &KeptFormation::team}, {"aids", &KeptFormation::aids}, {"boards", &KeptFormation::boards},
        {"lines1", linesAt<0>},         {"lines2", linesAt<1>},         {"lines3", linesAt<2>}};
}

namespace {

constexpr int kNoOne = -1;

// Another phone may have changed one that this one has left alone.
const UnsentChoice kFormation([]() -> UnsentChoice::PutBack {
    const KeptFormation present = WaitingFormation::present();
    if (present == *KeptFormation::getInstance() && present == WaitingFormation::getInstance()->getLast())
        return nullptr;
    return [present](const FormerIds& former) { WaitingFormation::getInstance()->putBack(present, former); };
});

// Who is gone leaves it.
KeptFormation follow(KeptFormation formation, const FormerIds& former) {
    const GameRecord& record = *GameRecord::getInstance();
    const auto followTo = [](const auto& owned, int& id, int present) {
        id = owned.contains(present) ? present : kNoOne;
    };
    for (int& hero : formation.team)
        followTo(record.m_characterDataMap, hero, former.heroes.followWaiting(hero));
    for (int& aid : formation.aids) followTo(record.m_aidEntDataMap, aid, former.aids.followWaiting(aid));
    for (std::map<int, int>& board : formation.boards) {
        for (auto& [slot, piece] : board)
            piece = slot == 0 ? former.heroes.followWaiting(piece) : former.followers.followWaiting(piece);
        std::erase_if(board, [&](const auto& place) { return place.second == former.followers.kGone; });
    }
    return formation;
}

void show(const KeptFormation& formation) {
    GameRecord& record = *GameRecord::getInstance();
    // Somebody always stands in the team.
    if (std::ranges::any_of(formation.team, [](int hero) { return hero != kNoOne; }))
        record.m_curRoleIdMap[StageType::Normal] = formation.team;
    record.m_curAidId = formation.aids;
    PolicyMgr::getInstance()->m_policyMaps = formation.boards;
    PolicyMgr::getInstance()->m_policyColorNums = formation.lines;
}

}  // namespace

KeptFormation WaitingFormation::present() {
    KeptFormation present;
    present.team = GameRecord::getInstance()->getCurRoleIds(StageType::Normal);
    present.aids = GameRecord::getInstance()->m_curAidId;
    present.boards = PolicyMgr::getInstance()->m_policyMaps;
    present.lines = PolicyMgr::getInstance()->m_policyColorNums;
    return present;
}

void WaitingFormation::keepFormer(const KeptFormation& former) {
    if (std::ranges::count(m_former, former) == 0) m_former.push_back(former);
}

void WaitingFormation::keep() {
    keepFormer(getLast());
    m_sent = present();
    m_isLate = false;
    saveWaiting();
}

void WaitingFormation::forget() {
    if (!m_sent) return;
    *this = WaitingFormation();
    saveWaiting();
}

void WaitingFormation::noteTaken(const KeptFormation& sent) {
    *KeptFormation::getInstance() = sent;
    if (m_sent == sent) forget();
}

// It would be shown until the next login, and gone then: the server's comes back, and windows show it with
// the record.
void WaitingFormation::noteRefused(const KeptFormation& sent) {
    if (m_sent != sent) return;
    forget();
    // The player has gone on, and sends that.
    if (sent != present()) return;
    show(*KeptFormation::getInstance());
    // Some servers refuse also the one that they have.
    if (sent != present()) RecordWatch::getInstance()->noteSleep();
}

void WaitingFormation::noteEntry(const std::string& request) {
    const Reply told(request);
    KeptFormation& kept = *KeptFormation::getInstance();
    told.read("aidId", kept.aids);
    const bool namesTeam = told.get("roleIdType", "") == std::to_string(static_cast<int>(StageType::Normal));
    if (namesTeam) told.read("roleId", kept.team);
    if (!m_sent) {
        // An upload that was refused just before has put the former ones back: he fights with those he chose.
        GameRecord& record = *GameRecord::getInstance();
        record.m_curAidId = kept.aids;
        if (namesTeam) record.m_curRoleIdMap[StageType::Normal] = kept.team;
        return;
    }
    keepFormer(kept);
    saveWaiting();
}

void WaitingFormation::noteLate(const KeptFormation& sent) {
    m_isLate |= m_sent == sent;
}

bool WaitingFormation::takeTurn() {
    return std::exchange(m_isLate, false);
}

void WaitingFormation::takeRecord(const FormerIds& former) {
    if (!m_sent) return;
    if (std::ranges::count(m_former, *KeptFormation::getInstance()) == 0) return forget();
    putBack(KeptFormation(*m_sent), former);
}

void WaitingFormation::putBack(const KeptFormation& formation, const FormerIds& former) {
    show(follow(formation, former));
    if (present() == *KeptFormation::getInstance()) return forget();
    if (!m_sent) return;
    keep();
    m_isLate = true;
}

void WaitingFormation::load(const ReplyObject& file) {
    *this = WaitingFormation();
    if (file.object("formation")) m_sent = file.get<KeptFormation>("formation");
    file.read("formerFormations", m_former);
}

void WaitingFormation::save(RequestBody& file) const {
    if (m_sent) file.add("formation", *m_sent, "formerFormations", m_former);
}

}  // namespace Orvanta
