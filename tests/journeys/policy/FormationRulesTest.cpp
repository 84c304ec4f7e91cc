#include "config/ConfigDataManager.h"
#include "features/policy/PolicyAutoPlacement.h"
#include "features/policy/PolicySlotPrompts.h"
#include "journeys/policy/FormationJourney.h"
#include "record/json/parsers/Reply.h"
#include "server/WebServers.h"

namespace Orvanta {

namespace {

class FormationRules : public FormationJourney {
protected:
    static void load(const std::string& json) {
        Reply reply(json);
        policy().loadRecord(reply.forManagers(), reply.allocator());
    }
};

TEST_F(FormationRules, TheRecordIsReadLeniently) {
    enter();
    policy().m_policyColorNums[1] = {9, 9, 9, 9};
    policy().m_policyMaps = {Board{{1, 5}}, Board{{1, 6}}, Board{{1, 7}}};
    load(R"({"policy": {"policy_info": [0, 0, 1], "policy_color_nums": [[1, 2.9, "3", 4]],
                        "policy_maps": [{"2": "21", "3": 22.7, "4": null}, 5]}})");
    EXPECT_EQ(policy().m_policyColorNums[0], (std::array{1, 2, 3, 4}));
    EXPECT_EQ(policy().m_policyColorNums[1], (std::array{9, 9, 9, 9}));
    EXPECT_EQ(policy().m_policyMaps, (std::array{Board{{2, 21}, {3, 22}, {4, 0}}, Board{}, Board{{1, 7}}}));
    EXPECT_EQ(policy().getActivedSlotCount(), 2);
    load("{}");
    EXPECT_FALSE(policy().isSlotActived(0));
}

TEST_F(FormationRules, OnlyTheFirstAidSlotOpensAtItsOwnNumber) {
    enter();
    CommonFormulaParam& numbers = ConfigDataManager::getInstance()->m_commonFormulaParam;
    for (auto [name, level] :
         {std::pair{"aidLockLevel1", 2.0f}, {"aidLockLevel2", 3.0f}, {"aidLockLevel3", 5.0f}})
        numbers.addParamByKey(name, level);
    for (auto [states, aids] :
         {std::pair{"1,1", 0}, {"1,1,1", 1}, {"1,1,1,1", 1}, {"1,1,1,1,1,1", 2}, {"1,1,1,1,1,1,1", 3}}) {
        load(std::string(R"({"policy": {"policy_info": [)") + states + "]}}");
        EXPECT_EQ(policy().getActivedAidSlotCount(), aids) << states;
    }
}

TEST_F(FormationRules, APieceStaysAtItsFirstPlaceOnly) {
    enter();
    policy().m_policyMaps = {Board{{0, 7}, {1, 20}, {2, 21}, {3, 20}},
                             Board{{-1, 30}, {0, 8}, {1, 21}, {3, 7}}, Board{}};
    policy().fixedActivedPolicy(StageType::Normal);
    EXPECT_EQ(policy().m_policyMaps,
              (std::array{Board{{0, 7}, {1, 20}, {2, 21}}, Board{{0, 8}, {3, 7}}, Board{}}));
    EXPECT_TRUE(policy().curEditMutexWithOther(7));
    EXPECT_FALSE(policy().curEditMutexWithOther(8) || policy().curEditMutexWithOther(20));
    EXPECT_TRUE(policy().getCharPolicyContentMap(kSecond).empty());
}

TEST_F(FormationRules, APurchaseIsSentOnceAndItsReplyMindsANewRecord) {
    enter();
    EXPECT_TRUE(policy().requestActivePolicySlot(4));
    EXPECT_FALSE(policy().requestActivePolicySlot(4));
    load(R"({"policy": {"policy_info": [1]}})");
    wait(1);
    EXPECT_EQ(countCalls("buyPolicySlot"), 1);
    EXPECT_FALSE(policy().isSlotActived(4));
}

TEST_F(FormationRules, TheServerRefusesSlotsThatAreNotDue) {
    enter();
    const Value before = onServer()["policy"];
    for (const int slot : {1, 3, 5, 6, 7, 8, 9, -1}) {
        std::optional<bool> isOk;
        WebServers::sendCustomMsg(
            "buyPolicySlot", ValueMap{{"index", slot}}, [&isOk](bool ok, const Value&) { isOk = ok; }, false);
        waitUntil([&isOk] { return isOk.has_value(); });
        EXPECT_FALSE(*isOk) << slot;
    }
    EXPECT_EQ(onServer()["policy"], before);
}

TEST_F(FormationRules, TheOlderUploadCarriesTheLeadersBoard) {
    enter();
    record().getCurRoleData(StageType::Normal, 0)->m_savePolicyContentDataMaps[0] = {{0, kLeader},
                                                                                     {2, kMoon}};
    WebServers::updateCharPolicyMapData([](bool) {});
    wait(1);
    logInAgain();
    EXPECT_EQ(policy().m_policyMaps[0], (Board{{0, kLeader}, {2, kMoon}}));
}

TEST_F(FormationRules, AutoPlacementPrefersAMatchAndElseTheStrongest) {
    enter();
    struct Case {
        const char* line;
        Board before;
        Board after;
    };
    for (const auto& [line, before, after] : std::vector<Case>{
             {"line_1_1_2_3", {{0, kLeader}}, {{0, kLeader}, {1, kTiger}}},
             {"line_1_1_2_1", {{0, kLeader}}, {{0, kLeader}, {1, kCrane}}},
             {"line_1_1_2_1", {{0, kLeader}, {1, kTiger}}, {{0, kLeader}, {1, kCrane}}},
             {"line_2_3_1_1", {{0, kLeader}}, {{0, kLeader}, {1, kTiger}}},
             {"line_1_4_2_4", {{0, kLeader}, {2, kCrane}}, {{0, kLeader}, {1, kTiger}, {2, kCrane}}},
             {"line_1_4_2_4", {{0, kLeader}, {1, kCrane}}, {{0, kLeader}, {1, kCrane}}},
             {"line_1_3_4_1", {{0, kLeader}}, {{0, kLeader}}},
         })
        EXPECT_EQ(PolicyAutoPlacement::fill(before, {*PolicyLine::read(line, 9)}), after) << line;
}

TEST_F(FormationRules, TheBoardKeepsOneBlinkAndThePlayersBestTotal) {
    enter();
    open();
    PolicyMapNode& node = boardNode();
    const Node& line = *node.getLines().front().picture;
    for (int pass = 0; pass < 2; ++pass) {
        node.showContent({{0, kLeader}, {1, kTiger}, {2, kMoon}, {3, 999}});
        node.checkLineMatch();
    }
    EXPECT_EQ(board(), (Board{{0, kLeader}, {1, kTiger}, {2, kMoon}}));
    EXPECT_EQ(std::pair(line.getNumberOfRunningActions(), line.getTag()), std::pair(std::size_t{1}, 1));
    EXPECT_TRUE(node.getAtomNode(0)->isBlinking(1) && node.getAtomNode(1)->isBlinking(3));

    node.showContent({{0, kSecond}, {1, kTortoise}});
    node.checkLineMatch();
    EXPECT_EQ(std::pair(line.getNumberOfRunningActions(), line.getTag()), std::pair(std::size_t{1}, 4));
    EXPECT_FALSE(node.getAtomNode(0)->isBlinking(2));
    EXPECT_FALSE(node.getAtomNodeByInstanceId(kSecond));

    tap("PolicyUILayerV3/closeBtn");
    wait(2);
    EXPECT_EQ(onServer()["statistics_policyColorMaxTimes"].asInt(), 2);
}

TEST_F(FormationRules, ALongPressOnAPieceIsNoTap) {
    enter([](Value& player) { player["policy"]["policy_maps"] = ValueList{ValueMap{{"1", kTiger}}}; });
    open();
    hold("slot1/charBtn", 1.7f);
    wait(0.3f);
    EXPECT_FALSE(isShown("PolicyCharListNode"));
    hold("slot1/charBtn", 1.1f);
    wait(0.3f);
    EXPECT_TRUE(isShown("PolicyCharListNode"));
}

TEST_F(FormationRules, AStageIsNamedByItsFirstNumber) {
    enter();
    for (auto [id, text] : {std::pair{"stage12", "Win stage 12"},
                            {"stage3_5_Hard", "Win hard stage 3"},
                            {"boss", "Win stage 0"},
                            {"a_Hard_b1", "Win hard stage 0"}})
        EXPECT_TRUE(inEnglish(slot_prompts::describeStage(id)).front().starts_with(text)) << id;
}

TEST(PolicyLines, OnlyThoseThatLieOnTheBoardAreRead) {
    for (const char* name :
         {"", "dot", "line_1_2_3", "line_0_1_2_3", "line_1_1_10_3", "line_1_5_2_3", "line_1_1_2_0"})
        EXPECT_FALSE(PolicyLine::read(name, 9)) << name;
    const PolicyLine line = PolicyLine::read("line_1_2_9_4", 9).value();
    EXPECT_EQ(std::tuple(line.from.slot, line.from.side, line.to.slot, line.to.side), std::tuple(0, 1, 8, 3));
}

}  // namespace

}  // namespace Orvanta
