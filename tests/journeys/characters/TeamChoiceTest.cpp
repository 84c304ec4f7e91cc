#include "battle/world/scene/GameFrame.h"
#include "config/ConfigDataManager.h"
#include "core/lists/FastListview.h"
#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "features/characters/popups/UnlockRoleEffectUI.h"
#include "journeys/support/Road.h"
#include "player/rules/DemoStage.h"
#include "server/WebServers.h"
#include "stages/prefight/StageRoleChooseListView.h"

namespace Orvanta {

namespace {

using Ids = std::vector<int>;
using Names = std::vector<std::string>;

class TeamChoice : public Journey {
protected:
    void openStage(const Preparation& prepare = nullptr) {
        enterAs("veteran", prepare);
        openMap();
        tapStage("stage11");
    }

    Names readList() {
        Names names;
        for (Widget* row : find<FastListview>("charListView").getItems())
            names.push_back(static_cast<CharListItemNode*>(row)->m_entId);
        return names;
    }

    void pick(const char* slot, const char* name) {
        tap(slot);
        tap(name);
        tap("returnBtn");
    }

    Ids shownTeam() { return find<ChooseRoleNode>("chooseRoleNode").getRoleIds(); }
};

}  // namespace

TEST_F(TeamChoice, TheListPagesAndTheChosenTeamFights) {
    openStage();
    look("team row");
    tap("roleNode2");
    look("picker");
    // The team, the others by their stars, and of the strangers first her who can be recruited.
    EXPECT_EQ(readList(), (Names{"ASSA_1", "MASTER_1", "SWORD_1", "Girl_by"}));
    scrollTo("Yuna", "charListView");
    EXPECT_EQ(readList(), (Names{"ASSA_1", "MASTER_1", "SWORD_1", "Girl_by", "HERCULE_1", "GSWORD_1"}));
    EXPECT_EQ(shownTeam(), (Ids{1, -1, -1}));
    tap("returnBtn");

    pick("roleNode2", "Bram");
    EXPECT_EQ(shownTeam(), (Ids{1, 3, -1}));
    pick("roleNode1", "Bram");
    EXPECT_EQ(shownTeam(), (Ids{3, 1, -1}));
    EXPECT_EQ(GameRecord::getInstance()->getCurRoleIds(StageType::Normal), (Ids{3, 1, -1}));
    look("swapped");

    tap("fightBtn");
    waitUntil([] { return GameFrame::currentControls() && GameFrame::currentPlayer(); });
    wait(2);
    look("fight");
    EXPECT_EQ(onServer()["curRoleIdMap"]["0"]["roleIdList"].asList().front().asInt(), 3);
}

TEST_F(TeamChoice, ATeamThatHasNotFoughtIsKeptToo) {
    openStage();
    pick("roleNode2", "Bram");
    tap(beside("titleName", "closeBtn"));
    logInAgain();
    EXPECT_EQ(GameRecord::getInstance()->getCurRoleIds(StageType::Normal), (Ids{1, 3, -1}));
}

TEST_F(TeamChoice, TheMainTeamFillsEmptyPlacesOfAnotherButNobodyStandsThereTwice) {
    openStage();
    ChooseRoleNode& row = find<ChooseRoleNode>("chooseRoleNode");
    row.m_roleChangeCallback = nullptr;
    auto& lineups = GameRecord::getInstance()->m_curRoleIdMap;
    for (const auto& [team, expected] : {std::pair{Ids{3, -1, -1}, Ids{3, 2, -1}},
                                         {Ids{-1, 1, -1}, Ids{1, 2, 3}},
                                         {Ids{2, 3, -1}, Ids{2, 3, -1}},
                                         {Ids{-1, -1, -1}, Ids{1, 2, 3}}}) {
        lineups[StageType::Normal] = {1, 2, 3};
        lineups[StageType::TeamRaid] = team;
        row.initWithInfo(RoleType::Character, StageType::TeamRaid, false);
        EXPECT_EQ(row.getRoleIds(), expected);
        EXPECT_EQ(lineups[StageType::TeamRaid], expected);
    }
}

TEST_F(TeamChoice, AStrangerIsRecruitedFromTheListOrTheAlertTellsWhyNot) {
    openStage();
    tap("roleNode2");
    scrollTo("Borin", "charListView");
    tap("Borin");
    EXPECT_EQ(textOf("info-fragment-num-richlabel"), "10/40");
    tap("info-up-bwl");
    EXPECT_TRUE(sees("You need more letters"));
    wait(3);
    tap("close-btn");

    scrollTo("Mei", "charListView");
    tap("Mei");
    look("recruit window");
    failOnServer("role/fragment", "1001");
    tap("info-up-bwl");
    wait(3);
    ASSERT_TRUE(topWindow<CharRecruitInfoUI>());
    failOnServer("role/fragment", "");
    tap("info-up-bwl");
    waitForWindow<UnlockRoleEffectUI>();
    tap("ReturnBtn");
    waitUntil([this] {
        if (!topWindow<StageRoleChooseListView>()) tapAt({20, 320});
        return topWindow<StageRoleChooseListView>();
    });
    tap("Mei");
    tap("returnBtn");
    EXPECT_EQ(shownTeam(), (Ids{1, 4, -1}));
    EXPECT_EQ(countOf("Fragment_Girl_by"), 5);
}

TEST_F(TeamChoice, WhoHasNoTwinIsNotTriedOut) {
    static constexpr char kTable[] = "data/object/characterInfo.xml";
    put(kTable, replaceAllStr(FileUtils::instance().readFile(kTable), "Demo_GSWORD_1", "Former_GSWORD_1"));
    openStage();
    tap("roleNode2");
    scrollTo("Yuna", "charListView");
    tap("Yuna");
    tap("demo-btn");
    EXPECT_TRUE(sees("This is not open yet"));
    EXPECT_FALSE(isInDemoStage());
}

TEST_F(TeamChoice, AStrangerIsTriedOutAndLeavesNoTrace) {
    openStage();
    const std::size_t pieces = GameRecord::getInstance()->m_equipDataMap.size();
    tap("roleNode2");
    scrollTo("Yuna", "charListView");
    tap("Yuna");
    tapHastily("demo-btn");
    waitUntil([] { return isInDemoStage(); });
    // It was asked for just before.
    WebServers::loadRecord(nullptr);
    waitUntil([] { return GameFrame::currentControls() && GameFrame::currentPlayer(); });
    wait(2);
    tap("AttackBtn");
    look("try-out");
    tap("PauseBtn");
    tap("exitBtn");
    waitUntil([] { return GameRecord::getInstance()->m_demoCharId < 0; });
    EXPECT_EQ(GameRecord::getInstance()->m_characterDataMap.size(), 3u);
    EXPECT_EQ(GameRecord::getInstance()->m_equipDataMap.size(), pieces);

    tapStage("stage11");
    tap("fightBtn");
    waitForBattle();
    sitThroughDramas();
    for (const bool isCold : {false, true}) {
        waitUntil([] { return hero().isInStandByState(); });
        tapHastily("SkillBtn_1/btn");
        EXPECT_EQ(hero().isInAttackState(), !isCold) << "skills are waited for again";
    }
}

}  // namespace Orvanta
