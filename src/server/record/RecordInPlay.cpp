#include "server/record/RecordInPlay.h"

#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/UnsentChoice.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/ServerSession.h"
#include "server/pending/FormerOwners.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingFormation.h"
#include "server/pending/WaitingProgress.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

// Who is tried out in a battle or lent for it, with the pieces: no server knows of them.
class Guest {
public:
    Guest() {
        const GameRecord& record = *GameRecord::getInstance();
        const int guest = record.getIsInChangeRoleIdMode() ? record.m_changeRoleCharId : record.m_demoCharId;
        for (const auto& [id, character] : record.m_characterDataMap)
            if (id == guest) m_character.emplace(id, character);
        for (const auto& [id, piece] : record.m_equipDataMap)
            if (!m_character.empty() && piece.m_equipCharInstanceId == guest) m_pieces.emplace(id, piece);
    }
    void restore() const {
        bringBack(m_character, GameRecord::getInstance()->m_characterDataMap);
        bringBack(m_pieces, GameRecord::getInstance()->m_equipDataMap);
    }

private:
    // The server may have given the ids to a new hero meanwhile, who comes once the guest has gone.
    template <class Map>
    static void bringBack(const Map& lent, Map& own) {
        for (const auto& [id, one] : lent)
            if (!own.insert_or_assign(id, one).second) RecordWatch::getInstance()->noteWrong();
    }

    decltype(GameRecord::m_characterDataMap) m_character;
    decltype(GameRecord::m_equipDataMap) m_pieces;
};

}  // namespace

bool isRecord(const std::string& body) {
    const Reply reply(body);
    return reply && reply.json().IsObject() && !reply.json().ObjectEmpty();
}

void takeServerRecord(const std::string& record) {
    const FormerOwners former;
    JsonParser::replaceRecord(record);
    WaitingChanges::getInstance()->renumber(former);
    localFixedRecord();
    const RecordWatch::Count countUnheard = RecordWatch::getInstance()->settle();
    const Reply taken(record);
    WaitingProgress::getInstance()->takeRecord(taken);
    WaitingBattles::getInstance()->takeRecord(taken);
    WaitingChanges::getInstance()->repeat();
    WaitingFormation::getInstance()->takeRecord();
    countUnheard(record);
}

bool takeRecordInPlay(const std::string& record) {
    // At the title only the login begins a session.
    if (ServerSession::isAway() || !isRecord(record)) return false;
    const UnsentChoice::PutBack putBackChoices = UnsentChoice::keepAll();
    Guest guest;
    takeServerRecord(record);
    RecordHelper::getInstance()->followRecord();
    guest.restore();
    putBackChoices();
    WaitingChanges::getInstance()->repeatLevels();
    localFixedRecord();
    return true;
}

}  // namespace Orvanta
