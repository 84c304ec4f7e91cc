#include "core/widgets/HpStrip.h"

#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class HpStripTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        m_scene = runScene();
        makeBoss();
    }

    void makeBoss(const HpStrip::Look& look = {}) {
        m_strip = HpStrip::create("UI/FightUI/UI_Bossh1.png", "UI/FightUI/UI_Bossh3.png",
                                  "UI/FightUI/UI_Bossh4.png", look);
        m_strip->setBoss(true);
        m_scene->addChild(m_strip);
    }

    // With several bars: the last one is index 0.
    void fillBars(int count) {
        for (int i = 0; i < count; ++i) m_strip->addHpIdx();
        m_strip->setHp(100, 100, 0, count - 1);
        step(2);
    }

    // The first text with one of these endings, or empty.
    std::string textWith(char last) const {
        for (const auto& child : m_strip->getChildren()) {
            const auto* label = dynamic_cast<Label*>(child.get());
            if (label && !label->getString().empty() && label->getString().back() == last)
                return label->getString();
        }
        return "";
    }
    std::string count() const {
        for (const auto& child : m_strip->getChildren()) {
            const auto* label = dynamic_cast<Label*>(child.get());
            if (label && label->getString().starts_with("X")) return label->getString();
        }
        return "";
    }

    // Of the upper bar, as the player sees it.
    float shownPercent() const {
        float percent = -1;
        for (const auto& child : m_strip->getChildren()) {
            const auto* bar = dynamic_cast<LoadingBar*>(child.get());
            if (bar) percent = std::max(bar->getLocalZOrder() == 3 ? bar->getPercent() : 0, percent);
        }
        return percent;
    }

    Scene* m_scene = nullptr;
    HpStrip* m_strip = nullptr;
};

TEST_F(HpStripTest, TheTextIsAPercentageOrInBossFightsOfManyTheNumbers) {
    for (auto [hp, max, text] : std::vector<std::tuple<int, int, const char*>>{
             {50, 200, "25%"}, {120, 200, "60%"}, {1, 1000, "1%"}, {-5, 100, "0%"}, {5, 0, "0%"}}) {
        m_strip->setHp(hp, max);
        EXPECT_EQ(textWith('%'), text);
    }
    makeBoss({.writesPoints = true});
    m_strip->setHp(50, 200);
    EXPECT_EQ(textWith('0'), "50/200");
    m_strip->setHp(-437, 13300);
    EXPECT_EQ(textWith('0'), "0/13300");
}

TEST_F(HpStripTest, TheBarMovesToTheNewValue) {
    m_strip->setCurrentIdx(7);
    EXPECT_EQ(m_strip->getCurrentIdx(), 0);
    m_strip->setHp(100, 200);
    EXPECT_EQ(shownPercent(), 50);
    m_strip->setHp(40, 200, 0.5f, 0);
    EXPECT_EQ(textWith('%'), "20%");
    run(1);
    EXPECT_EQ(shownPercent(), 20);
}

TEST_F(HpStripTest, AHealedBossShowsItsHpAgain) {
    m_strip->setCurrentIdx(0);
    m_strip->setHp(0, 200, 0.1f, 0);
    run(1);
    EXPECT_EQ(m_strip->getCurrentIdx(), -1);
    m_strip->addHpIdx();
    m_strip->setHp(60, 200);
    float most = 0;
    for (const auto& child : m_strip->getChildren())
        if (const auto* bar = dynamic_cast<LoadingBar*>(child.get()))
            most = std::max(most, bar->getPercent());
    EXPECT_FLOAT_EQ(most, 30);
}

TEST_F(HpStripTest, BarsDrainOneAfterTheOther) {
    fillBars(3);
    EXPECT_EQ(m_strip->getCurrentIdx(), 2);
    EXPECT_EQ(count(), "X3");
    m_strip->setHp(50, 100, 0.1f, 0);
    m_strip->setHp(0, 100, 0.1f, 1);
    m_strip->setHp(30, 100, 0.1f, 3);
    run(1);
    EXPECT_EQ(m_strip->getCurrentIdx(), 2);
    m_strip->setHp(0, 100, 0.1f, 2);
    run(2);
    EXPECT_EQ(m_strip->getCurrentIdx(), 0);
    EXPECT_EQ(shownPercent(), 50);
    EXPECT_EQ(count(), "");
}

TEST_F(HpStripTest, ItCountsNoBarsWhereItMayNot) {
    makeBoss({.countsBars = false});
    fillBars(3);
    EXPECT_EQ(count(), "");
}

TEST_F(HpStripTest, ADeadBossFadesAndComesBack) {
    m_strip->setIsDead(true);
    m_strip->setIsDead(true);
    EXPECT_EQ(m_strip->getNumberOfRunningActions(), 1u);
    run(0.5f);
    EXPECT_EQ(m_strip->getOpacity(), 0);
    EXPECT_NE(m_strip->getColor(), Color3B());
    m_strip->setIsDead(false);
    EXPECT_EQ(m_strip->getOpacity(), 255);
    EXPECT_EQ(m_strip->getColor(), Color3B());
}

TEST_F(HpStripTest, OverAHeadThereAreOnlyBars) {
    HpStrip* strip = HpStrip::createNormal("UI/FightUI/Baohu1.png", "", "UI/FightUI/Baohu2.png");
    strip->setScale(0.5f, 1);
    EXPECT_EQ(strip->getChildrenCount(), 3u);
    EXPECT_EQ(strip->getMaxLengh(), 60);
    strip->setHp(30, 100);
    strip->setHp(20, 100, 1, 0);
    EXPECT_EQ(dynamic_cast<LoadingBar&>(*strip->getChildren().back()).getPercent(), 20);
}

}  // namespace
}  // namespace Orvanta
