#include "features/characters/growth/CharAdvanceRarityMgr.h"
#include "features/characters/popups/CharAdvanceRarityUI.h"
#include "features/characters/popups/MakeItemResultEffectUI.h"
#include "journeys/support/Journey.h"

namespace Orvanta {

namespace {

class GrowthPopups : public Veteran {
protected:
    static CharacterData& ayla() { return record().m_characterDataMap.at(1); }
};

}  // namespace

TEST_F(GrowthPopups, ARarityIsPaidOnceAndCelebrated) {
    const int copper = record().m_saveCopper, jade = countOf("Advance_jade");
    const int power = ayla().getVisualBattlePoint();
    std::vector<bool> answers;
    for (int taps = 0; taps < 2; ++taps)
        CharAdvanceRarityMgr::getInstance()->requestAdvanceLv(
            1, [&](bool success) { answers.push_back(success); });
    waitUntil([&] { return answers.size() == 2; });
    EXPECT_EQ(answers, (std::vector{false, true}));
    EXPECT_GT(ayla().getVisualBattlePoint(), power);

    CharAdvanceRarityUI* popup = CharAdvanceRarityUI::create();
    popup->playWithCharDataId(1, power, ayla().getVisualBattlePoint());
    showGrowthResult(popup, nullptr);
    wait(1);
    EXPECT_EQ(find("prop-richlabel").getOpacity(), 0);
    wait(2);
    look("rarity");
    EXPECT_EQ(numberOf("prop-richlabel"), power);
    EXPECT_TRUE(sees("Ayla+1"));
    tap("ShareBtn");
    EXPECT_FALSE(topWindow<CharAdvanceRarityUI>());

    for (int logins = 0; logins < 2; ++logins) {
        EXPECT_EQ(ayla().m_advanceLv, 1);
        EXPECT_EQ(record().m_saveCopper, copper - 5000);
        EXPECT_EQ(countOf("Advance_jade"), jade - 3);
        logInAgain();
    }
}

TEST_F(GrowthPopups, AMadeItemIsShownUntilATouch) {
    EXPECT_FALSE(MakeItemResultEffectUI::create("Nothing"));
    showWindow(MakeItemResultEffectUI::create("Advance_jade"));
    wait(2);
    look("made item");
    EXPECT_TRUE(sees("Raises the rarity"));
    tapAt({568, 380});
    EXPECT_FALSE(topWindow());
}

}  // namespace Orvanta
