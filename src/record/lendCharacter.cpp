#include "record/lendCharacter.h"

#include "record/GameRecord.h"
#include "record/RecordHelper.h"

namespace Orvanta {
namespace {

// The server knows nothing of a guest and the pieces. It gives no such ids.
constexpr int kLentId = 1'000'000'000;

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
