/*
 * Checks what appears above an entity: speech, thoughts, drop texts, a title and a button. Speech
 * takes one of a limited number of places counted by the battle, and that count must return to
 * zero however a bubble ends. Labels hang on the head node of their entity, whereas a thought with
 * an image is a sibling of the entity and has to follow it. The tests look these nodes up again
 * after letting time pass.
 */
#include "battle/actors/ai/AIHelper.h"
#include "battle/actors/overhead/TalkUI.h"
#include "battle/support/ArenaTest.h"
#include "config/ConfigDataManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/text/Label.h"

using namespace Orvanta;

namespace {

class Overhead : public ArenaTest {
protected:
    // Skips hidden labels, so a text that still waits for its turn does not count as shown.
    static std::vector<std::string> textsOver(const EntityObject& entity) {
        std::vector<std::string> texts;
        for (const auto& child : entity.getHeadTopNode()->getChildren())
            if (const auto* label = dynamic_cast<OrvantaRichLabel*>(child.get()); label && label->isVisible())
                texts.push_back(label->getString());
        return texts;
    }

    // Searches beside the hero, not below it, and returns null once the bubble is gone, which the
    // test uses to see its end.
    static TalkUI* findImageBubble() {
        for (const auto& child : hero().getParent()->getChildren())
            if (auto* bubble = dynamic_cast<TalkUI*>(child.get())) return bubble;
        return nullptr;
    }
};

}  // namespace

TEST_F(Overhead, OnlySoManyTalkAndEachBubbleEndsOnce) {
    // The limit is lowered to two, so that the third speaker already finds no place.
    ConfigDataManager::getInstance()->m_commonFormulaParam.addParamByKey("maxTalkEntNumInScreen", 2);
    EntityObject& right = addEnemy(1000);
    EntityObject& third = addEnemy(800);
    hero().talk("One");
    // A second talk replaces the first one's bubble and must not take a second place in the count.
    hero().talk("Two");
    EXPECT_EQ(battle().getCurTalkEntNumInScreen(), 1);
    right.talk("Three");
    third.talk("Four");
    EXPECT_FALSE(third.getTalkNode());
    // The bubble of the speaker at 1000 is flipped, which a negative scale shows.
    EXPECT_LT(right.getTalkNode()->getChildByName("talkBg")->getScaleX(), 0);

    // This speaker leaves while its bubble is open, the hero's simply runs out. Each must give its
    // place back once: missing one would leave the count above 0, doing it twice would take it
    // below.
    right.disappearFromWorld(EntityDisappearType::Fade, 0);
    run(1.6f);
    EXPECT_EQ(battle().getCurTalkEntNumInScreen(), 0);
    EXPECT_FALSE(hero().getTalkNode());
}

TEST_F(Overhead, OneCharacterNamesTheTalksToDrawFrom) {
    // Only the one character after the prefix chooses the list; the rest of the text is ignored
    // and must not spoil the lookup.
    AIHelper::talk(nullptr, &hero(), "fromRadom1, or so", 0);
    const auto* label = hero().getTalkNode()->getChild<Label>("talkLabel");
    ASSERT_TRUE(label);
    EXPECT_NE(label->getString(), "");
}

TEST_F(Overhead, AThoughtFollowsItsThinkerUntilItIsEnded) {
    hero().thinkWithAnim("Love", {}, {1, 1});
    const TalkUI* bubble = findImageBubble();
    ASSERT_TRUE(bubble);
    const Node& thought = *bubble->getChildren().front()->getChildByName("arm");
    // The image comes with a delay: hidden at first, it must be visible half a second later.
    EXPECT_FALSE(thought.isVisible());
    hero().setPosition(700, 0);
    hero().setFaceDir(LogicDir::Left);
    run(0.5f);
    EXPECT_TRUE(thought.isVisible());
    // The bubble keeps its offset on the side the thinker faces: 700 - 50 is 650, mirrored by a
    // negative scale.
    EXPECT_EQ(bubble->getPosition(), Vec2(650, kLand + 100));
    EXPECT_LT(bubble->getScaleX(), 0);
    hero().endThinkWithAnim();
    EXPECT_FALSE(findImageBubble());
}

TEST_F(Overhead, DropTextsRiseInTurnTheNewestFirst) {
    using Texts = std::vector<std::string>;
    // Both are requested in the same frame, so they must queue. Ore, the later one, is seen at 0.5
    // seconds, Herb at 1.2, and at 1.9 both are gone.
    for (const char* text : {"Herb", "Ore"}) hero().showGetDropEffect(text, {});
    run(0.5f);
    EXPECT_EQ(textsOver(hero()), Texts{"Ore"});
    run(0.7f);
    EXPECT_EQ(textsOver(hero()), Texts{"Herb"});
    run(0.7f);
    EXPECT_EQ(textsOver(hero()), Texts{});
}

TEST_F(Overhead, ATitleStaysAndTheViewButtonGoes) {
    hero().setRoleTitleName("Champion", {255, 0, 0});
    int views = 0;
    hero().setViewBtnCallback([&] { ++views; });
    hero().showViewBtn(true);
    // The button sits 70 above the head node, and a tap needs that point in world coordinates.
    const Vec2 button = hero().getHeadTopNode()->convertToWorldSpace({0, 70});
    tap(button.x, button.y);
    EXPECT_EQ(views, 1);
    // The button disappears by itself in this time, while the title stays until it is set to an
    // empty text.
    run(2.7f);
    EXPECT_FALSE(hero().hasShowViewBtn());
    EXPECT_TRUE(hero().hasShowRoleTitleName());
    hero().setRoleTitleName("", {});
    EXPECT_FALSE(hero().hasShowRoleTitleName());
}
