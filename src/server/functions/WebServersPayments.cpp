// Purchases for real money. The game server is the judge of each.
#include "server/functions/WebServersPayments.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "config/LocaleManager.h"
#include "core/windows/CommonAlerts.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/types/StoreProductData.h"
#include "server/ServerSession.h"
#include "server/functions/FeatureRequests.h"
#include "server/pending/OpenOrders.h"
#include "server/record/RecordWatch.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ServerRequest.h"

namespace Orvanta {
namespace {

using PayServer = ServerFunction::Server;

// The handler hears of every reply, with its result; what else a reply brings is the player's already.
void ask(const ServerFunction& function, const ValueMap& values,
         const std::function<void(const ServerReply&, const Value& result)>& handle) {
    const auto take = [handle](const ServerReply& reply) {
        Value result;
        JsonParser::parseCustomResult(reply.body, result);
        handle(reply, result);
    };
    ServerRequest(function, JsonCreator::getCustomDictJson(values), {Failure::silent, harmless}, take, take)
        .send();
}

// Why a reply has no answer to this query.
std::string getProblem(const std::string& query, const char* missing, const ServerReply& reply,
                       const Value& result) {
    if (!reply.isOk()) return ReturnCodes::getErrorCodeDesc(reply.code);
    return localized(query + (result.kind() == Value::Kind::map ? missing : ":return type error"));
}

// A query whose result must have this member.
void askYSDK(const ServerFunction& function, const std::string& query, const char* member,
             const ValueMap& values, const Done<const ValueMap&>& done) {
    ask(function, values, [=](const ServerReply& reply, const Value& result) {
        const bool isAnswer = reply.isOk() && result.asMap().contains(member);
        if (done) done(isAnswer, isAnswer ? result.asMap() : ValueMap());
        if (!isAnswer) showNotice(getProblem(query, ":params error", reply, result));
    });
}

// What callers know the payment server's codes as.
int getYSDKErrorType(const std::string& code) {
    static const std::map<std::string, int> types = {{"1446", 2}, {"1447", 3}, {"1448", 4}, {"1449", 5}};
    const auto found = types.find(code);
    return found == types.end() ? 1 : found->second;
}

}  // namespace

// 0: verified, 1: the server has this receipt already, 2: another failure.
void WebServersPayments::uploadIOSIapPayResult(const ValueMap& values, const std::function<void(int)>& done) {
    ask({"iOSpayCheck", PayServer::payment}, values, [done](const ServerReply& reply, const Value&) {
        const int status = reply.isOk() ? 0 : reply.code == RET_SAVE_DATA_ERROR ? 1 : 2;
        if (done) done(status);
        if (status == 2) showNotice(getErrorCodeDesc(reply.code));
    });
}

void WebServersPayments::queryYSDKPayResult(const ValueMap& values, const Done<const ValueMap&>& done) {
    const auto take = [done](const ServerReply& reply, const Value& result) {
        ValueMap answer = reply.isOk() ? result.asMap() : ValueMap();
        const bool hasOrder = answer.contains("orderId");
        const int errorType = hasOrder ? 0 : getYSDKErrorType(reply.code);
        answer["error_type"] = errorType;
        if (done) done(hasOrder, answer);
        if (!hasOrder && reply.code != "1449")
            showNotice(getProblem("queryYSDKPayResult", ":params error orderId", reply, result));
    };
    ask({"quenmark_tencent_pay", PayServer::payment}, values, take);
}

void WebServersPayments::queryYSDKPayPreCheck(const ValueMap& values, const Done<const ValueMap&>& done) {
    askYSDK("quenmark_tencent_pre_pay", "queryYSDKPayPreCheck", "pay_status", values, done);
}

void WebServersPayments::queryYSDKPayCheckMoney(const ValueMap& values, const Done<const ValueMap&>& done) {
    askYSDK({"checkMidashiMoney", PayServer::payment}, "queryYSDKPayCheckMoney", "balance", values, done);
}

void WebServersPayments::getShopSellInfo(const std::string& channelId,
                                         const Done<const std::vector<StoreProductData>&>& done) {
    ServerRequest({"getSaleInfo", PayServer::payment}, JsonCreator::getJsonOfShopChannelId(channelId),
                  {unlessUnattended(Failure::retryAtOnce), harmless}, JsonParser::getShopSellDataVec, done)
        .send();
}

void WebServersPayments::pay(const PayParams& order, const PaySuccess& onPaid, const PayFailure& onFailed) {
    ThirdPlugin::getInstance()->pay(order, onPaid, onFailed);
}

void WebServersPayments::checkPay(const PayCheckInfo& order) {
    OpenOrders::getInstance()->check(order);
}

void WebServersPayments::checkPayIsOk(const std::string& orderId, const Done<>& done) {
    askForOrder(orderId, [done](const std::string& code) { done(checkRetCodeIsOk(code)); });
}

void WebServersPayments::askForOrder(const std::string& orderId, const CodeDone<>& done) {
    const ServerSession& servers = serverSession();
    // After a logout its gold would count for the next player's missions.
    const auto isHere = [visit = ServerSession::getVisit()] { return visit == ServerSession::getVisit(); };
    // It tells what gold there is, and so does the answer to a purchase: the later one may come first.
    const auto take = [orderId, isHere](const std::string& body) {
        if (!isHere()) return;
        JsonParser::parsePaySuccessResult(body, orderId);
        if (!body.empty()) RecordWatch::getInstance()->noteOld();
    };
    ServerRequest(
        "checkPay",
        JsonCreator::getCheckPayJson(servers.getAccountName(), servers.getCurrentServerId(), orderId),
        {Failure::silent, harmless}, [](const std::string&) { RecordWatch::getInstance()->noteOld(); },
        CodeDone<>([done, isHere](const std::string& code) { done(isHere() ? code : RET_NO_RESPONSE); }))
        .readFirst(take)
        .unseen()
        .send();
}

void WebServersPayments::payVerify(int payType, const std::string& receipt, const CodeDone<int>& done) {
    ServerRequest("payVerify", JsonCreator::getPayVerifyJson(payType, receipt),
                  {Failure::readAnyway, harmless}, JsonParser::getPayVerifyData, done)
        .send();
}

}  // namespace Orvanta
