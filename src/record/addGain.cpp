#include "record/addGain.h"

#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/RecordHelper.h"

namespace Orvanta {
namespace {

// With followers whom only the server knows.
bool hasId(ItemType type) {
    return type == ItemType::Equip || type == ItemType::PlayRole || type == ItemType::PolicyRole ||
           type == ItemType::AidRole || type == ItemType::Policy;
}

}  // namespace

void addGain(ItemType type, const std::string& id, int count) {
    if (id.empty()) return;
    // The one that all share may hold what a battle has brought.
    RecordHelper gain;
    gain.collect(type, id, count);
    gain.syncWithGameRecord();
    if (type == ItemType::Currency) GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
    if (!hasId(type)) return;
    const GameRecord& record = *GameRecord::getInstance();
    GuessedIds::getInstance()->noteCountedByServer(record.m_SaveEquipDataInstanceSn);
    GuessedIds::getInstance()->noteCountedByServer(record.m_SaveCharacterDataInstanceSn);
}

}  // namespace Orvanta
