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

// What the player has already keeps its id.
template <class Entity>
void noteGuesses(const std::map<int, Entity>& gains, const std::map<int, Entity>& owned) {
    for (const auto& [id, entity] : gains)
        if (!owned.contains(id)) GuessedIds::getInstance()->add(id);
}

void noteGuesses(const RecordHelper& gain) {
    const GameRecord& record = *GameRecord::getInstance();
    noteGuesses(gain.m_tmpEquipMap, record.m_equipDataMap);
    noteGuesses(gain.m_tmpCharacterEntMap, record.m_characterDataMap);
    noteGuesses(gain.m_tmpAidEntMap, record.m_aidEntDataMap);
    noteGuesses(gain.m_tmpPolicyEntMap, record.m_policyEntDataMap);
    noteGuesses(gain.m_tmpPolicyMap, record.m_policyDataMap);
}

}  // namespace

void addGain(ItemType type, const std::string& id, int count) {
    if (id.empty()) return;
    // The one that all share may hold what a battle has brought.
    RecordHelper gain;
    gain.collect(type, id, count);
    noteGuesses(gain);
    gain.syncWithGameRecord();
    if (type == ItemType::Currency) GlobalObservableCenter::getInstance()->notifyRecordMoneyChanged();
    if (!hasId(type)) return;
    // The server may stand at other numbers than these, which come next.
    const GameRecord& record = *GameRecord::getInstance();
    for (const int next : {record.m_SaveEquipDataInstanceSn, record.m_SaveCharacterDataInstanceSn})
        GuessedIds::getInstance()->add(next);
}

}  // namespace Orvanta
