#include "modes/pvp/ArenaEntry.h"

#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "engine/armature/ArmatureDataManager.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "record/UnsentChoice.h"
#include "record/types/RaidTeammateData.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

namespace {

// The server's may be the one of an earlier visit, or none.
const UnsentChoice kLineup([] {
    return [lineup = GameRecord::getInstance()->m_pvpCharMap](const FormerIds& former) {
        GameRecord& record = *GameRecord::getInstance();
        record.m_pvpCharMap.clear();
        for (const auto& [position, member] : lineup)
            if (const CharacterData* now =
                    findRecord(record.m_characterDataMap, former.heroes.follow(member.m_saveInstanceId)))
                record.m_pvpCharMap.emplace(position, *now);
    };
});

// In the order of their positions, the leader first, each with its name as a teammate.
std::vector<RaidTeammateData> getOwnFighters() {
    const GameRecord& record = *GameRecord::getInstance();
    std::vector<RaidTeammateData> fighters;
    int index = record.m_pvpCharMap.contains(1) ? 0 : 1;
    for (const auto& [position, member] : record.m_pvpCharMap) {
        const std::string name = "tmPlayer" + std::to_string(index++);
        if (const CharacterData* character = findRecord(record.m_characterDataMap, member.m_saveInstanceId))
            fighters.push_back({.name = name, .charData = {.charData = *character}});
    }
    return fighters;
}

}  // namespace

void resyncPvpCharMap() {
    GameRecord& record = *GameRecord::getInstance();
    for (int position = 1; const int id : record.getCurRoleIds(StageType::Normal)) {
        if (const CharacterData* character = findRecord(record.m_characterDataMap, id))
            record.m_pvpCharMap[position] = *character;
        else
            record.m_pvpCharMap.erase(position);
        ++position;
    }
}

bool canEnterArena() {
    return !getOwnFighters().empty();
}

void enterArenaFight(const std::string& oppRecordId, const std::string& oppName,
                     const std::map<int, OfflineOppEntData>& oppTeam) {
    const std::vector<RaidTeammateData> fighters = getOwnFighters();
    if (fighters.empty()) return;
    GameRecord::getInstance()->setCurRoleId(fighters.front().charData.charData.m_saveInstanceId,
                                            StageType::Arena, 0);

    StageGlobalInfoManager& session = *StageGlobalInfoManager::renew();
    for (std::size_t i = 1; i < fighters.size(); ++i) session.addRaidTmData(fighters[i].name, fighters[i]);
    AudioManager::getInstance()->stopBgSound();
    ArmatureDataManager::instance().addFile("UI/TowerFight/Kof.csb");
    session.setCurPvpOppRecordId(oppRecordId);
    session.setCurPvpOppPlayerName(oppName);
    session.getPvpOppEntDataMap() = oppTeam;
    session.enterArenaPvpStage();
}

}  // namespace Orvanta
