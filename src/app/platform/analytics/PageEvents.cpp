/*
 * Reports page visits and a few clicks as analytics events. The page and click functions choose an
 * event name, extra parameters and a source window, then go through logEventWithCommonParams,
 * which adds the player's data and hands the result to umengadapter. Tabs find their event name by
 * number in a table, while studyRooms and towerRun collect figures from GameRecord. Nothing is
 * cached here, so an event shows the record as it stands at the moment of the call.
 */
#include "app/platform/analytics/PageEvents.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/world/drama/DramaManager.h"
#include "core/text/TextHelpers.h"
#include "features/activities/activities/ActivityRecord.h"
#include "record/GameRecord.h"
#include "record/types/PetData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/TowerParam.h"

namespace Orvanta {
namespace {

using Parameters = std::map<std::string, std::string>;

// Stands in for a tab that its table doesn't list, so that the visit is still reported.
constexpr const char* kUnknownPage = "Page_unknown";

std::string pageOfTab(const std::map<int, const char*>& pages, int tab) {
    const auto found = pages.find(tab);
    return found == pages.end() ? kUnknownPage : found->second;
}

// Gives each room a "roomNLevel" entry and, when its student is found, a "roomNRole" entry. N
// counts from 0 in the map's order and is not the room's own key: rooms keyed 3 and 7 become room0
// and room1.
Parameters studyRooms() {
    const GameRecord& record = *GameRecord::getInstance();
    Parameters parameters;
    int number = 0;
    for (const auto& [index, room] : record.m_studyRoomDataMap) {
        // Counts up before the student is looked for, so a room without one still uses up its
        // number.
        const std::string key = "room" + std::to_string(number++);
        parameters[key + "Level"] = std::to_string(room.curLevel);
        const auto student = record.m_characterDataMap.find(room.curStudyCharId);
        // A room whose student isn't among the characters keeps its level and gets no Role entry.
        if (student == record.m_characterDataMap.end()) continue;
        // A student with info id "c12" at star level 4 is sent as "c12_star4".
        parameters[key + "Role"] = createStringFromFormat("%s_star%d", student->second.m_infoId.c_str(),
                                                          student->second.m_saveStarLevel);
    }
    return parameters;
}

Parameters towerRun() {
    const GameRecord& record = *GameRecord::getInstance();
    // The cast turns a negative index such as -1 into a huge number, so the one size check below
    // catches it as well as an index past the end.
    const auto run = static_cast<std::size_t>(record.getCurTowerIdx());
    // Floor 0 is sent when the current tower has no parameters.
    const int floor = run < record.m_curTowerParams.size() ? record.m_curTowerParams[run].curFloorIdx : 0;
    return {{"highFloors", std::to_string(record.getMaxPassedFloorIdx())},
            {"curFloor", std::to_string(floor)}};
}

}  // namespace

// Every event in this file leaves through here, so a common parameter added below appears in all
// of them.
void logEventWithCommonParams(const std::string& event, const Parameters& parameters,
                              const std::string& from) {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* character = record.getCurRoleData(StageType::Normal, 0);
    // Without a character the event is dropped silently, not kept for later.
    if (!character) return;
    const bool isInGuide = DramaManager::getGlobalDramaManager()->isPlayingGuideDrama();
    Parameters all = parameters;
    // merge moves in only the keys that are still absent from all. Starting from the event's own
    // parameters is what lets them win; merging the other way round would let the common ones win.
    all.merge(Parameters{
        {"charID", character->m_infoId},
        {"teamLevel", std::to_string(record.getUserLevel())},
        {"powerScore", std::to_string(record.statistics_maxCharPower)},
        {"guideStatus", isInGuide ? "1" : "0"},
    });
    // An empty source leaves the key out altogether. emplace doesn't overwrite, so a "fromPage"
    // among the event's own parameters stays.
    if (!from.empty()) all.emplace("fromPage", from);
    umengadapter::logEventAttribs(event, all);
}

void logEnterActivityPage(const std::string& from) {
    logEventWithCommonParams("Page_activity", {}, from);
}

// The event name need not follow the function's name: the bag is reported as "Page_package".
void logEnterBagPage(const std::string& from) {
    logEventWithCommonParams("Page_package", {}, from);
}

void logEnterBuyCopperPage(const std::string& from) {
    logEventWithCommonParams("Page_copperPay", {}, from);
}

void logEnterBuyGoldPage(const std::string& from) {
    logEventWithCommonParams("Page_goldPay", {}, from);
}

void logEnterDhammaPage(const std::string& from) {
    logEventWithCommonParams("Page_dhamma", {}, from);
}

void logEnterDuelPage(const std::string& from) {
    logEventWithCommonParams("Page_Duel", {}, from);
}

void logEnterEntBookPage(const std::string& from) {
    logEventWithCommonParams("Page_entbook", {}, from);
}

void logEnterEquipPage(const std::string& from) {
    logEventWithCommonParams("Page_equip", {}, from);
}

void logEnterEquipbookPage(const std::string& from) {
    logEventWithCommonParams("Page_equipbook", {}, from);
}

void logEnterForgePage(const std::string& from) {
    logEventWithCommonParams("Page_forge", {}, from);
}

void logEnterGachaPage(const std::string& from) {
    logEventWithCommonParams("Page_gacha", {}, from);
}

void logEnterGuildPage(const std::string& from) {
    logEventWithCommonParams("Page_guild", {}, from);
}

// Reported as "Page_reward", the same text that logEnterAchPage and logEnterDmPage give as their
// source; change them together.
void logEnterMissionPage(const std::string& from) {
    logEventWithCommonParams("Page_reward", {}, from);
}

void logEnterPetPage(const std::string& from) {
    Parameters parameters;
    const auto& pets = GameRecord::getInstance()->m_petDataVec;
    // Only the last pet in the list is named. The check is needed because back() on an empty
    // vector is undefined; without pets the event goes out with no petId.
    if (!pets.empty()) parameters["petId"] = pets.back().infoId;
    logEventWithCommonParams("Page_pet", parameters, from);
}

// The slot travels as text, since parameters are strings: slot 2 is sent as "2".
void logEnterPetGemPage(const std::string& petId, int gemSlot, const std::string& from) {
    logEventWithCommonParams("Page_gem", {{"petId", petId}, {"gemSlot", std::to_string(gemSlot)}}, from);
}

void logEnterRandomShopPage(const std::string& shopType, const std::string& from) {
    logEventWithCommonParams("Page_randomshop", {{"shopType", shopType}}, from);
}

void logEnterReinforcePage(const std::string& from) {
    logEventWithCommonParams("Page_reinforce", {}, from);
}

void logEnterSpRaidPage(const std::string& from) {
    logEventWithCommonParams("Page_spRaid", {}, from);
}

// Adds up to two parameters per room to the common ones.
void logEnterStudyRoomPage(const std::string& from) {
    logEventWithCommonParams("Page_room", studyRooms(), from);
}

void logEnterTalentPage(const std::string& from) {
    logEventWithCommonParams("Page_talent", {}, from);
}

// "Page_raid" is the team raid; logEnterSpRaidPage sends "Page_spRaid", which keeps the two apart.
void logEnterTeamRaidPage(const std::string& from) {
    logEventWithCommonParams("Page_raid", {}, from);
}

void logEnterTowerPage(const std::string& from) {
    logEventWithCommonParams("Page_towerPage", towerRun(), from);
}

// Pages within a page take no source argument, because the window that leads to them is fixed.
void logEnterAchPage() {
    logEventWithCommonParams("Page_rewardAch", {}, "Page_reward");
}

void logEnterDmPage() {
    logEventWithCommonParams("Page_rewardDm", {}, "Page_reward");
}

void logEnterActivityTabPage(ActivityType type) {
    // The keys are the numeric values of ActivityType, so renumbering that enum means changing
    // this table too. A value that isn't here, such as 26, is reported as "Page_unknown".
    static const std::map<int, const char*> kPages = {
        {6, "Page_activityFreeEnergy"},  {16, "Page_activityGift"},        {17, "Page_activitySign"},
        {18, "Page_activityGrowMoney"},  {19, "Page_activityEquip"},       {20, "Page_activityMonthCard"},
        {21, "Page_activityCostReward"}, {22, "Page_activityScore"},       {23, "Page_activityGachaRank"},
        {24, "Page_activityExtraGacha"}, {25, "Page_activityLevelReward"}, {28, "Page_activityBug"},
    };
    logEventWithCommonParams(pageOfTab(kPages, static_cast<int>(type)), {}, "Page_activity");
}

void logEnterGuildTabPage(int tab) {
    // Tabs 2, 5 and 6 have no entry and so become "Page_unknown".
    static const std::map<int, const char*> kPages = {
        {1, "Page_guildManage"}, {3, "Page_guildDonate"}, {4, "Page_guildHangup"},
        {7, "Page_guildShop"},   {8, "Page_guildBoss"},
    };
    logEventWithCommonParams(pageOfTab(kPages, tab), {}, "Page_guild");
}

// The source here is a window name, "DhammaUI", and not one of the "Page_" event names.
void logEnterDhammaReversePage(const std::string& itemId) {
    logEventWithCommonParams("Page_dhammaGet", {{"reverse_item_id", itemId}}, "DhammaUI");
}

void logEnterEquipbookReversePage(const std::string& itemId) {
    logEventWithCommonParams("Page_equipbookGet", {{"reverse_item_id", itemId}}, "EquipSetHandbookUI");
}

// The floors are read during this call, so its place before or after the tower's reset decides
// which run the event describes.
void logResetTowerClick() {
    logEventWithCommonParams("Page_towerRefresh", towerRun(), "Page_towerPage");
}

void logGuildDoHangupClick(const std::string& hangupId, const std::string& hangupChar) {
    // The source is the event name that logEnterGuildTabPage sends for tab 4.
    logEventWithCommonParams("Page_hangupClick", {{"hangupId", hangupId}, {"hangupChar", hangupChar}},
                             "Page_guildHangup");
}

void logGuildDoDonateClick(const std::string& donateType, int count) {
    // The source matches guild tab 3. The count is an ordinary text parameter here, not the
    // separate count that umengadapter can send.
    logEventWithCommonParams("Page_donateClick",
                             {{"donateType", donateType}, {"count", std::to_string(count)}},
                             "Page_guildDonate");
}

}  // namespace Orvanta
