// The ways to gold that the town lists, each with what it still brings the player.
#include "record/types/ActivityInfo.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/ServerTables.h"
#include "testing/server/rules/ActivityRules.h"
#include "testing/server/rules/PlayerRules.h"
#include "testing/server/rules/ShopRules.h"
#include "testing/server/rules/StageRules.h"

namespace Orvanta {
namespace {

// Answers one configuration call with the town's ways to gold, and works out what is left in those
// that can run out. For each row, tellWays looks up a counting function by the row's number. These
// functions compare the player's record with the reward tables and hand the unclaimed reward
// strings to goldIn, which adds up the Gold_Coin counts and passes over other items. Ways without
// a counting function keep the Gold of their row.
int goldIn(const std::string& rewards) {
    int gold = 0;
    for (const auto& [id, count] : readRewards(rewards)) gold += id == "Gold_Coin" ? count : 0;
    return gold;
}

// Steps that the player has not reached yet count as well, since only claimed ones are left out.
// If no such event is running, the sum is 0.
int leftInEvent(Value& player, ActivityType type) {
    Value* event = findRunningActivity(player, type);
    int gold = 0;
    for (Value step : event ? (*event)["extra"].asList() : ValueList())
        if (step["status"].asInt() != ActivityExtraInfo::kClaimed) gold += goldIn(describeRewards(step));
    return gold;
}

int leftInLevelGifts(Value& player) {
    return leftInEvent(player, ActivityType::LevelRewards);
}

int leftInSevenGifts(Value& player) {
    int gold = 0;
    for (Value gift : player["sevenDaySignData"]["signDatas"].asList())
        if (!gift["haveGet"].asBool()) gold += goldIn(gift["rewardId"].asString());
    return gold;
}

// While growthMoney is 0, the fund's own Gold_Coin counts on top of the event's unclaimed steps.
int leftInFund(Value& player) {
    Value fund = ServerTables::findRow("stand-in/tables/products.json", "itemId", "growthFund");
    return leftInEvent(player, ActivityType::GrowupRewards) +
           (player["growthMoney"].asInt() == 0 ? fund["Gold_Coin"].asInt() : 0);
}

// Only first wins bring gold here, so a star count of 0 or more ends the stage's share. A stage
// without a result has to give a negative count.
int leftInStage(const Value& player, const std::string& recordId) {
    if (starsIn(player, recordId) >= 0) return 0;
    Value stage = ServerTables::findStage(recordId);
    int gold = 0;
    for (const char* list : {"firstWinRewards1", "firstWinRewards2", "firstWinRewards3"})
        gold += goldIn(stage[list].asString());
    return gold;
}

int leftInChests(Value& player, int chapter, Value rewards) {
    const std::string index = std::to_string(chapter);
    int gold = 0;
    ValueList opened = player["sections_rd"][index]["box_status"].asList();
    // The table numbers its boxes from 1, the player's list from 0, and the first missing column
    // ends the loop. A box beyond the end of the list counts as closed: with three columns and a
    // list of 1, 0, the second and third box still count.
    for (std::size_t box = 0; !rewards["rewardIds" + std::to_string(box + 1)].isNone(); ++box)
        if (box >= opened.size() || opened[box].asInt() == 0)
            gold += goldIn(rewards["rewardIds" + std::to_string(box + 1)].asString());
    for (const auto& [kind, column] : {std::pair("normal", "totalRewards"), {"hard", "totalHardRewards"}})
        if (!player["sections_reward"][kind][index].asBool()) gold += goldIn(rewards[column].asString());
    return gold;
}

int leftInStory(Value& player) {
    int gold = 0;
    // The first chapter without stages ends the count, so chapters must follow each other without
    // a gap.
    for (int index = 0;; ++index) {
        const ServerTables::Chapter chapter = ServerTables::findChapter(index);
        if (chapter.stages.empty()) return gold;
        gold += leftInChests(player, index, chapter.attributes);
        for (const std::string& stage : chapter.stages)
            for (const bool isHard : {false, true}) gold += leftInStage(player, recordIdOf(stage, isHard));
    }
}

// By their numbers. The others begin anew each day or month.
const std::map<int, int (*)(Value&)> kEndingWays{
    {1, leftInLevelGifts}, {2, leftInSevenGifts}, {4, leftInFund}, {5, leftInStory}};

// Its row has no number.
constexpr int kRefundOfFirstWeek = 3;

void tellWays(ServerCall& call) {
    ValueList ways;
    for (Value& way : readOwnRows("goldWays")) {
        const int number = way["NavId"].asInt();
        const auto ending = kEndingWays.find(number);
        if (ending != kEndingWays.end()) way["Gold"] = ending->second(call.player());
        // The refund shows while it is open, and a way without a counting function always shows. A
        // counted way shows only while gold is left: once way 5 comes to 0, its row is dropped
        // from the reply.
        const bool isOpen = number == kRefundOfFirstWeek
                                ? isRefundOpen(call.player())
                                : ending == kEndingWays.end() || way["Gold"].asInt() > 0;
        if (isOpen) ways.push_back(way);
    }
    call.reply["GoldGetWayInfo"] = ways;
}

const ServerFunctions kFunctions{{"config goldWays", tellWays}};

}  // namespace
}  // namespace Orvanta
