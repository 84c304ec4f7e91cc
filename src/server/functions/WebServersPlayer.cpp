// The player's name, tutorial and mails.
#include "server/functions/WebServersPlayer.h"

#include <algorithm>

#include "core/base/FindRecord.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "record/types/MailData.h"
#include "server/ServerSession.h"
#include "server/functions/FeatureRequests.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/ChangeRules.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/ofThisLogin.h"

namespace Orvanta {
namespace {

// The record can't tell: a mail may bring nothing but energy, which also comes by itself.
Silence shownByMails(const std::vector<std::string>& claimed) {
    return shownBy("getMailData", "", [claimed](const std::string& answer) {
        const auto mails = Reply(answer).get<ServerSession::MailMap>("mailDataMap");
        return std::ranges::none_of(claimed, [&mails](const std::string& id) {
            const MailData* mail = findRecord(mails, id);
            return mail && !mail->hasGetReward;
        });
    });
}

}  // namespace

void WebServersPlayer::setRecordName(const std::string& name, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("setRecordName", JsonCreator::getSetRecordNameJson(name), {Failure::resend, harmless},
                  ignoreBody, done)
        .send();
}

void WebServersPlayer::uploadGuideStatusMap(const Done<>& done) {
    checkCompleteGuideStatus();
    if (answersOffline(done, true)) return;
    const std::string body = JsonCreator::getGuideStatusMapJson(GameRecord::getInstance()->m_guideStatusMap);
    // It waits until the server has it: the next login may be another player's.
    saveCacheGuideStatusMap();
    const auto settle = ofThisLogin(
        [body](const std::string&) { WaitingChanges::getInstance()->remove(OPTYPE_GUIDE_MAP, body); });
    const std::string told = ChangeRules::of(OPTYPE_GUIDE_MAP).complete(body);
    ServerRequest("uploadGuideStatus", told, {Failure::silent, harmless}, settle, done).send();
}

void WebServersPlayer::getOneMailReward(const std::string& mailId, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("getOneMailReward", JsonCreator::getIdJson(mailId),
                  {Failure::alertOnly, shownByMails({mailId})}, ignoreBody, done)
        .send();
}

void WebServersPlayer::getAllMailReward(const Done<bool>& done) {
    if (answersOffline(done, true, true)) return;
    const auto hear = [](const std::string&, bool& isHeard) { isHeard = true; };
    std::vector<std::string> unclaimed;
    for (const auto& [id, mail] : GameRecord::getInstance()->m_mailDataMap)
        if (!mail.hasGetReward) unclaimed.push_back(id);
    ServerRequest("getAllMailReward", "", {unlessUnattended(Failure::alertOnly), shownByMails(unclaimed)},
                  hear, done)
        .tellArrivalBy([done] { tell(done, true, false); })
        .send();
}

void WebServersPlayer::updateMailDataMap(const Done<>& done) {
    const ServerSession::MailMap& mails = GameRecord::getInstance()->m_mailDataMap;
    if (mails.empty() || isOfflineVer()) return tell(done, true);
    ServerRequest("updateMailDataMap", JsonCreator::getMailDataMapJson(mails),
                  {Failure::alertOnly, finalValue}, ignoreBody, done)
        .sendAgainBy([done] { updateMailDataMap(done); })
        .send();
}

}  // namespace Orvanta
