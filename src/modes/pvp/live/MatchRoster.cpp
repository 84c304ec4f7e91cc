/*
 * Describes this device's own fighter from the saved record and keeps both players' descriptions
 * in index order. Players and ready flags grow and are cleared together, so an index that fits one
 * list fits the other.
 */
#include "modes/pvp/live/MatchRoster.h"

#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

// Index 0 stands at 200, index 1 at 200 + 600 = 800.
float spawnXOf(int index) {
    constexpr float kFirstX = 200;
    constexpr float kDistance = 600;
    return kFirstX + kDistance * static_cast<float>(index);
}

std::vector<Protocols::EquipInfo> describeWorn(const CharacterData& character) {
    const CharacterEntInfo* info =
        ConfigDataManager::getInstance()->getCharacterEntInfoById(character.m_infoId);
    std::vector<Protocols::EquipInfo> worn;
    // Each slot gets an entry, an empty one when nothing is worn there, so the position in the
    // list tells the slot. A character that the tables lack gives an empty list.
    for (std::size_t piece = 0; info && piece < info->visual.EquipList.size(); ++piece) {
        const int* id = findRecord(character.m_saveEquipInstanceIdMap, info->visual.getEquipSlot(piece));
        const EquipData* equip = id ? GameRecord::getInstance()->getEquipDataByInstanceId(*id) : nullptr;
        worn.push_back(equip ? Protocols::EquipInfo{equip->m_infoId, equip->m_atk, equip->m_def, equip->m_hp,
                                                    equip->m_skill}
                             : Protocols::EquipInfo());
    }
    return worn;
}

}  // namespace

Protocols::PlayerInfo makeOwnPlayerInfo() {
    const GameRecord& record = *GameRecord::getInstance();
    Protocols::PlayerInfo player{.name = record.getPlayerName()};
    if (const CharacterData* leader =
            findRecord(record.m_characterDataMap, record.getCurRoleId(StageType::Normal, 0))) {
        player.characterId = leader->m_infoId;
        player.level = leader->m_saveLevel;
        player.equips = describeWorn(*leader);
    }
    return player;
}

bool MatchRoster::canFight(const Protocols::PlayerInfo& player) {
    return ConfigDataManager::getInstance()->getCharacterEntInfoById(player.characterId);
}

int MatchRoster::add(const Protocols::PlayerInfo& player) {
    const int index = static_cast<int>(m_players.size());
    m_players.emplace_back();
    m_readyFlags.push_back(false);
    replace(index, player);
    return index;
}

void MatchRoster::setPlayers(const std::vector<Protocols::PlayerInfo>& players) {
    m_players.clear();
    m_readyFlags.clear();
    for (const Protocols::PlayerInfo& player : players) add(player);
}

// Stores a player whose index must exist already. The place that came with the description is
// overwritten, so what another device sent as `spawnX` has no effect.
void MatchRoster::replace(int index, const Protocols::PlayerInfo& player) {
    m_players[index] = player;
    m_players[index].spawnX = spawnXOf(index);
}

const Protocols::PlayerInfo& MatchRoster::refreshOwn() {
    replace(m_ownIndex, makeOwnPlayerInfo());
    return m_players[m_ownIndex];
}

// An empty roster has no flag that is false, so it counts as all ready.
bool MatchRoster::isAllReady() const {
    return std::find(m_readyFlags.begin(), m_readyFlags.end(), false) == m_readyFlags.end();
}

}  // namespace Orvanta
