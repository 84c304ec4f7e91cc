// Characters and their formation.
#include "server/functions/WebServersGrowth.h"
#include "core/files/ResourceFiles.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/RecordHelper.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "server/ServerSession.h"
#include "server/functions/FeatureRequests.h"
#include "server/pending/WaitingFormation.h"
#include "server/pending/ofThisLogin.h"
#include "server/record/RecordWatch.h"

namespace Orvanta {
namespace {

// The answer tells what it adds to the team.
ServerRequest sendingFormation(StageType stage, Failure failure, const Done<>& done) {
    WaitingFormation& waiting = *WaitingFormation::getInstance();
    waiting.keep();
    const KeptFormation sent = waiting.getLast();
    const auto take = ofThisLogin([&waiting, sent](const std::string& body) {
        waiting.noteTaken(sent);
        JsonParser::parseCharPropsAndPower(body);
    });
    const auto takeFailure = ofThisLogin([&waiting, sent](const ServerReply& reply) {
        reply.isSilence() || reply.isTrouble() ? waiting.noteLate(sent) : waiting.noteRefused(sent);
    });
    return ServerRequest("updateCharPolicyMapDataV3", JsonCreator::getPolicyMapDataJsonV3(stage),
                         {failure, harmless}, take, done)
        .tellFailureBy([=](const ServerReply& reply) {
            takeFailure(reply);
            if (failure == Failure::silent) tell(done, false);
        });
}

// The server may know a new character or piece by another id. The record tells it, and the formation goes
// then, or with the next login.
bool waitsForRecord() {
    if (!GuessedIds::getInstance()->areNamedIn(JsonCreator::getPolicyMapDataJsonV3(StageType::Normal)))
        return false;
    WaitingFormation& waiting = *WaitingFormation::getInstance();
    waiting.keep();
    waiting.noteLate(waiting.getLast());
    RecordWatch::getInstance()->ask([](const RecordWatch::Answer& answer) {
        if (!answer.record.empty()) WebServersGrowth::sendLateFormation();
    });
    return true;
}

}  // namespace

void WebServersGrowth::reborn(int charInstanceId, const std::string& stageId, int count,
                              const CodeDone<bool, int>& done) {
    ServerRequest("reborn", JsonCreator::getJsonOfReborn(charInstanceId, stageId, count),
                  {Failure::alertOnly, deed}, JsonParser::getRebornData, done)
        .send();
}

void WebServersGrowth::getFreeRebornTimes(const CodeDone<int, int>& done) {
    if (isOfflineVer()) return done("", 0, GameRecord::getInstance()->getFreeRebornTimes());
    ServerRequest("getFreeRebornTimes", "", {Failure::resend, harmless}, JsonParser::getFreeRebornTimes, done)
        .send();
}

void WebServersGrowth::updateCharLevAndExp(int charInstanceId, int level, float exp, const Done<>& done) {
    ServerRequest("updateCharLevAndExp", JsonCreator::getCharLevAndExpJson(charInstanceId, level, exp),
                  {Failure::alertOnly, harmless}, ignoreBody, done)
        .send();
}

// The price is taken also when the server refuses the character.
void WebServersGrowth::uploadRole(int charInstanceId, const std::string& infoId, const Done<>& done) {
    if (isOfflineVer()) {
        if (done) done(true);
        return;
    }
    ServerRequest("uploadFirstRole", JsonCreator::getUploadFirstRoleJson(charInstanceId, infoId),
                  {Failure::alertOnly, deed}, ignoreBody, done)
        .readFirst(JsonParser::parseUnlockRoleResult)
        .sendAgainBy([=] { uploadRole(charInstanceId, infoId, done); })
        .send();
}

void WebServersGrowth::unlockPolicy(const std::string& chartId, const Done<>& done) {
    RecordHelper::getInstance()->createPolicyData(chartId);
    if (isOfflineVer()) return done(true);
    ServerRequest("unlockPolicy", JsonCreator::getUnlockPolicyJson(), {Failure::alertOnly, harmless},
                  ignoreBody, done)
        .sendAgainBy([=] { unlockPolicy(chartId, done); })
        .send();
}

void WebServersGrowth::updateCharPolicyMapData(const Done<>& done) {
    const CharacterData* leader = GameRecord::getInstance()->getCurRoleData(StageType::Normal, 0);
    if (!leader) return done(false);
    ServerRequest("updateCharPolicyMapData", JsonCreator::getPolicyMapDataJson(*leader),
                  {Failure::alertOnly, harmless}, ignoreBody, done)
        .sendAgainBy([done] { updateCharPolicyMapData(done); })
        .send();
}

// Sent again, it takes the older form.
void WebServersGrowth::updateCharPolicyMapDataV3(StageType stage, const Done<>& done) {
    if (waitsForRecord()) return tell(done, true);
    sendingFormation(stage, Failure::alertToldAtOnce, done)
        .sendAgainBy([done] { updateCharPolicyMapData(done); })
        .send();
}

// The answer to a formation, also to the present one, tells them.
void WebServersGrowth::refreshProperties(const Done<>& done) {
    if (waitsForRecord()) return tell(done, false);
    sendingFormation(StageType::Normal, Failure::silent, done).unseen().send();
}

void WebServersGrowth::keepMainTeam() {
    if (!isOfflineVer() && WaitingFormation::present() != WaitingFormation::getInstance()->getLast())
        refreshProperties(nullptr);
}

void WebServersGrowth::sendLateFormation() {
    // During a login the formation may be another player's.
    if (!ServerSession::isAway() && WaitingFormation::getInstance()->takeTurn()) refreshProperties(nullptr);
}

}  // namespace Orvanta
