/*
 * Checks how widgets react to simulated touches and how they take their sizes from pictures, text
 * and set values. Touch tests place widgets in the scene, drive them with press, move, release or
 * tap, and compare the event numbers that a Recorder collected since its last take(): 0 for a
 * press, 1 for a move, 2 for a release on the widget and 3 for a cancelled press. The size tests
 * register pictures of known size under a name, load them into a widget and read back its size or
 * that of its first protected child.
 */
#include "engine/ui/Widget.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/LayoutPanel.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Recorder.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextWidget.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

using Events = std::vector<int>;

class WidgetTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        m_scene = runScene();
    }

    // A pressable area from (x, y) on.
    static Widget* area(float x, float y, float width, float height) {
        Widget* widget = Widget::create();
        widget->setPosition(x, y);
        widget->setContentSize({width, height});
        widget->setTouchEnabled(true);
        return widget;
    }

    // Registers a blank picture under a name, so that a widget can load it by that name without an
    // image file and its size is known in advance.
    static void addPicture(const std::string& name, int width, int height) {
        const Size size(static_cast<float>(width), static_cast<float>(height));
        SpriteFrameCache::instance().addFrame(
            SpriteFrame::create(Texture::createTarget(width, height), {{0, 0}, size}), name);
    }

    Scene* m_scene = nullptr;
};

TEST_F(WidgetTest, ReleaseOnTheWidgetEndsAndReleaseElsewhereCancels) {
    Widget* widget = area(100, 100, 50, 50);
    m_scene->addChild(widget);
    Recorder events(widget);
    int clicks = 0;
    widget->addClickEventListener([&](Ref*) { ++clicks; });

    press(120, 120);
    release(130, 130);
    EXPECT_EQ(events.take(), (Events{0, 2}));
    EXPECT_EQ(clicks, 1);

    press(120, 120);
    EXPECT_TRUE(widget->isHighlighted());
    // Leaving the widget drops the highlight but not the press: the widget still hears the release
    // at (300, 120), reports it as 3 and counts no click.
    move(300, 120);
    EXPECT_FALSE(widget->isHighlighted());
    release(300, 120);
    EXPECT_EQ(events.take(), (Events{0, 1, 3}));
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(widget->getTouchEndPosition(), Vec2(300, 120));
}

TEST_F(WidgetTest, UnreachableWidgetsLeaveTheTouchToWhatLiesBelow) {
    LayoutPanel* panel = LayoutPanel::create();
    panel->setContentSize({200, 200});
    Widget* below = area(0, 0, 400, 400);
    // Reaches from x = 100 to 250, while the panel ends at 200. A tap at x = 225 thus hits the
    // widget but lies outside the panel, which is what the clipping case needs.
    Widget* widget = area(100, 100, 150, 50);
    m_scene->addChild(below);
    m_scene->addChild(panel);
    panel->addChild(widget);
    Recorder events(widget), others(below);

    struct Case {
        const char* name;
        std::function<void(bool)> block;
    };
    for (const Case& c :
         std::vector<Case>{{"hidden ancestor", [&](bool on) { panel->setVisible(!on); }},
                           {"disabled ancestor", [&](bool on) { panel->setEnabled(!on); }},
                           {"disabled", [&](bool on) { widget->setEnabled(!on); }},
                           {"touch off", [&](bool on) { widget->setTouchEnabled(!on); }},
                           {"clipped away", [&](bool on) { panel->setClippingEnabled(on); }}}) {
        // Each case blocks the widget, expects the tap to reach the one below, then lifts the
        // block and expects the tap back. Lifting it also gives the next case an unblocked widget
        // to start from.
        c.block(true);
        tap(225, 120);
        EXPECT_EQ(events.take(), Events{}) << c.name;
        EXPECT_EQ(others.take(), (Events{0, 2})) << c.name;
        c.block(false);
        tap(225, 120);
        EXPECT_EQ(events.take(), (Events{0, 2})) << c.name;
        EXPECT_EQ(others.take(), Events{}) << c.name;
    }
}

TEST_F(WidgetTest, HidingAPressedWidgetCancelsThePress) {
    Widget* widget = area(0, 0, 50, 50);
    m_scene->addChild(widget);
    Recorder events(widget);
    press(10, 10);
    widget->setVisible(false);
    release(10, 10);
    // One cancel in all: hiding and the later release do not each report one.
    EXPECT_EQ(events.take(), (Events{0, 3}));
}

TEST_F(WidgetTest, TheScaledAreaIsHit) {
    Widget* widget = area(100, 100, 1, 1);
    // The 1 by 1 area grows to x 100 to 240 and y 100 to 200, so x = 235 hits and x = 245 misses.
    widget->setScale(140, 100);
    m_scene->addChild(widget);
    Recorder events(widget);
    tap(235, 195);
    EXPECT_EQ(events.take().size(), 2u);
    tap(245, 195);
    EXPECT_TRUE(events.take().empty());
}

TEST_F(WidgetTest, AHandlerMayFreeItsWidgetAndItsWindow) {
    Node* window = Node::create();
    Button* button = Button::create();
    button->setContentSize({100, 100});
    button->setPosition(50, 50);
    window->addChild(button);
    m_scene->addChild(window);
    int heard = 0;
    button->addTouchEventListener([&heard, window, button](Ref*, Widget::TouchEventType type) {
        if (type != Widget::TouchEventType::ended) return;
        // Replaces the listener while it is still running, then takes the window off the scene.
        // The increment below reads a captured reference after both, so the widget must keep the
        // running function alive until it returns.
        button->addTouchEventListener(nullptr);
        window->removeFromParent();
        ++heard;
    });
    tap(50, 50);
    // Lets two more steps pass, so that anything still pointing at the removed button would be
    // used here.
    step(2);
    EXPECT_EQ(heard, 1);
}

TEST_F(WidgetTest, AFurtherFingerOnAPressedButtonIsIgnored) {
    Widget* widget = area(0, 0, 100, 100);
    Widget* below = area(0, 0, 100, 100);
    m_scene->addChild(below);
    m_scene->addChild(widget);
    Recorder events(widget), others(below);
    press(10, 10, 0);
    // The second finger is swallowed: neither the pressed widget nor the one below hears it, and
    // the first finger's release still ends the press normally.
    press(20, 20, 1);
    release(20, 20, 1);
    EXPECT_EQ(events.take(), (Events{0}));
    release(10, 10, 0);
    EXPECT_EQ(events.take(), (Events{2}));
    EXPECT_EQ(others.take(), Events{});
}

TEST_F(WidgetTest, APressThatEndedOffStageLeavesNoPressedLook) {
    // The RefPtr keeps the widget alive while it has no parent, so that it can be added again
    // below.
    const RefPtr<Widget> widget = area(0, 0, 100, 100);
    m_scene->addChild(widget);
    press(10, 10);
    widget->removeFromParent();
    // The finger lifts while the widget is off the scene. Back on it, the widget must not look
    // pressed, and a new tap must give a full 0 and 2.
    release(10, 10);
    m_scene->addChild(widget);
    EXPECT_FALSE(widget->isHighlighted());
    Recorder events(widget);
    tap(10, 10);
    EXPECT_EQ(events.take(), (Events{0, 2}));
}

TEST_F(WidgetTest, OwnListenersMayTakeTheBuiltInOnesPlace) {
    Widget* widget = area(0, 0, 100, 100);
    m_scene->addChild(widget);
    Recorder events(widget);
    widget->setBuiltInTouches(false);
    tap(10, 10);
    EXPECT_EQ(events.take(), Events{});
    // With the built-in touches off the widget was deaf; a listener created for it by hand brings
    // back the same events.
    Node::events().addListener(TouchListener::create(widget), widget);
    tap(10, 10);
    EXPECT_EQ(events.take(), (Events{0, 2}));
}

TEST_F(WidgetTest, CheckBoxReportsTapsOnly) {
    CheckBox* box = CheckBox::create();
    box->setContentSize({40, 40});
    box->setPosition(20, 20);
    m_scene->addChild(box);
    Events events;
    box->addEventListener([&](Ref*, CheckBox::EventType type) {
        events.push_back(static_cast<int>(type));
        // Selecting the box again from inside its handler must not report. Two taps therefore give
        // 0 and 1 with no further 0, although the box ends up selected.
        if (type == CheckBox::EventType::unselected) box->setSelected(true);
    });
    tap(20, 20);
    EXPECT_TRUE(box->isSelected());
    tap(20, 20);
    EXPECT_TRUE(box->isSelected());
    EXPECT_EQ(events, (Events{0, 1}));
}

TEST_F(WidgetTest, PicturesGiveTheSizeUntilOneIsSet) {
    addPicture("small", 20, 10);
    addPicture("large", 60, 30);
    // Only the first picture sets the size; the second, larger one has no say in it.
    Button* button = Button::create("small", "large");
    EXPECT_EQ(button->getContentSize(), Size(20, 10));
    button->loadTextureNormal("large");
    EXPECT_EQ(button->getContentSize(), Size(60, 30));

    ImageView* image = ImageView::create("small");
    image->setContentSize({200, 100});
    image->loadTexture("large");
    EXPECT_EQ(image->getContentSize(), Size(200, 100));
    // The set size outlives the loading of another picture, and the child that draws the picture
    // is stretched to it.
    EXPECT_EQ(image->getProtectedChildren().front()->getContentSize(), Size(200, 100));
    // Gives up the set size, so the widget follows its picture again: 60 by 30 now, and 0 by 0
    // once a picture cannot be found.
    image->usePictureSize();
    EXPECT_EQ(image->getContentSize(), Size(60, 30));
    image->loadTexture("missing.png");
    EXPECT_EQ(image->getContentSize(), Size(0, 0));
}

TEST_F(WidgetTest, BarsKeepTheirFractions) {
    LoadingBar* bar = LoadingBar::create();
    // Pairs of the value set and the value read back: fractions stay unrounded, 250 and -1 are
    // held to the range 0 to 100, and a NaN becomes 0.
    for (auto [set, shown] : std::vector<std::pair<float, float>>{
             {33.3f, 33.3f}, {250, 100}, {-1, 0}, {std::nanf(""), 0}, {33.3f * 1.005f, 33.3f * 1.005f}}) {
        bar->setPercent(set);
        EXPECT_EQ(bar->getPercent(), shown);
    }
    addPicture("bar", 200, 10);
    bar->loadTexture("bar");
    bar->setPercent(25);
    EXPECT_EQ(bar->getContentSize(), Size(200, 10));
    // A quarter of the 200 wide picture is shown, while the bar itself keeps its full size.
    EXPECT_EQ(bar->getProtectedChildren().front()->getContentSize(), Size(50, 10));
}

TEST_F(WidgetTest, TextsAreMeasuredAtOnce) {
    TextWidget* text = TextWidget::create("ab", "", 20);
    const float width = text->getContentSize().width;
    EXPECT_GT(width, 0);
    text->setString("abab");
    // Measured without a frame in between; twice the text may differ from twice the width by
    // rounding.
    EXPECT_NEAR(text->getContentSize().width, 2 * width, 1);
    text->setTextAreaSize({300, 80});
    EXPECT_EQ(text->getContentSize(), Size(300, 80));
}

TEST_F(WidgetTest, TheSlidersKnobStandsAtItsPercentage) {
    addPicture("knob", 20, 10);
    Slider* slider = Slider::create("knob");
    slider->setContentSize({400, 30});
    slider->setPercent(25);
    const Node* knob = slider->getProtectedChildren().front();
    // The knob's middle lies at 25% of the 400 wide slider, so at 100; at the end of the range it
    // stands on the right edge itself.
    EXPECT_EQ(knob->getBoundingBox().getMidX(), 100);
    slider->setPercent(130);
    EXPECT_EQ(slider->getPercent(), 100);
    EXPECT_EQ(knob->getBoundingBox().getMidX(), 400);
}

}  // namespace
