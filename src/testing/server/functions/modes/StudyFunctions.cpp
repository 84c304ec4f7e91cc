// The study room: rooms that are unlocked and raised for materials, and studies that end by the clock or for
// gold.

#include "core/text/TextHelpers.h"
#include "server/transport/ReturnCodes.h"
#include "testing/server/ServerCall.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/DailyCounter.h"
#include "testing/server/rules/KeptTime.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {

namespace {

// Every handler loads its rooms through findRoom(), which fills in a stored room from the defaults
// and from the table row of its level. Raising a room takes materials and coins and lifts the
// level; going from 0 to 1 is what unlocks it. A study puts a character into a free room for a
// fixed time, and endStudy() hands out its yield and frees the room, for gold if the time isn't up
// yet.
constexpr int kRooms = 4;
// Stands for both "no study" and "no student"; the two are set and cleared together.
constexpr int kNone = -1;
constexpr int kStudySeconds = 60;
// At an effect of 100 %.
constexpr int kPetExp = 100;
constexpr int kScrolls = 2;
constexpr char kScroll[] = "Consumables_exp1";

const KeptTime kEnd("studyRoomDataMap/*/finishStudyTime", kStudySeconds);
const DailyCounter kStudies("curStudyTimes", "maxStudyTimes", 3);

// Gives nothing for a level beyond the table, by which raiseRoom() knows the highest one.
Value findLevel(int level) {
    return ServerTables::findRow("stand-in/tables/studyLevels.json", "curLevel", std::to_string(level));
}

// With all that follows from its level. The first room is open from the start.
Value& findRoom(ServerCall& call, int index) {
    // Before the look-up, so that a wrong index leaves no fifth room in the record.
    if (index < 0 || index >= kRooms) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value& stored = call.player()["studyRoomDataMap"][std::to_string(index)];
    Value room = ValueMap{{"roomIdx", index},
                          {"roomTitle", "id_studyRoom_title" + std::to_string(index + 1)},
                          {"curLevel", index == 0 ? 1 : 0},
                          {"finishStudyTime", kNone},
                          {"curStudyCharId", kNone}};
    // The order counts: the stored fields replace the defaults, and the row of the level then
    // replaces the stored ones. So a change of the level is enough to renew all that follows from
    // it.
    merge(room, stored);
    merge(room, findLevel(room["curLevel"].asInt()));
    return stored = room;
}

void tellRooms(ServerCall& call) {
    for (int index = 0; index < kRooms; ++index)
        call.reply["studyRoomDataMap"][std::to_string(index)] = findRoom(call, index);
}

void tellRoom(ServerCall& call) {
    call.reply["studyRoomData"] = findRoom(call, call.request["roomIdx"].asInt());
    kStudies.tell(call);
    for (const char* key : {"gold", "copper", "materialMap", "itemMap", "ownPetExp"})
        call.reply[key] = call.player()[key];
}

void raiseRoom(ServerCall& call) {
    Value& player = call.player();
    Value& room = findRoom(call, call.request["roomIdx"].asInt());
    if (findLevel(room["curLevel"].asInt() + 1).isNone()) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    for (const std::string& entry : splitToStringList(room["uploadNeedItems"].asString(), ",")) {
        // The last colon parts the name from the amount: "iron:3" takes 3 of "iron".
        const std::size_t colon = entry.rfind(':');
        pay(player["materialMap"][entry.substr(0, colon)], std::atoi(entry.c_str() + colon + 1),
            ReturnCodes::RET_NOT_ENOUGH_ITEM);
    }
    // Type 1 is paid in gold, any other in copper.
    const bool isGold = room["uploadCoinTp"].asInt() == 1;
    pay(player[isGold ? "gold" : "copper"], room["uploadNeedCoin"].asInt(),
        isGold ? ReturnCodes::RET_NOT_ENOUGH_GOLD : ReturnCodes::RET_NOT_ENOUGH_SILVER);
    add(room["curLevel"], 1);
    // Loads the room again, which brings the costs and effects of the new level into the record
    // and the reply.
    tellRoom(call);
}

void startStudy(ServerCall& call) {
    const int student = call.request["charInstanceId"].asInt();
    findCharacter(call, std::to_string(student));
    kStudies.refuseAtLimit(call);
    // A character studies in one room at a time, so all of them are searched.
    for (int index = 0; index < kRooms; ++index)
        if (findRoom(call, index)["curStudyCharId"].asInt() == student)
            throw Refusal{ReturnCodes::RET_DATA_ERROR};
    Value& room = findRoom(call, call.request["roomIdx"].asInt());
    // A study that is over but not yet collected still holds its room, since only endStudy()
    // resets the time.
    if (room["curLevel"].asInt() < 1 || room["finishStudyTime"].asInt() != kNone)
        throw Refusal{ReturnCodes::RET_DATA_ERROR};
    room["curStudyCharId"] = student;
    room["finishStudyTime"] = static_cast<int>(now()) + kStudySeconds;
    kStudies.count(call);
    tellRoom(call);
}

int priceOfHaste(ServerCall& call, Value& room) {
    Value& student = findCharacter(call, room["curStudyCharId"].asString());
    const int rarity = ServerTables::findCharacter(student["infoId"].asString())["Rarity"].asInt();
    // With a rarity of 3, 2 stars and all three parameters at 1 the base is 3 + 2 + 1 = 6; an
    // effect of 1.5 makes it 9. A fraction is cut off.
    const int base = rarity * ServerTables::getParameter("hangupCost1_a", 1) +
                     student["starLevel"].asInt() * ServerTables::getParameter("hangupCost1_b", 1) +
                     ServerTables::getParameter("hangupCost1_c", 1);
    return static_cast<int>(static_cast<float>(base) * room["effectK"].asFloat());
}

void endStudy(ServerCall& call) {
    Value& player = call.player();
    Value& room = findRoom(call, call.request["roomIdx"].asInt());
    if (room["finishStudyTime"].asInt() == kNone) throw Refusal{StandInCodes::kClaimedAlready};
    // Gold is due only before the end; from that second on the result is free.
    if (now() < room["finishStudyTime"].asInt())
        pay(player["gold"], priceOfHaste(call, room), ReturnCodes::RET_NOT_ENOUGH_GOLD);
    // Nobody gets less than the effect that he reads.
    const auto yieldOf = [&room](int usual) {
        // Rounded up: at an effect of 1.25, 100 gives 125 and 2 gives 3.
        return static_cast<int>(std::ceil(static_cast<float>(usual) * room["effectK"].asFloat()));
    };
    const int petExp = yieldOf(kPetExp);
    const int scrolls = yieldOf(kScrolls);
    add(player["ownPetExp"], petExp);
    add(player["itemMap"][kScroll], scrolls);
    // Only after the payment, because priceOfHaste() looks up the student by the id that is
    // cleared here.
    room["finishStudyTime"] = room["curStudyCharId"] = kNone;
    call.reply["getPetExpNum"] = petExp;
    call.reply["consumablesExp"] = scrolls;
    tellRoom(call);
}

const ServerFunctions kFunctions{
    {"record studyRooms", tellRooms},
    {"unlockNewStudyRoom", raiseRoom},
    {"startStudy", startStudy},
    {"getStudyResult", endStudy},
};

}  // namespace

}  // namespace Orvanta
