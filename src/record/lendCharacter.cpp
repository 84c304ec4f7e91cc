#include "record/lendCharacter.h"

#include "core/base/FindRecord.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/UnsentChoice.h"

namespace Orvanta {
namespace {

// The server knows nothing of a guest and the pieces. It gives no such ids.
constexpr int kLentId = 1'000'000'000;

const UnsentChoice kGuest([]() -> UnsentChoice::PutBack {
    const GameRecord& record = *GameRecord::getInstance();
    const CharacterData* guest = findRecord(record.m_characterDataMap, kLentId);
    const bool isNeeded = record.getIsInChangeRoleIdMode() || record.m_demoCharId == kLentId;
    if (!guest || !isNeeded) return nullptr;
    auto pieces = record.m_equipDataMap;
    std::erase_if(pieces, [](const auto& piece) { return piece.second.m_equipCharInstanceId != kLentId; });
    return [guest = *guest, pieces](const FormerIds&) {
        GameRecord::getInstance()->m_characterDataMap[kLentId] = guest;
        GameRecord::getInstance()->m_equipDataMap.insert(pieces.begin(), pieces.end());
    };
});

}  // namespace

int lendCharacter(const std::string& infoId) {
    GameRecord& record = *GameRecord::getInstance();
    record.removeCharDataFromMapByInstanceId(kLentId);
    RecordHelper guest;
    guest.m_tmpEquipSn = kLentId;
    const int id = guest.createPlayerRole(infoId, kLentId)->m_saveInstanceId;
    for (const auto& [number, character] : guest.m_tmpCharacterEntMap) record.addCharDataToMap(character);
    // The next piece of the player's own is still to get this one.
    const int nextPiece = record.m_SaveEquipDataInstanceSn;
    for (const auto& [number, piece] : guest.m_tmpEquipMap) record.addEquipDataToMap(piece);
    record.m_SaveEquipDataInstanceSn = nextPiece;
    return id;
}

}  // namespace Orvanta
