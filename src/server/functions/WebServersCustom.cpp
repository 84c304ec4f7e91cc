// Server functions called by their name, and what the server sends along with their replies.
#include <rapidjson/document.h>

#include <map>

#include "config/LocaleManager.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/json/JsonCreator.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/Reply.h"
#include "server/functions/WebServersCustom.h"
#include "server/pending/BattleRules.h"
#include "server/record/deed.h"
#include "server/transport/NetworkAlerts.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/ServerRequest.h"
#include "server/transport/SingleRequest.h"

namespace Orvanta {
namespace {

struct Hook {
    int id;
    WebServersCustom::CustomHook call;
};
using HookMap = std::map<std::string, std::vector<Hook>>;

int s_nextHookId = 0;

// Functions called by their name change the player, but for these.
const std::map<std::string, Harmless> kHarmless{{"getCoinRaidTimes", upToDate},
                                                {"getExpRaidTimes", upToDate},
                                                {"getHistoryStageEnterTimes", upToDate},
                                                {"getDuelResetTimes", upToDate},
                                                {"towerGetResetTimes", upToDate},
                                                {"refreshDayMission", harmless},
                                                {"refreshBuyCopperData", harmless},
                                                {"soulOpen", upToDate},
                                                {"soulAttach", finalValue},
                                                {"oreInfo", upToDate},
                                                {"oreStealLog", upToDate},
                                                {"oreGuard", finalValue},
                                                {"userTitleSet", harmless},
                                                {"transferGuild", finalValue},
                                                {"on_headIcon_idx", harmless}};

Silence silenceOf(const std::string& function) {
    if (BattleRules::all().contains(function)) return BattleReport();
    const auto found = kHarmless.find(function);
    return found == kHarmless.end() ? Silence(deed) : found->second;
}

// Filled also while the program's objects are built, in any order.
HookMap& hookMap() {
    static HookMap hooks;
    return hooks;
}

void showRefusal(const std::string& text) {
    showNetworkAlert("", text, nullptr, false);
}

// A hook that fails doesn't keep the others from their entries.
void callHooks(const std::string& name, const Value& value, const std::string& messageId) {
    const auto found = hookMap().find(name);
    if (found == hookMap().end()) return;
    for (const Hook& hook : std::vector<Hook>(found->second)) {
        try {
            hook.call(name, value, messageId);
        } catch (...) {
            showRefusal("custom hook exception:" + name);
        }
    }
}

const Value& member(const ValueMap& values, const char* name) {
    static const Value none;
    const auto found = values.find(name);
    return found == values.end() ? none : found->second;
}

void takeCustomReply(const ServerReply& reply, const std::string& messageId, const Done<const Value&>& done) {
    ValueMap values;
    JsonParser::parseCustomDict(reply.body, values);
    JsonParser::parseCharPropsAndPower(reply.body);
    if (reply.isOk()) {
        for (const auto& [name, value] : member(values, "custom").asMap()) callHooks(name, value, messageId);
    } else {
        const Value& error = member(values, "error");
        showRefusal(error.isNone() ? ReturnCodes::getErrorCodeDesc(reply.code) : localized(error.asString()));
    }
    if (done) done(reply.isOk(), member(values, "result"));
}

void refuseSecondMessage(const Done<const Value&>& done) {
    Director::instance().scheduler().runOnMainThread([done] {
        showRefusal(localized("web requesting"));
        if (done) done(false, Value());
    });
}

// New characters come with equipment that doesn't know its wearer yet.
void takeNewRole(const ServerReply& reply) {
    JsonParser::parseNewRoleData(reply.body, "role");
}

}  // namespace

void WebServersCustom::sendCustomMsg(const std::string& messageId, const Value& value,
                                     const Done<const Value&>& done) {
    const auto turn = SingleRequest::begin("on_custom");
    if (!turn) return refuseSecondMessage(done);
    const auto take = [=](const ServerReply& reply) {
        turn->noteAnswer();
        takeCustomReply(reply, messageId, done);
    };
    ServerRequest("on_custom", JsonCreator::getCustomMsgJson(messageId.c_str(), value),
                  {Failure::silent, silenceOf(messageId)}, take, take)
        .send();
}

void WebServersCustom::sendCustomMsg(const std::string& functionName, const ValueMap& values,
                                     const Done<const Value&>& done, bool usesPaymentServer) {
    const bool isNewRole = functionName == "role/fragment";
    const auto take = [=](const ServerReply& reply) {
        if (isNewRole) takeNewRole(reply);
        Value result;
        JsonParser::parseCustomResult(reply.body, result);
        JsonParser::parseCharPropsAndPower(reply.body);
        if (isNewRole && reply.isOk()) {
            localFixedRecord();
            GlobalObservableCenter::getInstance()->notifyRecordReloaded();
        }
        if (done) done(reply.isOk(), result);
        // Whoever has asked takes the price, too, though it may be gone from these already.
        JsonParser::parseTotals(reply.body);
    };
    const auto server = usesPaymentServer ? ServerFunction::Server::payment : ServerFunction::Server::game;
    ServerRequest({functionName, server}, JsonCreator::getCustomDictJson(values),
                  {Failure::notice, silenceOf(functionName)}, take, take)
        .send();
}

void WebServersCustom::reqManualEx(const std::string& functionName, const ValueMap& values,
                                   const Done<const JsonDocument&, const std::string&>& done, bool isRetrying,
                                   const std::optional<Silence>& silence) {
    const auto take = [done](const ServerReply& reply) {
        JsonDocument document;
        parseJson(reply.body, document);
        done(reply.isOk(), document, reply.code);
    };
    ServerRequest(
        functionName, JsonCreator::getCustomDictJson(values),
        {isRetrying ? Failure::retryAlways : Failure::notice, silence ? *silence : silenceOf(functionName)},
        take, take)
        .readFirst(JsonParser::parseCharPropsAndPower)
        .on(RET_ORE_STEAL_GUARDING, take)
        .on(RET_ORE_STEAL_BE_CLAIMED, take)
        .send();
}

void WebServersCustom::reqManual(const std::string& functionName, const ValueMap& values,
                                 const Done<const JsonValue&, const std::string&>& done, bool isRetrying,
                                 const std::optional<Silence>& silence) {
    reqManualEx(functionName, values, done, isRetrying, silence);
}

int WebServersCustom::addCustomHook(const std::string& name, const CustomHook& hook) {
    hookMap()[name].push_back({s_nextHookId, hook});
    return s_nextHookId++;
}

void WebServersCustom::removeCustomHook(const std::string& name, int id) {
    std::vector<Hook>& hooks = hookMap()[name];
    std::erase_if(hooks, [id](const Hook& hook) { return hook.id == id; });
}

}  // namespace Orvanta
