// Draws, missions, activities and travels.
#include "server/functions/WebServersActivities.h"
#include "config/LocaleManager.h"
#include "config/tables/ShopTables.h"
#include "core/base/CallLater.h"
#include "core/base/ClampedNumbers.h"
#include "core/files/ResourceFiles.h"
#include "core/windows/CommonAlerts.h"
#include "features/activities/missions/MissionManager.h"
#include "features/activities/missions/StatisticsManager.h"
#include "player/items/RewardNotices.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/functions/FeatureRequests.h"
#include "server/pending/WaitingUploads.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

// The gacha's scene waits for the cards: it hears of a failure at once.
template <class Parser>
void drawCards(const char* functionName, const std::string& logName, const std::string& body, int times,
               Failure failure, Parser parse, const char* drawsKey, int GameRecord::*draws,
               const CodeDone<const WebServersActivities::Gacha&, int, int, int>& done) {
    // The values are references to what `done` will receive: the parser fills them in place.
    const auto take = [=](const std::string& reply, auto&... values) {
        parse(reply, values...);
        int& made = GameRecord::getInstance()->*draws;
        // A reply that states the number of draws itself adds nothing here. Otherwise the draws
        // are added to the record: 40 made before and 10 now give 50.
        if (!Reply(reply).hasNumber(drawsKey)) made = clampedSum(made, times);
    };
    // The raw reply is logged before it is parsed. `countBy` feeds the statistics, a count kept
    // apart from the one in the record.
    ServerRequest(functionName, body, {failure, deed}, take, done)
        .readFirst([=](const std::string& reply) { log("###" + logName + "###" + reply); })
        .alertOn(ReturnCodes::RET_DATA_ERROR, kRefusedPurchase)
        .countBy([times] { StatisticsManager::getInstance()->addGachaTimes(times); })
        .send();
}

}  // namespace

void WebServersActivities::claimActivityReward(const std::string& activityId, int step,
                                               const Done<const std::string&>& done) {
    // `done` is called directly here and in the handlers below, so a caller must pass one.
    if (isOfflineVer()) return done(true, "");
    const auto take = [done](const ServerReply& reply) {
        JsonParser::parseActivityResult(reply.body);
        done(true, "");
    };
    // The player sees the localized reason, while the caller gets the text as it was before
    // localizing. The request itself is silent because this handler shows the notice.
    const auto refuse = [done](const ServerReply& reply) {
        const std::string reason = getErrorCodeDesc(reply.code);
        showNotice(localized(reason));
        done(false, reason);
    };
    // If only the arrival of the claim becomes known, the caller hears of success although there
    // is no reply to parse.
    ServerRequest("claimActivityReward", JsonCreator::getclaimActivityReward(activityId, step),
                  {Failure::silent, deed}, take, refuse)
        .tellArrivalBy([done] { done(true, ""); })
        .send();
}

void WebServersActivities::getGachaFreeTimeInfo(const Done<int, int, int, int, int, int, int>& done) {
    constexpr int kOfflineMustGetTimes = 10;
    // Offline the first five values are 0 and the last two are both 10.
    if (isOfflineVer()) return done(true, 0, 0, 0, 0, 0, kOfflineMustGetTimes, kOfflineMustGetTimes);
    ServerRequest("getGachaFreeTimeInfo", "", {Failure::alertOnly, upToDate}, JsonParser::getGachaTimeInfo,
                  done)
        .send();
}

// The second name is just for the log; the first is the function that the server is asked for.
void WebServersActivities::getNormalCard(int times, const CodeDone<const Gacha&, int, int, int>& done) {
    drawCards("gachaNormal", "getNormalCard", JsonCreator::getNormalCardJson(times), times,
              Failure::alertToldAtOnce, JsonParser::getNormalCardData, "statistics_normalGatyaTimes",
              &GameRecord::statistics_normalGatyaTimes, done);
}

void WebServersActivities::getRareCard(int times, const CodeDone<const Gacha&, int, int, int>& done) {
    // Of the three draws that share `drawCards`, this is the one that shows no alert while the
    // game plays by itself.
    drawCards("gachaSpecial", "getRareCard", JsonCreator::getRareCardJson(times), times,
              unlessUnattended(Failure::alertToldAtOnce), JsonParser::getCardData,
              "statistics_rareGatyaTimes", &GameRecord::statistics_rareGatyaTimes, done);
}

void WebServersActivities::getVipCard(int times, const CodeDone<const Gacha&, int, int, int>& done) {
    // Uses the body, the parser and the counter of the rare draws, so these draws raise the rare
    // count too. A change to any of the three affects both methods.
    drawCards("gachaVip", "gachaVip", JsonCreator::getRareCardJson(times), times, Failure::alertToldAtOnce,
              JsonParser::getCardData, "statistics_rareGatyaTimes", &GameRecord::statistics_rareGatyaTimes,
              done);
}

void WebServersActivities::timeLimitedCharGacha(const ValueMap& values, const Done<const Gacha&, int>& done) {
    const auto take = [](const std::string& body, Gacha& drawn, int& nextFreeTime) {
        // The start value is -1, but the parser begins from 0. So a reply that names no time
        // leaves 0, while a request whose reply is never parsed keeps -1.
        nextFreeTime = 0;
        JsonParser::getTimeLimitedCharCardData(body, drawn, nextFreeTime);
    };
    ServerRequest("timeLimitGacha", JsonCreator::getCustomDictJson(values), {Failure::alertFirst, deed}, take,
                  done, {Gacha(), -1})
        .alertOn(RET_DATA_ERROR, kRefusedPurchase)
        .send();
}

void WebServersActivities::uploadAchievement(const std::map<int, Mission>& achievements, const Done<>& done) {
    // With nothing to upload the caller hears of success at once and no request is made.
    if (achievements.empty()) return done(true);
    ServerRequest("uploadAch", JsonCreator::getAchMapJson(achievements),
                  {unlessUnattended(Failure::alertOnly), harmless}, ignoreBody, done)
        .send();
}

void WebServersActivities::getAchievementReward(int type, const CodeDone<>& done) {
    if (isOfflineVer()) {
        // Offline the rewards are given here, one of each. If no mission of this type is
        // unclaimed, nothing is given and the code is still `RET_OK`.
        if (const Mission* achievement = MissionManager::getInstance()->getUnclaimedMissionByType(type))
            for (const std::string& reward : achievement->rewards)
                GameRecord::getInstance()->getARewards(reward, 1);
        return done(RET_OK);
    }
    // The rewards are copied into the lambda before the request goes out, since the manager may
    // have another mission of this type by the time of the reply. With none unclaimed the list is
    // empty, and the request is sent all the same.
    const Mission* achievement = MissionManager::getInstance()->getUnclaimedMissionByType(type);
    const auto take = [rewards = achievement ? achievement->rewards
                                             : std::vector<std::string>()](const std::string& body) {
        JsonParser::parseRewardGet(body);
        awaitUnnamed(rewards);
    };
    ServerRequest("getAchReward", JsonCreator::getAchIdJson(type),
                  {unlessUnattended(Failure::retryAlways), deed}, take, done)
        .send();
}

void WebServersActivities::uploadStatisticsData(const Done<>& done) {
    // The counters wait in `WaitingUploads`, which sends them; of its reply the caller learns only
    // whether it went well.
    WaitingUploads::getInstance()->send(WaitingUploads::Part::counters,
                                        [done](const ServerReply& reply) { done(reply.isOk()); });
}

// Late, so that a caller who tries again at once doesn't flood the server.
void WebServersActivities::uploadDayMission(const Done<>& done) {
    constexpr float kDelay = 5;
    WaitingUploads::getInstance()->send(WaitingUploads::Part::dayMissions, [done](const ServerReply& reply) {
        if (!done) return;
        // Success is told at once; only a failure waits for the delay. Without a completion there
        // is nobody to tell, so no timer is started.
        reply.isOk() ? done(true) : callLater(kDelay, [done] { done(false); });
    });
}

void WebServersActivities::getDayMissionReward(const std::string& missionId, const CodeDone<>& done) {
    // Shares its parser with the chest below, so both rewards must come in the same form. Here the
    // caller gets the return code, there only success or failure.
    ServerRequest("getAchRewardForDM", JsonCreator::getDaymissionIdJson(missionId), {Failure::silent, deed},
                  JsonParser::parseRewardGet, done)
        .send();
}

void WebServersActivities::getDayMissionChest(int index, const Done<>& done) {
    ServerRequest("claimChestForDM", JsonCreator::getDayMissionChestIndexJson(index), {Failure::silent, deed},
                  JsonParser::parseRewardGet, done)
        .send();
}

void WebServersActivities::getSevenDaySignReward(const Done<int>& done) {
    // There is nothing to choose, so the body is empty; the single int for the caller comes from
    // the parser.
    ServerRequest("get7DaySignReward", "", {Failure::alertToldOnTap, deed},
                  JsonParser::parseSevenDaySignResultData, done)
        .send();
}

void WebServersActivities::buyTeamTicket(const Done<>& done) {
    ServerRequest("stage/buyTeamTicket", "", {Failure::alertToldOnTap, deed},
                  JsonParser::parseBuyTeamTicketData, done)
        .send();
}

void WebServersActivities::enterTravel(const Done<int, int, int>& done) {
    // The completion's values start as -1, 0 and 0, and the parser overwrites them.
    ServerRequest("enterTravel", "", {Failure::alertToldOnTap, upToDate}, JsonParser::parseEnterTravelData,
                  done, {-1, 0, 0})
        .send();
}

void WebServersActivities::travelOne(const Done<int, int, int, int, int, int, const std::string&>& done) {
    // The start values must keep the order of the completion's parameters: six ints, then the
    // text.
    ServerRequest("startTravel", "", {Failure::alertToldOnTap, deed}, JsonParser::parseTravelOneData, done,
                  {0, 0, 1, 1, -1, 0, ""})
        .send();
}

void WebServersActivities::buyTravelPoints(const Done<int, int, int>& done) {
    // Has the same parser and start values as `enterTravel`, so a window can treat both answers
    // alike. They differ in kind: this one is a deed, entering is not.
    ServerRequest("buyTravelPoints", "", {Failure::alertToldOnTap, deed}, JsonParser::parseEnterTravelData,
                  done, {-1, 0, 0})
        .send();
}

}  // namespace Orvanta
