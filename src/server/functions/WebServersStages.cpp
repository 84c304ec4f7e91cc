// Stages: how often they may be entered, entering, sweeping and winning them.
#include "server/functions/WebServersStages.h"
#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/policy/PolicyMgr.h"
#include "player/rules/AppointConfigId.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/functions/FeatureRequests.h"
#include "server/functions/StageWin.h"
#include "server/pending/WaitingFormation.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

constexpr int kOfflineEnterTimes = 5;

template <class Parser>
ServerRequest enterTimesRequest(const char* functionName, const std::string& stageType,
                                const std::string& stageName, const Silence& silence, Parser parse,
                                const Done<int, int, int>& done) {
    return ServerRequest(functionName, JsonCreator::getEnterStageTimesInfoJson(stageType, stageName),
                         {Failure::alertOnly, silence}, parse, done);
}

// Each one by itself: a reward may be drawn by lot.
void grantSweepRewards(const std::map<std::string, int>& rewards) {
    for (const auto& [reward, count] : rewards)
        for (int i = 0; i < count; ++i) GameRecord::getInstance()->getARewards(reward, 1);
}

// How the player will stand once the win is accepted. The caller sees it in the record, which then has the
// present state again: the server may yet refuse the win.
void foretell(const std::string& body, const Done<>& done) {
    GameRecord& record = *GameRecord::getInstance();
    PolicyMgr& policy = *PolicyMgr::getInstance();
    std::map<int, CharPropsData> present;
    for (const auto& [id, character] : record.m_characterDataMap)
        present[id] = {character.m_totalAtk, character.m_totalDef, character.m_totalHp,
                       character.m_totalSkill, character.m_power};
    const auto bonuses = policy.m_policyProps;
    const int energy = record.m_saveEnergy;

    JsonParser::parseCharPropsAndPower(body);
    done(true);

    for (const auto& [id, props] : present)
        if (CharacterData* character = findRecord(record.m_characterDataMap, id))
            character->setPropsData(props);
    policy.m_policyProps = bonuses;
    record.m_saveEnergy = energy;
}

}  // namespace

void WebServersStages::getCurStageEnterTimes(const std::string& stageType, const std::string& stageName,
                                             const Done<int, int, int>& done) {
    if (isOfflineVer()) return done(true, 0, kOfflineEnterTimes, 0);
    enterTimesRequest("getCurStageEnterTimes", stageType, stageName, upToDate,
                      JsonParser::parseEnterTimesData, done)
        .send();
}

void WebServersStages::resetCurStageEnterTimes(const std::string& stageType, const std::string& stageName,
                                               const Done<int, int, int>& done) {
    if (isOfflineVer()) return done(true, 0, kOfflineEnterTimes, 0);
    GameRecord& record = *GameRecord::getInstance();
    const auto take = [&record, stageType](const std::string& body, int& used, int& most, int& free) {
        stageType == "coin"
            ? Reply(body).readCount("curCoinStageResetTimes", record.m_SC_CurCoinStageResetTimes)
            : Reply(body).readCount("curJYStageResetTimes", record.m_SC_CurJYStageResetTimes);
        JsonParser::parseEnterTimesData(body, used, most, free);
    };
    enterTimesRequest("resetCurStageEnterTimes", stageType, stageName, deed, take, done)
        .alertOn(RET_DATA_ERROR, "Data is abnormal!")
        .send();
}

void WebServersStages::enterStage(const std::string& stageName, const std::string& stageType,
                                  const Done<>& done, bool isTeamFight) {
    const std::string body = JsonCreator::getEnterStageJson(stageName, stageType, isTeamFight);
    const auto take = [body](const std::string& answer) {
        WaitingFormation::getInstance()->noteEntry(body);
        JsonParser::parseStageEnterRet(answer);
    };
    ServerRequest("stage/enter", body, {unlessUnattended(Failure::alert), entry}, take, done).send();
}

void WebServersStages::sweepStage(const std::string& stageName, int sweepTimes, int energy,
                                  const std::map<std::string, int>& rewards, int copper, const Done<>& done) {
    if (isOfflineVer()) {
        GameRecord::getInstance()->addSweep(-sweepTimes);
        GameRecord::getInstance()->addEnergy(-energy);
        grantSweepRewards(rewards);
        return done(true);
    }
    const auto take = [=](const std::string& body) {
        grantSweepRewards(rewards);
        GameRecord::getInstance()->addCopperCoin(copper);
        GameRecord::getInstance()->addSweep(-sweepTimes);
        JsonParser::parseStageEnterRet(body);
        ActivityRecord::getInstance()->finishActivity(ActivityType::ItemUsed,
                                                      AppointConfigId::getSweepItemId(), sweepTimes);
    };
    ServerRequest("sweepStage",
                  JsonCreator::getSweepStageJson(stageName, sweepTimes, energy, rewards, copper),
                  {Failure::silent, deed}, take, done)
        .send();
}

void WebServersStages::stageSuccess(int energy, const Done<>& done) {
    if (isOfflineVer()) {
        reportWinToActivities();
        return done(true);
    }
    ServerRequest("stageSuccess", JsonCreator::getStageSuccessJson(energy), {Failure::alertOnly, deed},
                  takeStageSuccess, done)
        .send();
}

void WebServersStages::claimSectionStarRewards(int sectionIdx, int boxIdx,
                                               const Done<const std::string&>& done) {
    const auto take = [done](const ServerReply& reply) {
        JsonParser::parseRewardGet(reply.body);
        done(true, "");
    };
    const auto refuse = [done](const ServerReply& reply) {
        const std::string words = reply.getWords();
        done(false, words.empty() ? getErrorCodeDesc(reply.code) : words);
    };
    ServerRequest("claimSectionStarReward", JsonCreator::getClaimSectionStarRewardJson(sectionIdx, boxIdx),
                  {Failure::silent, deed}, take, refuse)
        .tellArrivalBy([done] { done(true, ""); })
        .send();
}

void WebServersStages::getPreSuccessCharPropsData(int value, const Done<>& done) {
    ServerRequest(
        "stage/successPre", JsonCreator::getStagePreWinReportJson(), {Failure::alertToldOnTap, harmless},
        [done](const ServerReply& reply) { foretell(reply.body, done); },
        [done](const ServerReply&) { done(false); })
        .sendAgainBy([=] { getPreSuccessCharPropsData(value, done); })
        .send();
}

}  // namespace Orvanta
