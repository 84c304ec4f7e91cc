// Steps of growth that the server works out: skills, talents, dhamma and fragments.
#include "server/functions/WebServersSkills.h"
#include "features/characters/growth/TalentManager.h"
#include "player/money/Payment.h"
#include "record/types/TalentOnlineData.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {
namespace {

// A step of growth changes the characters' properties, too.
template <class Parser>
auto withProperties(Parser parse) {
    return [parse](const std::string& body) {
        parse(body);
        JsonParser::parseCharPropsAndPower(body);
    };
}

void takeTalents(const std::string& body, ValueMap& extra) {
    TalentOnlineData talent;
    JsonParser::parseTalentOnlineData(body, talent, extra);
    if (talent.index >= 0) TalentManager::getInstance()->applyOnlineData(talent);
}

void activateTalents(const char* function, const Done<const ValueMap&>& done) {
    if (answersOffline(done, true, ValueMap())) return;
    ServerRequest(function, "1", {Failure::notice, deed}, takeTalents, done)
        .readFirst(JsonParser::parseCharPropsAndPower)
        .send();
}

// A refusal, too, tells how the slots really are.
template <class Parser, class Completion>
void raiseDhamma(const char* function, const std::string& body, Parser parse, const Completion& done) {
    ServerRequest(function, body, {Failure::notice, deed}, parse, done)
        .readFirst(withProperties(JsonParser::parseAndApplyDhammaData))
        .send();
}

}  // namespace

void WebServersSkills::buySkillPoint(const Done<>& done) {
    ServerRequest("buySkillPoint", "", {Failure::alertOnly, deed},
                  withProperties(JsonParser::parseBuySkillPointData), done)
        .send();
}

void WebServersSkills::skillAdvance(int charInstanceId, const std::string& skillId, const Done<>& done) {
    ServerRequest("skillAdvance", JsonCreator::getSkillAdvanceJson(charInstanceId, skillId),
                  {Failure::alertOnly, deed}, withProperties(JsonParser::parseAdvanceSkillData), done)
        .send();
}

void WebServersSkills::skillLevUpOnce(int charInstanceId, const std::string& skillId, const Done<>& done) {
    ServerRequest("skillLevUpOnce", JsonCreator::getSkillLevUpJson(charInstanceId, skillId),
                  {Failure::alertOnly, deed}, withProperties(JsonParser::parseLevUpSkillData), done)
        .readLast(JsonParser::parseCharPropsAndPower)
        .sendAgainBy([=] { skillLevUpOnce(charInstanceId, skillId, done); })
        .send();
}

void WebServersSkills::activeTalent(const Done<const ValueMap&>& done) {
    activateTalents("activeTalent", done);
}

void WebServersSkills::autoActiveTalent(const Done<const ValueMap&>& done) {
    activateTalents("oneKeyActiveTalent", done);
}

void WebServersSkills::upgradeDhammaLevel(int kind, const Done<const ValueMap&>& done) {
    if (answersOffline(done, true, ValueMap())) return;
    raiseDhamma("dhammaUpgradeLevel", JsonCreator::getDhammaKindJson(kind), ignoreBody, done);
}

void WebServersSkills::autoUpgradeDhammaLevel(const Done<const ValueMap&>& done) {
    if (answersOffline(done, true, ValueMap())) return;
    // Nobody here knows how many levels there were, and what they cost.
    const auto count = [](const std::string&, auto&) { countCopperSpentByDeed(); };
    raiseDhamma("oenKeyDhammaUpgradeLevel", "", count, done);
}

void WebServersSkills::equipDhammaSlot(int kind, int slot, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("dhammaEquipSlot", JsonCreator::getDhammaKindSlotJson(kind, slot), {Failure::notice, deed},
                  withProperties(JsonParser::parseAndApplyDhammaData), done)
        .send();
}

void WebServersSkills::forgeDhamma(int kind, const Done<>& done) {
    if (answersOffline(done, true)) return;
    raiseDhamma("dhammaForge", JsonCreator::getDhammaKindJson(kind), ignoreBody, done);
}

void WebServersSkills::combineMaterial(const std::string& id, const Done<>& done) {
    if (answersOffline(done, true)) return;
    ServerRequest("dhammaCombineMaterial", JsonCreator::getIdJson(id), {Failure::notice, deed},
                  JsonParser::parseCharPropsAndPower, done)
        .send();
}

void WebServersSkills::makeItemByFragmentId(const std::string& fragmentId, const Done<>& done) {
    ServerRequest("makeItemByFragmentId", JsonCreator::getFragmentIdJson(fragmentId), {Failure::notice, deed},
                  withProperties(JsonParser::parseRewardGet), done)
        .send();
}

void WebServersSkills::upgradeEntStarLevelByFragmentId(const std::string& id, int instanceId,
                                                       const Done<>& done) {
    ServerRequest("upgradeEntStarLevelByFragmentId", JsonCreator::getFragmentInstanceIdJson(id, instanceId),
                  {Failure::silent, deed}, JsonParser::parseCharPropsAndPower, done)
        .send();
}

}  // namespace Orvanta
