/*
 * Takes mode three through the trials, team raid, tower, duel and arena by handing control from
 * one callback to the next, until the arena ends the cycle. Each phase first sets the cycle to
 * idle, so that its update does nothing while a request is under way. A phase that enters a battle
 * sets the matching backFrom phase, through which the cycle later goes on from here. The trials
 * need no battle: they loop through server requests alone. The raid indexes carry the progress
 * between calls, and a negative one ends its kind.
 */
#include "testing/autoplay/ModePhases.h"

#include "config/tables/ParameterTables.h"
#include "core/audio/AudioManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/base/RandomIndex.h"
#include "core/text/TextHelpers.h"
#include "modes/pve/prepareModeBattle.h"
#include "modes/pvp/ArenaEntry.h"
#include "player/items/RewardNotices.h"
#include "record/GameRecord.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/TowerParam.h"
#include "server/functions/WebServersArena.h"
#include "server/functions/WebServersRaids.h"
#include "server/functions/WebServersReports.h"
#include "server/functions/WebServersTower.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "testing/autoplay/DriverSteps.h"
#include "testing/autoplay/GameCycle.h"

namespace Orvanta {
namespace {

using Phase = GameCycle::Phase;

constexpr int kHardestRaid = 3;
constexpr int kArenaSlots = 3;

struct RaidKind {
    const char* unlockLevels;
    const char* key;
};
constexpr RaidKind kExpRaids{"spExpUnlockLevelList", "exp"};
constexpr RaidKind kCoinRaids{"spCoinUnlockLevelList", "coin"};
constexpr RaidKind kTeamRaids{"raidUnlockLevelList", "teamRaid"};

GameRecord& record() {
    return *GameRecord::getInstance();
}

// Lowers the index to a raid that is open, and draws one of its stages.
std::optional<std::string> findOpenRaid(const RaidKind& kind, int& index) {
    const std::vector<int> levels = splitToIntVector(getStringParam(kind.unlockLevels), "_");
    // The caller's index itself is lowered, so the next search begins at the raid found here and
    // not at the hardest.
    for (; index >= 0; --index) {
        const int* level = findRecordAt(levels, index);
        // Levels count from 0 but the keys from 1: index 3 of the experience raids is "exp4".
        const std::string* names =
            findRecord(record().m_raidStageNameMap, kind.key + std::to_string(index + 1));
        // A raid without a level or names, or above the player's level, gives way to the next
        // lower one.
        if (!level || !names || GameRecord::getUserLevel() < *level) continue;
        if (const auto stages = splitToStringVector(*names, ","); !stages.empty())
            return stages[randomIndex(stages.size())];
    }
    return std::nullopt;
}

void enterTeamRaid(const std::string& stage, const RaidTeammateData& teammate) {
    StageGlobalInfoManager& session = prepareModeBattle(StageType::TeamRaid);
    // Teammates of an earlier raid must go before this one is added, and both steps come before
    // the stage is entered.
    session.getRaidTmDataMap().clear();
    session.addRaidTmData(teammate.recordId, teammate);
    session.enterRaidStage(stage, StageType::TeamRaid);
}

void enterTower() {
    // A run in progress decides who fights; without one the tower's role stays as it was set.
    if (const TowerParam* run = record().getCurTowerParam())
        record().setCurRoleId(run->getCurRole(), StageType::Tower, 0);
    prepareModeBattle(StageType::Tower).enterTianTiStage(-1);
}

// The first who still stands leads. False when all have fallen.
bool chooseDuelist() {
    for (const auto& [id, duelist] : record().m_pveDuelCharDataMap) {
        if (duelist.leftHp == 0) continue;
        record().setCurDuelCharInstanceId(id);
        record().setCurRoleId(id, StageType::PveDuel, 0);
        return true;
    }
    return false;
}

// The ladder's last boss stays beaten until it is reset.
bool hasDuelOpponent() {
    const PveDuelStageData* level = record().getCurLevPveDuelStageData();
    // No current level, or one whose bosses all have 0 hit points, counts as no opponent.
    return level &&
           std::ranges::any_of(level->bossDataList, [](const auto& boss) { return boss.bossLeftHp != 0; });
}

bool isInArenaLineup(const CharacterData& character) {
    return std::ranges::any_of(record().m_pvpCharMap, [&](const auto& slot) {
        return slot.second.m_saveInstanceId == character.m_saveInstanceId;
    });
}

void refreshArenaLineup() {
    for (auto& [slot, member] : record().m_pvpCharMap)
        if (const CharacterData* character = findRecord(record().m_characterDataMap, member.m_saveInstanceId))
            member = *character;
}

}  // namespace

void ModePhases::_doLilianStagePhase(bool isFresh) {
    m_cycle.m_phase = Phase::idle;
    const auto next = [this] { _doZhuduiStagePhase(true); };
    // The fresh call resets both indexes, fetches the stage names and comes back with false. A
    // refusal skips the trials and goes on to the team raid.
    if (isFresh) {
        m_expRaidIndex = m_coinRaidIndex = kHardestRaid;
        return WebServersRaids::getRaidStageNameMap(
            goOnOrHandOver([this] { _doLilianStagePhase(false); }, next));
    }
    if (const auto stage = findOpenRaid(kExpRaids, m_expRaidIndex)) return sweepExpRaid(*stage);
    // Coin raids get their turn only when no experience raid is left.
    if (const auto stage = findOpenRaid(kCoinRaids, m_coinRaidIndex)) return sweepCoinRaid(*stage);
    inNextTurn(next);
}

void ModePhases::sweepExpRaid(const std::string& stage) {
    WebServersRaids::oneKeyDoneExpRaid(stage, [this](bool isOk) {
        // A success keeps the index, so the same raid is swept again until it's refused. Each
        // refusal lowers it, and four of them take it from 3 to -1, which ends the experience
        // raids.
        if (!isOk) --m_expRaidIndex;
        _doLilianStagePhase(false);
    });
}

void ModePhases::sweepCoinRaid(const std::string& stage) {
    WebServersRaids::oneKeyDoneCoinRaid(stage, 1, [this](bool isOk, int copper) {
        // From 3, a success leads to 1 and a refusal to 2. The index sinks either way, so the loop
        // comes to an end.
        m_coinRaidIndex -= isOk ? 2 : 1;
        audio_utils::playUISound("sl_oneKeySuccess");
        if (copper > 0) grantFormatRewards({"Copper_Coin:" + std::to_string(copper)});
        _doLilianStagePhase(false);
    });
}

void ModePhases::_doZhuduiStagePhase(bool isFresh) {
    m_cycle.m_phase = Phase::idle;
    // Calls after a battle or a refusal pass false and so keep the lowered index; resetting it
    // there would start again at the hardest raid.
    if (isFresh) m_teamRaidIndex = kHardestRaid;
    const auto stage = findOpenRaid(kTeamRaids, m_teamRaidIndex);
    if (!stage) return inNextTurn([this] { _doTowerStagePhase(true); });

    // The stage is captured by value, as the answer may come after this function has returned.
    const auto enter = [this, stage](const RaidTeammateData& teammate) {
        enterTeamRaid(*stage, teammate);
        m_cycle.m_phase = Phase::backFromTeamRaid;
    };
    WebServersRaids::getRaidTeammateData(goOnOrHandOver(enter, [this] {
        --m_teamRaidIndex;
        _doZhuduiStagePhase(false);
    }));
}

void ModePhases::_doTowerStagePhase(bool resets) {
    m_cycle.m_phase = Phase::idle;
    // The result of the reset is ignored: the tower is tried in either case, and a refusal there
    // hands over to the duel.
    if (resets)
        return WebServersTower::resetTower(
            [this](bool) { inNextTurn([this] { _doTowerStagePhase(false); }); });
    const auto enter = [this] {
        m_cycle.m_phase = Phase::backFromTower;
        enterTower();
    };
    WebServersTower::enterTowerFight(goOnOrHandOver(enter, [this] { _doLunjianStagePhase(true); }));
}

void ModePhases::_doLunjianStagePhase(bool isFirst) {
    m_cycle.m_phase = Phase::idle;
    // The opponent is checked first, so no duelist is made the current role when there is nobody
    // to fight.
    if (hasDuelOpponent() && chooseDuelist()) {
        m_cycle.m_phase = Phase::backFromDuel;
        return prepareModeBattle(StageType::PveDuel).enterDuelStage();
    }
    AudioManager::getInstance()->playSoundEffectOnce("diliu_fail", true);
    // The second try passes false and goes on to the arena if it fails too, so the reset can't
    // repeat without end.
    if (isFirst) return WebServersReports::resetPveDuelData([this](bool) { _doLunjianStagePhase(false); });
    inNextTurn([this] { _doPvpStagePhase(); });
}

void ModePhases::_doPvpStagePhase() {
    m_cycle.m_phase = Phase::idle;
    _selectPvpChars();
    // The mark is cleared as it is read, so one mark causes one upload. The fight is chosen
    // whatever the upload's answer.
    if (!std::exchange(record().m_needUploadPvpTeam, false)) return _choosePvpToFight();
    WebServersArena::uploadPvpCharMap([this](bool) { _choosePvpToFight(); });
}

void ModePhases::_selectPvpChars() {
    if (std::ssize(record().m_pvpCharMap) >= kArenaSlots) return refreshArenaLineup();
    int position = 0;
    // Only the first three characters of the map are considered, and their place gives the slot:
    // an empty lineup gets them in slots 1 to 3.
    for (const auto& [id, character] : record().m_characterDataMap)
        if (++position <= kArenaSlots && !isInArenaLineup(character))
            record().m_pvpCharMap[position] = character;
}

void ModePhases::_choosePvpToFight() {
    const auto choose = [this](bool, const std::vector<PvpOppProfileData>& opponents) {
        // The request's own success flag isn't read; an empty list is what ends the cycle.
        opponents.empty() || !canEnterArena() ? m_cycle.endCycle() : challenge(opponents.front());
    };
    WebServersArena::getPvpOppList(choose, 0);
}

void ModePhases::challenge(const PvpOppProfileData& opponent) {
    // The opponent is copied into the callback, since the list it comes from belongs to the
    // earlier answer.
    const auto enter = [this, opponent](const WebServersArena::OppTeam& team) {
        m_cycle.m_phase = Phase::backFromArena;
        enterArenaFight(opponent.recordId, opponent.playerName, team);
    };
    WebServersArena::getOppCharMap(opponent.recordId, goOnOrHandOver(enter, [this] { m_cycle.endCycle(); }));
}

}  // namespace Orvanta
