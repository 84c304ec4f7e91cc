#include <gmock/gmock.h>

#include "config/LocaleManager.h"
#include "features/activities/titles/TitleMgr.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

constexpr char kTable[] = R"({"userTitle": {
    "1": {"config_id": "a", "type": 5, "cnt_target": "0", "title": "First", "atk": 1, "hp": "10"},
    "2": {"config_id": "b", "type": 5, "def": 2},
    "3": {"config_id": "far", "type": 5, "cnt_target": 9}}})";

class TitleRules : public ServerTest, public ITitleObserver {
protected:
    void TearDown() override {
        TitleMgr::deleteInstance();
        GameRecord::clearAll();
        ServerTest::TearDown();
    }
    void OBS_OnRoleTitleChanged(const std::string& titleId) override { changes.push_back(titleId); }

    static TitleMgr& titles() { return *TitleMgr::getInstance(); }
    static void load(const std::string& text) {
        JsonDocument document;
        parseJson(text, document);
        text == kTable ? titles().loadConfig(document)
                       : titles().loadRecord(document, document.GetAllocator());
    }

    std::vector<std::string> changes;
};

TEST_F(TitleRules, EachCriterionReadsItsOwnPartOfTheRecord) {
    GameRecord& record = *GameRecord::getInstance();
    record.m_characterDataMap[1];
    record.m_teamLevel = 7;
    record.setMaxPassedFloorIdx(4);
    record.setVipLev(5);
    record.statistics_duelPassedTimes = 6;
    record.statistics_worldBossKillTimes = 2;
    StageRecordManager::getInstance()->setMaxUnlockStageIdx(3);
    StageRecordManager::getInstance()->m_stageRecordInfos["stage3_Hard"].passLevel = 1;
    struct Case {
        int type;
        const char* target;
        bool isAchieved;
        std::string text;
    };
    for (const Case& one :
         std::vector<Case>{{0, "", false, "1/5"},
                           {1, "", false, "0/5"},
                           {2, "", true, localized("id_lv_%d_%d", 7, 5)},
                           {3, "stage12", false, localized("Stage%d", 3) + "/" + localized("Stage%d", 12)},
                           {3, "stage3_Hard", true, "1/1"},
                           {3, "drill", false, "0/1"},
                           {4, "", true, "5/5"},
                           {5, "", true, "5/5"},
                           {6, "", false, "0/1"},
                           {7, "", true, "6/5"},
                           {9, "", false, "2/5"},
                           {10, "Fox", false, localized("id_jhss") + "Fox(0/1)"},
                           {11, "Orb", false, localized("id_jhsq") + "Orb(0/1)"}}) {
        const CriteriaCfg title{
            .type = static_cast<CriteriaType>(one.type), .cnt_target = 5, .str_target = one.target};
        const CriteriaProgress progress{.cfg = &title, .criteria = &Criteria::forType(title.type)};
        EXPECT_EQ(progress.IsAcheived(), one.isAchieved) << one.type;
        EXPECT_EQ(progress.GetProgressDesc(), one.text) << one.type;
    }
}

TEST_F(TitleRules, TheRecordsTotalsHoldOverTheSumOfItsTitles) {
    load(R"({"UserTitle": {"titles": ["a", "b", "gone"], "curTitle": "a"}})");
    load(kTable);
    EXPECT_EQ(titles().GetTotalADD(), (BaseAdds{1, 2, 10, 0}));
    EXPECT_EQ(titles().GetActivedTitleName(), "First");
    EXPECT_FALSE(titles().hasClaimableTitle());

    GameRecord::clearAll();
    load(R"({"UserTitle": {"titles": ["a"], "curTitle": "gone", "skill": 4}})");
    EXPECT_EQ(titles().GetTotalADD(), (BaseAdds{0, 0, 0, 4}));
    EXPECT_EQ(titles().GetActivedTitleName(), "");
    EXPECT_TRUE(titles().hasClaimableTitle());
}

TEST_F(TitleRules, OneRequestAtATimeAndOnlyASuccessChangesATitle) {
    load(kTable);
    load(R"({"UserTitle": {"titles": ["a"], "curTitle": "a"}})");
    titles().AddObserver(this);
    for (const char* id : {"gone", "a", "far"}) EXPECT_FALSE(titles().asyncClaimTitle(id)) << id;
    for (const char* id : {"gone", "b"}) EXPECT_FALSE(titles().asyncActiveTitle(id)) << id;

    replies["userTitleClaim"] = "1001";
    EXPECT_TRUE(titles().asyncClaimTitle("b"));
    EXPECT_FALSE(titles().asyncClaimTitle("b"));
    waitForReplies();
    EXPECT_FALSE(titles().GetProgress("b")->claimed);

    replies["userTitleClaim"] = R"(1000{"user_title": {"atk": 8}})";
    EXPECT_TRUE(titles().asyncClaimTitle("b"));
    waitForReplies();
    EXPECT_TRUE(titles().asyncActiveTitle("b"));
    waitForReplies();
    EXPECT_THAT(changes, testing::ElementsAre("b", "a", "b"));
    EXPECT_EQ(titles().GetTotalADD(), (BaseAdds{8, 0, 0, 0}));
}

}  // namespace
}  // namespace Orvanta
