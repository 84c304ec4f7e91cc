#include "server/pending/ChangeRules.h"

#include <algorithm>
#include <map>

#include "core/base/FindRecord.h"
#include "engine/base/Missing.h"
#include "record/FormerIds.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "record/types/PetData.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingProgress.h"

namespace Orvanta {
namespace {

GameRecord& player() {
    return *GameRecord::getInstance();
}

// Not sold, and not given to somebody else.
bool isFreeFor(int wearer, int piece) {
    EquipData* equip = player().getEquipDataByInstanceId(piece);
    return equip && (equip->getEquipCharInstanceId() < 0 || equip->m_equipCharInstanceId == wearer);
}

bool wear(const std::string& body) {
    const Reply change(body);
    const int wearer = change.get("id", -1);
    CharacterData* character = findRecord(player().m_characterDataMap, wearer);
    if (!character) return false;
    const auto pieces = change.get<std::map<CharacterEquipType, int>>("equipMap");
    for (const auto& [slot, piece] : pieces)
        if (piece >= 0 && !isFreeFor(wearer, piece)) return false;
    for (const auto& [slot, piece] : pieces) {
        const int* former = findRecord(character->m_saveEquipInstanceIdMap, slot);
        if (EquipData* worn = former ? player().getEquipDataByInstanceId(*former) : nullptr)
            worn->m_equipCharInstanceId = -1;
        character->changeSaveEquipData(slot, piece);
    }
    return true;
}

std::string renumberOutfit(const std::string& body, const FormerIds& former) {
    const Reply change(body);
    auto pieces = change.get<std::map<CharacterEquipType, int>>("equipMap");
    for (auto& [slot, piece] : pieces) piece = former.pieces.followWaiting(piece);
    return JsonCreator::getChangeEquipJson(former.heroes.followWaiting(change.get("id", -1)), pieces);
}

std::string renumberHero(const std::string& body, const FormerIds& former) {
    RequestBody change;
    if (!parseJson(body, change.document()) || !change.document().IsObject()) return body;
    const int hero = ReplyObject(change.document()).get("id", -1);
    const int present = former.heroes.followWaiting(hero);
    if (present == hero) return body;
    change.document().EraseMember("id");
    return change.add("id", std::to_string(present)).text();
}

std::string describeOutfit(const std::string& body) {
    const CharacterData* hero = findRecord(player().m_characterDataMap, Reply(body).get("id", -1));
    return hero ? JsonCreator::getChangeEquipJson(hero->m_saveInstanceId, hero->m_saveEquipInstanceIdMap)
                : body;
}

PetData* findPet(const ReplyObject& change) {
    std::vector<PetData>& pets = player().m_petDataVec;
    const auto pet = std::ranges::find(pets, change.get("petInfoId", ""), &PetData::infoId);
    return pet == pets.end() ? nullptr : &*pet;
}

// After a login the tables of gems aren't there yet.
bool fitGems(const std::string& body) {
    const Reply change(body);
    PetData* pet = findPet(change);
    if (!pet) return false;
    auto slots = pet->gemMap;
    auto bag = player().m_petGemMap;
    for (const auto& [slot, gem] : slots)
        if (!gem.empty()) ++bag[gem];
    for (const auto& [slot, gem] : change.get<std::map<int, std::string>>("gemSetmap"))
        if (std::string* own = findRecord(slots, slot)) *own = gem;
    for (const auto& [slot, gem] : slots)
        if (!gem.empty() && --bag[gem] < 0) return false;
    pet->gemMap = slots;
    player().m_petGemMap = bag;
    return true;
}

std::string describeGems(const std::string& body) {
    const PetData* pet = findPet(Reply(body));
    return pet ? JsonCreator::getSetPetGemJson(pet->infoId, pet->gemMap) : body;
}

bool playOn(const std::string& body) {
    const int seconds = std::atoi(body.c_str());
    if (seconds <= player().getTotalPlayTimeOneDay()) return false;
    player().setTotalPlayTimeOneDay(seconds);
    return true;
}

bool unlock(const std::string& body) {
    coverMembers(body);
    return true;
}

// Those of all phones, which only a record tells. Not while a report may have changed them on the server.
std::string addMarks(const std::string& body) {
    const ReportMarks& marks = WaitingProgress::getInstance()->m_marks;
    if (!marks.areInUse() || WaitingBattles::getInstance()->isAnyUnderWay()) return body;
    return JsonCreator::getGuideStatusMapJson(
        marks.addTo(Reply(body).get<ReportMarks::Steps>("guideStatusMap")));
}

// An earlier build kept them among the changes.
bool takeAchievements(const std::string& body) {
    WaitingProgress::change().readAchievements(body);
    return false;
}

const std::map<std::string, ChangeRules> kRules{
    {OPTYPE_SKILL_LEV_UP, {.renumber = renumberHero, .isUnpaid = true, .isLevel = true}},
    {OPTYPE_EQUIP_CHANGE,
     {.repeat = wear, .complete = describeOutfit, .renumber = renumberOutfit, .isUnpaid = true}},
    {OPTYPE_PET_GEM_SET, {.repeat = fitGems, .complete = describeGems, .isUnpaid = true}},
    {OPTYPE_UNLOCK_MAP, {.repeat = unlock, .fitsAnyRecord = true}},
    {OPTYPE_GUIDE_MAP, {.repeat = unlock, .complete = addMarks}},
    {OPTYPE_ANTI_ADDICTION, {.repeat = playOn, .endsWithDay = true}},
    {OPTYPE_UPLOAD_ACH, {.repeat = takeAchievements}},
};

}  // namespace

const ChangeRules& ChangeRules::of(const std::string& kind) {
    static const ChangeRules none;
    const ChangeRules* rules = findRecord(kRules, kind);
    if (!rules) reportMissing("No rules for the waiting change \"" + kind + '"');
    return rules ? *rules : none;
}

}  // namespace Orvanta
