#include "journeys/support/Agreement.h"

#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "engine/base/Clock.h"
#include "features/characters/growth/TalentManager.h"
#include "features/items/ExtraItemMgr.h"
#include "journeys/support/Journey.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonWriter.h"
#include "record/types/AidEntData.h"
#include "record/types/MailData.h"
#include "record/types/PetData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StudyRoomData.h"
#include "server/WebServers.h"
#include "server/record/RecordWatch.h"
#include "server/record/deed.h"

namespace Orvanta {
namespace {

constexpr int kLongestWay = 100;
// Skill points come back soonest.
constexpr double kSecondsPerPoint = 30;

using Lines = std::map<std::string, std::string>;

void flatten(const std::string& name, const JsonValue& value, Lines& lines) {
    if (value.IsObject()) {
        for (const auto& member : value.GetObject())
            flatten(name + (name.empty() ? "" : ".") + member.name.GetString(), member.value, lines);
        return;
    }
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    value.Accept(writer);
    lines[name] = text.GetString();
}

template <class Entities, class Member>
auto pick(const Entities& entities, Member member) {
    std::map<int, std::decay_t<decltype(std::invoke(member, entities.begin()->second))>> values;
    for (const auto& [id, entity] : entities) values[id] = std::invoke(member, entity);
    return values;
}

// What the game believes that its player has, as "characters.1.level" and "60".
Lines readOwnRecord() {
    const GameRecord& own = record();
    JsonDocument document(rapidjson::kObjectType);
    const auto tell = [&document](const char* name, const auto& value) {
        addMember(name, value, document, document.GetAllocator());
    };
    tell("gold", own.m_saveGold);
    tell("copper", own.m_saveCopper);
    tell("teamLevel", own.m_teamLevel);
    tell("teamExp", own.m_teamExp);
    tell("vipLevel", own.getVipLev());
    tell("vipExp", own.getVipExp());
    tell("arenaCoins", own.getPvpCoin());
    tell("duelCoins", own.getPveDuelCoin());
    tell("items", own.firstAttr_ownItemMap);
    std::map<std::string, int> materials = own.firstAttr_ownMaterialMap;
    std::erase_if(materials, [](const auto& heap) { return heap.second == 0; });
    tell("materials", materials);
    tell("fragments", own.firstAttr_ownFragmentMap);
    tell("boxes", own.m_ownTreasureBoxMap);
    tell("gems", own.m_petGemMap);
    std::map<std::string, int> extras = ExtraItemMgr::getInstance()->getCounts();
    std::erase_if(extras, [](const auto& extra) { return extra.second == 0; });
    tell("extras", extras);
    tell("petFood", own.getOwnPetExp());

    tell("characters", own.m_characterDataMap);
    tell("aids", own.m_aidEntDataMap);
    tell("pieces", own.m_policyEntDataMap);
    tell("charts", own.m_policyDataMap);
    tell("equipment", pick(own.m_equipDataMap, &EquipData::m_infoId));
    tell("strengthened", pick(own.m_equipDataMap, &EquipData::m_strengtheningLv));
    tell("refined", pick(own.m_equipDataMap, &EquipData::m_refiningExp));
    tell("power", teamPower());
    tell("forged", own.statistics_forgeSuccessTimes);
    tell("reinforced", own.statistics_reinforceTimes);
    tell("pets", own.m_petDataVec);
    tell("artifacts", own.m_shenqiDataVec);
    tell("talents", TalentManager::getInstance()->getCurNodeIndex());
    tell("talentPoints", TalentManager::getInstance()->getTalentPoint());

    tell("guides", own.m_guideStatusMap);
    const auto& stages = StageRecordManager::getInstance()->m_stageRecordInfos;
    std::map<std::string, int> stars;
    for (const auto& [id, stage] : stages)
        if (stage.passLevel > 0) stars[id] = stage.passLevel;
    tell("stars", stars);
    tell("sections", StageRecordManager::getInstance()->m_rewardGetStatusMap);
    tell("studies", own.m_studyRoomDataMap);
    tell("duelLevel", own.getCurDuelLevel());
    tell("signInDays", own.getSaveSignInDays());
    tell("signedInToday", own.getTodayIsSign());
    tell("signInChests", own.m_weekSignInStatusMap);
    tell("vipRewards", own.m_vipTequanStatusMap);
    tell("mails", own.m_mailDataMap);

    Lines lines;
    flatten("", document, lines);
    // A window's own notes on the formation.
    std::erase_if(lines, [](const auto& line) { return line.first.ends_with(".policyContentMaps"); });
    return lines;
}

}  // namespace

void expectAgreementWithServer() {
    // What the game has changed by itself is still on its way.
    journey().wait(1);
    // Nor does it show yet what only the next record tells.
    for (int frame = 0; frame < kLongestWay && !RecordWatch::getInstance()->isSure(); ++frame)
        journey().nextFrame();
    const Lines shown = readOwnRecord();
    const PlayerDescription described = describePlayer();
    const int energy = record().getEnergyNum();
    const int skillPoints = record().getSC_CurSkillPoint();
    const double start = uptime();
    journey().logInAgain();
    const Lines onServer = readOwnRecord();
    std::string differences;
    for (const auto& [name, value] : shown) {
        const auto same = onServer.find(name);
        if (same == onServer.end())
            differences += "\n  " + name + ": " + value + ", and not on the server";
        else if (same->second != value)
            differences += "\n  " + name + ": " + value + ", on the server " + same->second;
    }
    // A mail may have come meanwhile.
    for (const auto& [name, value] : onServer)
        if (!shown.contains(name) && !name.starts_with("mails."))
            differences += "\n  " + name + ": only on the server, " + value;
    EXPECT_EQ(differences, "");
    EXPECT_EQ(describePlayer().lasting, described.lasting);
    EXPECT_TRUE(describePlayer().ofOffers == described.ofOffers);
    // Time gives back a point now and then.
    const int most = 1 + static_cast<int>((uptime() - start) / kSecondsPerPoint);
    for (const int comeBack :
         {record().getEnergyNum() - energy, record().getSC_CurSkillPoint() - skillPoints})
        EXPECT_TRUE(comeBack >= 0 && comeBack <= most) << comeBack;
}

void expectNothingNewInTheRecord() {
    const PlayerDescription before = describePlayer();
    bool isTaken = false;
    WebServers::loadRecord([&](bool isOk) { isTaken = isOk; });
    journey().waitUntil([&] { return isTaken; });
    EXPECT_EQ(describePlayer().lasting, before.lasting);
    EXPECT_EQ(describePlayer().ofTheDay.value, before.ofTheDay.value);
}

}  // namespace Orvanta
