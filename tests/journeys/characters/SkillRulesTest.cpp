#include "config/ConfigDataManager.h"
#include "features/characters/skills/SkillUpgradeUtils.h"
#include "journeys/support/Journey.h"
#include "server/pending/WaitingChanges.h"

namespace Orvanta {

TEST_F(Veteran, OneKeyRaisesTheSkillsEvenlyAsFarAsTheRulesAllow) {
    using Levels = std::vector<int>;
    using Verdict = SkillUpgradeVerdict;
    struct Case {
        const char* what;
        Levels levels;
        int points, copper, unlockIndex;
        Levels gains;
        Verdict afterwards;
    };
    constexpr int kRich = 1000000, kTeamLevel = 20;
    GameRecord& record = *GameRecord::getInstance();
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    config.setNwSkillAdvanceDataMap({{"ads_common", {{12, {"Jade:1"}}}}});
    config.m_commonFormulaParam.addParamByKey("skillCopperCost_a", 1);
    config.m_commonFormulaParam.addParamByKey("skillCopperCost_b", 1);
    CharacterData& ayla = record.m_characterDataMap.at(1);
    WaitingChanges& queue = *WaitingChanges::getInstance();
    record.m_teamLevel = kTeamLevel;

    for (const Case& c :
         std::vector<Case>{{"lowest first", {3, 5, 5, 5}, 4, kRich, 5, {3, 1, 0, 0}, Verdict::NoSkillPoint},
                           {"copper", {2, 2, 2, 2}, 9, 2002, 5, {1, 1, 0, 0}, Verdict::NoCopper},
                           {"locks", {1, 1, 1, 1}, 4, kRich, 0, {2, 0, 0, 2}, Verdict::NoSkillPoint},
                           {"team level", {19, 20, 18, 20}, 9, kRich, 5, {1, 0, 2, 0}, Verdict::Blocked},
                           {"advance step", {11, 11, 12, 10}, 9, kRich, 5, {1, 1, 0, 2}, Verdict::Blocked},
                           {"first row at a step", {12, 15, 15, 15}, 9, kRich, 5, {}, Verdict::Possible}}) {
        for (int row = 0; row < 4; ++row) ayla.m_saveSkillMap[row].second = c.levels[row];
        record.setSC_CurSkillPoint(c.points);
        record.setCopperCoin(c.copper);
        record.setCurSkillUnlockIdx(c.unlockIndex);
        queue.clear();

        EXPECT_EQ(SkillUpgradeUtils::autoUpgradeSkillImp(&ayla), c.gains) << c.what;
        EXPECT_EQ(SkillUpgradeUtils::canAutoUpgradeSkillImp(&ayla), c.afterwards) << c.what;
        EXPECT_EQ(static_cast<int>(queue.list().size()), c.points - record.getSC_CurSkillPoint()) << c.what;
    }
}

}  // namespace Orvanta
