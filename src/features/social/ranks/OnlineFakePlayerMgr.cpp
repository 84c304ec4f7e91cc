/*
 * Keeps short entries of other players in one list per scene, and fuller details by account id.
 * The server record fills the "main" list and leaderboard rows fill "rank". `requestDetailInfo`
 * fetches the details of one player, lays the listed entry over them and stores the result for
 * `getDetailInfo`, then tells the observers and the caller.
 */
#include "features/social/ranks/OnlineFakePlayerMgr.h"

#include "core/base/FindRecord.h"
#include "core/base/RandomIndex.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonReader.h"
#include "record/types/LeaderBoardData.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersArena.h"
#include "server/transport/SingleRequest.h"

namespace Orvanta {
namespace {

constexpr char kDetails[] = "another player's details";

const PlayerScoped kForget([] { OnlineFakePlayerMgr::getInstance()->clear(); });

}  // namespace

OnlineFakePlayerMgr* OnlineFakePlayerMgr::getInstance() {
    static OnlineFakePlayerMgr instance;
    return &instance;
}

void OnlineFakePlayerMgr::loadRecord(JsonValue& record, JsonAllocator&) {
    Players shown;
    JsonReader::getVectorOrList(record, "showPlayers", shown);
    // A record without shown players keeps the earlier list.
    if (!shown.empty()) m_players["main"] = std::move(shown);
}

void OnlineFakePlayerMgr::clear() {
    m_players.clear();
    m_details.clear();
}

// Thins out a copy, so the stored list stays whole and those left keep their order. With 5 players
// and a count of 3, two random ones go; a negative count counts as 0 and gives an empty list.
OnlineFakePlayerMgr::Players OnlineFakePlayerMgr::getPlayers(Text scene, int count) {
    Players players = getPlayers(scene);
    while (std::ssize(players) > std::max(count, 0))
        players.erase(players.begin() + static_cast<std::ptrdiff_t>(randomIndex(players.size())));
    return players;
}

// The pointer leads into the stored list, so use it before that list changes or is cleared.
const OnlineFakePlayerMiniInfo* OnlineFakePlayerMgr::getPlayerMiniInfo(Text scene, Text accountId) const {
    const Players* players = findRecord(m_players, scene);
    if (!players) return nullptr;
    const auto found = std::ranges::find(*players, accountId, &OnlineFakePlayerMiniInfo::ac);
    return found == players->end() ? nullptr : &*found;
}

bool OnlineFakePlayerMgr::insertRankIfHavent(const LeaderBoardData& row) {
    const std::string accountId = ServerSession::parseAccountIdFromRecordId(row.recordId);
    Players& ranked = m_players["rank"];
    // What the board says now replaces what it said earlier.
    const bool isNew = std::erase_if(ranked, [&](const auto& one) { return one.ac == accountId; }) == 0;
    ranked.push_back({accountId, row.name, row.iconPath, row.level, row.charId, {}});
    return isNew;
}

const OnlineFakePlayerInfo* OnlineFakePlayerMgr::getDetailInfo(Text accountId) const {
    return findRecord(m_details, accountId);
}

bool OnlineFakePlayerMgr::requestPlayers(Text) const {
    return !SingleRequest::isUnderWay(kDetails);
}

bool OnlineFakePlayerMgr::requestDetailInfo(Text scene, Text accountId,
                                            const std::function<void(bool, Text)>& done) {
    // Runs on every outcome, so a refused request also reaches the observers, before the method
    // has returned.
    const auto tell = [this, accountId, done](bool isOk) {
        notify(&IOnlineFakePlayerObserver::OBS_OnGetPlayerDetailInfo, isOk, accountId);
        if (done) done(isOk, accountId);
    };
    // The scene is tested first, so an unknown one doesn't take up the single turn.
    const auto turn = m_players.contains(scene) ? SingleRequest::begin(kDetails) : nullptr;
    if (!turn) {
        tell(false);
        return false;
    }
    WebServersArena::requestFakePlayerDetailInfo(
        accountId, [=, this](bool isOk, OnlineFakePlayerInfo detail) {
            turn->noteAnswer();
            // Replaces only the base part of the details with what the scene's list holds; the
            // remaining fields stay as the server sent them.
            if (const auto* listed = getPlayerMiniInfo(scene, accountId))
                static_cast<OnlineFakePlayerMiniInfo&>(detail) = *listed;
            // After a failure, details from an earlier request remain available.
            if (isOk) m_details[accountId] = std::move(detail);
            tell(isOk);
        });
    return true;
}

}  // namespace Orvanta
