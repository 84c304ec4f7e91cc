#include "battle/ui/overlay/OverlapHint.h"
#include "record/types/SystemBroadcastData.h"

#include "app/start/registReaders.h"
#include "battle/ui/overlay/TextEffects.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "record/GameRecord.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using Texts = std::vector<std::string>;

void collect(Node& node, std::vector<OrvantaRichLabel*>& labels) {
    if (!node.isVisible()) return;
    if (auto* label = dynamic_cast<OrvantaRichLabel*>(&node)) return labels.push_back(label);
    for (Node* child : node.getChildren()) collect(*child, labels);
}

class OverlapHintTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
        runScene();
    }
    void TearDown() override {
        OverlapHint::deleteInstance();
        GameRecord::deleteInstance();
        LocaleManager::deleteInstance();
        EngineTest::TearDown();
    }

    static std::vector<OrvantaRichLabel*> labels() {
        std::vector<OrvantaRichLabel*> found;
        collect(*director().runningScene(), found);
        return found;
    }

    // All that pass through the marquee in this time, in their order.
    Texts watchMarquee(float seconds) {
        Texts seen;
        std::map<Node*, float> places;
        for (float time = 0; time < seconds; time += 0.5f) {
            step(1, 0.5f);
            for (OrvantaRichLabel* label : labels()) {
                const float before =
                    std::exchange(places.try_emplace(label, -1e6f).first->second, label->getPositionX());
                if (label->getPositionX() > before) seen.push_back(label->getString());
            }
        }
        return seen;
    }
};

TEST_F(OverlapHintTest, ToastsComeOneByOneTheLastFirstAndPushEachOtherUp) {
    for (const char* text : {"a", "b", "c"}) OverlapHint::showGetText(text, 1);
    run(0.2f);
    ASSERT_EQ(labels().size(), 1u);
    run(0.8f);
    std::map<std::string, float> heights;
    for (OrvantaRichLabel* label : labels()) heights[label->getString()] = label->getParent()->getPositionY();
    EXPECT_NEAR(heights["a"], 321 + 62, 1);
    EXPECT_NEAR(heights["b"], 321 + 2 * 62, 1);
    EXPECT_NEAR(heights["c"], 321 + 3 * 62, 1);
    run(1);
    EXPECT_TRUE(labels().empty());
}

TEST_F(OverlapHintTest, TheMarqueeShowsTheMostUrgentFirstAndNoFailuresOfTheChat) {
    OverlapHint::showRollText("low", 10002);
    OverlapHint::showRollText("send error: 5", 20000);
    OverlapHint::showRollText("high", 10004);
    OverlapHint::showRollText("xx send error", 10003);
    EXPECT_EQ(watchMarquee(30), (Texts{"high", "xx send error", "low"}));
    EXPECT_EQ(director().runningScene()->getChildrenCount(), 0u);
}

TEST_F(OverlapHintTest, OfTooManyLinesTheLeastUrgentIsDropped) {
    for (int i = 0; i < 129; ++i) OverlapHint::showRollText(std::to_string(i * 7 % 129), i * 7 % 129);
    const Texts seen = watchMarquee(1200);
    ASSERT_EQ(seen.size(), 128u);
    EXPECT_EQ(seen.front(), "128");
    EXPECT_EQ(seen.back(), "1");
}

TEST_F(OverlapHintTest, TheMarqueeFollowsIntoTheNextScene) {
    OverlapHint::showRollText("news", 1);
    run(1);
    runScene();
    run(0.1f);
    EXPECT_EQ(labels().size(), 1u);
}

TEST_F(OverlapHintTest, ASystemBroadcastComesAsOftenAsItAsks) {
    GameRecord::getInstance()->m_systemBroadcastDataMap[4] = {
        .perShowTime = 20, .maxShowTimes = 3, .msg = "rest"};
    OverlapHint::getInstance();
    EXPECT_EQ(watchMarquee(15).size(), 1u);
    EXPECT_EQ(watchMarquee(100).size(), 2u);
}

TEST_F(OverlapHintTest, OnlyDeedsThatAreWorthItAreBroadcast) {
    const std::pair<std::function<void()>, std::size_t> deeds[]{
        {[] { OverlapHint::checkAndShowPvpRollText(20); }, 1},
        {[] { OverlapHint::checkAndShowPvpRollText(25); }, 0},
        {[] { OverlapHint::checkAndShowPvpRollText(0); }, 0},
        {[] { OverlapHint::checkAndShowPvpResultRollText(1); }, 1},
        {[] { OverlapHint::checkAndShowPvpResultRollText(2); }, 0},
        {[] { OverlapHint::checkAndShowCreateChar("Mei", 1); }, 1},
        {[] { OverlapHint::checkAndShowGachaRollText("Mei", 0, 10000); }, 0},
        {[] { OverlapHint::checkAndShowGoldMineExtraRewards(""); }, 0},
        {[] { OverlapHint::checkAndShowTimelimeGachaRollText("Mei"); }, 0},
    };
    for (const auto& deed : deeds) {
        deed.first();
        EXPECT_EQ(watchMarquee(15).size(), deed.second) << &deed - deeds;
    }
}

TEST_F(OverlapHintTest, APlayersNameOpensNoMarkupInABroadcast) {
    LocaleManager::getInstance()->setNwStringMap("id_pvp_ydtxdy", "%s wins");
    GameRecord::getInstance()->setPlayerName("[picture=x]");
    OverlapHint::checkAndShowPvpResultRollText(1);
    EXPECT_EQ(watchMarquee(1), Texts{"[][]]picture=x] wins"});
}

TEST_F(OverlapHintTest, ANumberSwellsAndChanges) {
    Label* label = TTFLabelHelper::create("", 20, TextAlign::start, 0);
    director().runningScene()->addChild(label);
    playBombGrowTextEffect("Lv", label, 1, 2, 1);
    playBombGrowTextEffect("Lv", label, 2, 3, 1);
    run(1);
    EXPECT_EQ(label->getString(), "Lv2");
    EXPECT_GT(label->getScale(), 1.1f);
    run(0.6f);
    EXPECT_EQ(label->getString(), "Lv3");
    EXPECT_FLOAT_EQ(label->getScale(), 1);
}

}  // namespace
}  // namespace Orvanta
