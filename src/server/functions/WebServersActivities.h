/*
 * Offers static requests for card draws, rewards, uploads and travels, and hands each outcome to
 * the completion that the caller passes. The class declares no data: what a reply changes goes
 * into the game's shared records. Some calls are answered without the server, as when offline, and
 * then the completion runs before the method returns, so callers must be ready for that.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/Value.h"
#include "server/transport/Done.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

// Declared only by name, which is enough for the signatures. Whoever reads the elements of a
// `Gacha` needs the full type.
struct GachaItemInfo;
struct Mission;

// Draws, missions, activities and travels.
class WebServersActivities : public ReturnCodes {
public:
    using Gacha = std::vector<GachaItemInfo>;

    static void claimActivityReward(const std::string& activityId, int step,
                                    const Done<const std::string&>& done);
    static void getGachaFreeTimeInfo(const Done<int, int, int, int, int, int, int>& done);
    // A `CodeDone` receives a return code where a `Done` receives true or false.
    static void getNormalCard(int times, const CodeDone<const Gacha&, int, int, int>& done);
    static void getRareCard(int times, const CodeDone<const Gacha&, int, int, int>& done);
    static void getVipCard(int times, const CodeDone<const Gacha&, int, int, int>& done);
    static void timeLimitedCharGacha(const ValueMap& values, const Done<const Gacha&, int>& done);
    // An empty map counts as uploaded.
    static void uploadAchievement(const std::map<int, Mission>& achievements, const Done<>& done);
    static void getAchievementReward(int type, const CodeDone<>& done);
    static void uploadStatisticsData(const Done<>& done);
    // After a failure it calls back five seconds later.
    static void uploadDayMission(const Done<>& done);
    static void getDayMissionReward(const std::string& missionId, const CodeDone<>& done);
    static void getDayMissionChest(int index, const Done<>& done);
    static void getSevenDaySignReward(const Done<int>& done);
    static void buyTeamTicket(const Done<>& done);
    static void enterTravel(const Done<int, int, int>& done);
    static void travelOne(const Done<int, int, int, int, int, int, const std::string&>& done);
    static void buyTravelPoints(const Done<int, int, int>& done);
};

}  // namespace Orvanta
