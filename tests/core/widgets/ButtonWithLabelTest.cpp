#include "core/widgets/ButtonWithLabel.h"

#include "app/start/registReaders.h"
#include "engine/armature/Armature.h"
#include "engine/scene/Scene.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

constexpr float kWidth = 180;  // of the button pictures

class ButtonWithLabelTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
        Scene* scene = runScene();
        m_button = ButtonWithLabel::createFromCSB("UI/Common/ButtonWithLabel.csb");
        m_button->setPosition(500, 300);
        scene->addChild(m_button);
    }

    static float shownWidth(const Label* label) { return label->getBoundingBox().size.width; }

    ButtonWithLabel* m_button = nullptr;
};

TEST_F(ButtonWithLabelTest, ATapReachesItsListenerUntilItIsDisabled) {
    int taps = 0;
    m_button->addTouchEventListener(
        [&](Ref*, Widget::TouchEventType type) { taps += type == Widget::TouchEventType::ended; });
    tap(500 + kWidth / 2 - 5, 300);
    EXPECT_EQ(taps, 1);
    m_button->setTouchEnabled(false);
    tap(500, 300);
    EXPECT_EQ(taps, 1);
}

TEST_F(ButtonWithLabelTest, WideTextsShrinkIntoTheButton) {
    m_button->setBtnLabelString("A text that is much wider than its button");
    EXPECT_FLOAT_EQ(shownWidth(m_button->getLabel()), kWidth * 0.8f);
    m_button->setBtnLabelString("OK");
    EXPECT_EQ(m_button->getLabel()->getScale(), 1);
}

TEST_F(ButtonWithLabelTest, ItsPriceStandsBelowTheTextAndGoesWithTheNextOne) {
    const std::size_t before = m_button->getChildrenCount();
    m_button->setImageAndCast("A text that is much wider than its button", CoinType::Gold, "100", "50");
    EXPECT_FLOAT_EQ(shownWidth(m_button->getLabel()), kWidth * 0.8f);
    EXPECT_EQ(m_button->getCastLabel()->getString(), "50");
    const Node* price = m_button->getCastLabel()->getParent();
    const float coinTop = price->getPositionY() + price->getChildByName("coin")->getBoundingBox().getMaxY();
    EXPECT_LE(coinTop, m_button->getLabel()->getBoundingBox().getMinY() + 6);

    m_button->setImageAndCast("Buy", CoinType::Copper, "7");
    EXPECT_EQ(m_button->getCastLabel()->getString(), "7");
    m_button->setBtnLabelString("Free");
    EXPECT_EQ(m_button->getCastLabel(), nullptr);
    EXPECT_EQ(m_button->getChildrenCount(), before);
}

TEST_F(ButtonWithLabelTest, EachColorHasItsPicture) {
    using Color = ButtonWithLabel::ColorType;
    Button* button = m_button->getButton();
    button->loadTextureNormal("UI/Common/UI_Star.png");
    const Size layoutPicture = button->getContentSize();
    m_button->setColorType(Color::blue);
    EXPECT_EQ(button->getContentSize(), layoutPicture);
    m_button->setColorType(Color::banner);
    EXPECT_EQ(button->getContentSize(), Size(190, 84));
    m_button->setColorType(Color::blue);
    EXPECT_EQ(button->getContentSize(), Size(kWidth, 84));
}

TEST_F(ButtonWithLabelTest, AnotherFontSizeReplacesTheLabel) {
    m_button->initAfterCSBLoadedByFontSize(20);
    EXPECT_EQ(m_button->getLabel()->getFontConfig().size, 20);
    EXPECT_EQ(m_button->getLabel()->getParent()->getChildrenCount(), 1u);
}

TEST_F(ButtonWithLabelTest, SparksAndGlowComeAndGo) {
    auto* glow = m_button->getChild<Armature>("EffectArm");
    for (const bool shown : {true, false}) {
        m_button->showGoldArm(shown);
        EXPECT_EQ(glow->isVisible(), shown);
        EXPECT_EQ(glow->getAnimation()->isPlaying(), shown);
    }
    const std::size_t before = m_button->getChildrenCount();
    for (const bool shown : {true, false, true}) {
        m_button->setShowyEffectVisible(shown);
        ASSERT_EQ(m_button->getChildrenCount(), before + 1);
        EXPECT_EQ(m_button->getChildren().back()->isVisible(), shown);
    }
}

}  // namespace
}  // namespace Orvanta
