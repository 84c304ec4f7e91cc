/*
 * Answers questions about work, thieves, defenders and the log from the data held for the player
 * and for visited players. An id first decides between m_own and m_others, and a player or mine
 * that isn't there is answered with a shared empty object. Defenders are edited in m_own.guard and
 * compared with m_uploadedGuard to tell whether they differ from what the server has.
 */
#include "features/guild/goldmine/GoldMineState.h"

#include "core/base/FindRecord.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"

namespace Orvanta {

namespace {

const GoldMineData kNobody;
const GoldMineMineData kNoMine;

// The server writes a player as an account or as a record id.
template <class Players>
bool lists(const Players& players, const std::string& account) {
    // Any one of the three forms is enough for a match.
    return players.contains(account) || players.contains(getOriRecordIdByOriAccount(account)) ||
           players.contains(getZipRecordIdByOriAccount(account));
}

}  // namespace

const GoldMines& GoldMineState::getMineDatas(Text userId) const {
    if (isSelf(userId)) return m_own.info;
    const GoldMineOnlineData* other = findRecord(m_others, userId);
    return other ? other->info : kNobody.info;
}

const GoldMineMineData& GoldMineState::getMineData(Text userId, int mineId) {
    GoldMineData* player = findPlayer(userId);
    // The index operator adds a default mine when the id is new, after which isGetMineData is true
    // for that player. findMine leaves the map as it is.
    return player ? player->info[mineId] : kNoMine;
}

bool GoldMineState::isWorkOut(const GoldMineMineData& mine) {
    // A mine that ends at 100 is still working at time 100 and is worked out from 101.
    return !isIdle(mine) && mine.end_time < NetWorkTime::getTime();
}

bool GoldMineState::isBadFriend(int mineId, Text userId) const {
    return lists(findMine("", mineId).impress, userId);
}

bool GoldMineState::isStolen(const GoldMineMineData& mine) {
    const ServerSession& servers = serverSession();
    return lists(mine.thieves, servers.getAccountName()) || lists(mine.thieves, servers.getAccount());
}

const GoldMineDefenders& GoldMineState::getDefendDatas(Text userId) {
    const GoldMineData* player = findPlayer(userId);
    if (player != &m_own) return player ? player->guard : kNobody.guard;
    // Only a guard with nobody in any slot is filled from the team, so a partly chosen one is
    // kept.
    if (std::ranges::all_of(m_own.guard, [](const GoldMineDefendData& slot) { return slot.ch_id < 0; })) {
        const std::vector<int> team = GameRecord::getInstance()->getCurRoleIds(StageType::Normal);
        for (std::size_t slot = 0; slot < std::min(team.size(), m_own.guard.size()); ++slot)
            m_own.guard[slot].ch_id = team[slot];
    }
    return m_own.guard;
}

void GoldMineState::changeDefend(int slot, int characterId) {
    GoldMineDefendData* place = findRecordAt(m_own.guard, slot);
    if (!place) return;
    // With 3, 5, 8 on guard, putting 8 in slot 0 swaps the whole slots to 8, 5, 3, while a
    // newcomer 9 gives 9, 5, 8.
    const auto former = std::ranges::find(m_own.guard, characterId, &GoldMineDefendData::ch_id);
    if (former == m_own.guard.end())
        place->ch_id = characterId;
    else
        std::swap(*former, *place);
}

bool GoldMineState::isDefendChanged() const {
    return !std::ranges::equal(m_own.guard, m_uploadedGuard, {}, &GoldMineDefendData::ch_id,
                               &GoldMineDefendData::ch_id);
}

void GoldMineState::followDefenders(const FormerIds& former) {
    // m_uploadedGuard isn't translated here, so new ids in an unchanged guard would make it look
    // changed.
    if (!isDefendChanged()) return;
    for (GoldMineDefendData& slot : m_own.guard) slot.ch_id = former.heroes.follow(slot.ch_id);
}

std::vector<GoldMineLogData> GoldMineState::getLogDatas(Text) const {
    using Event = GoldMineLogData::Event;
    std::vector<GoldMineLogData> lines;
    for (const GoldMineLogData& line : m_log) {
        lines.push_back(line);
        // The copy goes in after its harvest, so the reversal below puts it just before.
        if (line.event == Event::earned && !line.rewards.empty())
            lines.emplace_back(line).event = Event::extraRewards;
    }
    std::ranges::reverse(lines);
    return lines;
}

const GoldMineMineData& GoldMineState::findMine(Text userId, int mineId) const {
    const GoldMineMineData* mine = findRecord(getMineDatas(userId), mineId);
    return mine ? *mine : kNoMine;
}

GoldMineData* GoldMineState::findPlayer(Text userId) {
    return isSelf(userId) ? &m_own : findRecord(m_others, userId);
}

}  // namespace Orvanta
