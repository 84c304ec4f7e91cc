/*
 * Drives two text fields in a running scene with simulated taps, keys and typed text, and checks
 * the events they report. Both listeners append the field's name and the event's number to one
 * shared log, so the order across fields shows; take() empties it, so a check covers only what
 * came since the last one.
 */
#include "engine/ui/TextField.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

using namespace engine;

namespace {

using Log = std::vector<std::string>;

class TextFieldTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        m_scene = runScene();
        m_first = addField("first", 100);
        m_second = addField("second", 200);
    }

    TextField* addField(const std::string& name, float y) {
        TextField* field = TextField::create("hint");
        field->setContentSize({100, 40});
        field->setPosition(100, y);
        m_scene->addChild(field);
        field->addEventListener([this, name](Ref*, TextField::EventType type) {
            m_log.push_back(name + std::to_string(static_cast<int>(type)));
        });
        return field;
    }

    Log take() { return std::exchange(m_log, {}); }

    Scene* m_scene = nullptr;
    TextField* m_first = nullptr;
    TextField* m_second = nullptr;
    Log m_log;
};

TEST_F(TextFieldTest, ChangingFieldsDetachesTheOldOneFirst) {
    tap(100, 100);
    EXPECT_EQ(take(), (Log{"first0"}));
    tap(100, 200);
    EXPECT_EQ(take(), (Log{"first1", "second0"}));
    // Attaching by code behaves like a tap: the other field reports 1 before this one reports 0.
    m_first->attach();
    EXPECT_EQ(take(), (Log{"second1", "first0"}));
    tap(600, 500);
    EXPECT_EQ(take(), (Log{"first1"}));
    EXPECT_EQ(TextField::getAttached(), nullptr);
}

TEST_F(TextFieldTest, ReturnAndLeavingTheStageCloseIt) {
    m_first->attach();
    key(KeyCode::enter);
    EXPECT_EQ(take(), (Log{"first0", "first1"}));
    m_first->attach();
    m_first->removeFromParent();
    EXPECT_EQ(take(), (Log{"first0", "first1"}));
    m_second->attach();
    // The line break ends the input, so only "a" is kept and the field detaches.
    m_second->insertText("a\nb");
    EXPECT_EQ(m_second->getString(), "a");
    EXPECT_FALSE(m_second->isAttached());
}

TEST_F(TextFieldTest, TypedTextIsCutInCharacters) {
    m_first->setMaxLength(3);
    m_first->attach();
    type("\xe4\xbd\xa0\xe5\xa5\xbd");
    EXPECT_EQ(m_first->getString(), "\xe4\xbd\xa0\xe5\xa5\xbd");
    // The limit counts characters, not bytes: the six bytes above are two characters, so "a" still
    // fits and "b" is dropped.
    m_first->setMaxLengthEnabled(true);
    type("ab");
    EXPECT_EQ(m_first->getString(),
              "\xe4\xbd\xa0\xe5\xa5\xbd"
              "a");
    type("c");
    key(KeyCode::backspace);
    key(KeyCode::backspace);
    EXPECT_EQ(m_first->getString(), "\xe4\xbd\xa0");
    // Typing "c" into the full field reported nothing; each backspace reported one 3.
    EXPECT_EQ(take(), (Log{"first0", "first2", "first2", "first3", "first3"}));
    // Text set by code ignores the limit of 3 and reports no event.
    m_first->setString("longer");
    EXPECT_EQ(m_first->getString(), "longer");
    EXPECT_EQ(take(), Log{});
}

TEST_F(TextFieldTest, TypedKeysReachNoListener) {
    int keys = 0;
    KeyListener* listener = KeyListener::create();
    listener->onKeyPressed = [&](KeyCode, Event*) { ++keys; };
    Node::events().addListener(listener, 1);
    m_first->attach();
    key(KeyCode::digit9);
    EXPECT_EQ(keys, 0);
    m_first->detach();
    key(KeyCode::digit9);
    EXPECT_EQ(keys, 1);
}

}  // namespace
