#include "core/text/EmojiFilter.h"

#include "config/ConfigDataManager.h"
#include "engine/scene/Scene.h"
#include "engine/ui/TextField.h"
#include "support/EngineTest.h"

using namespace Orvanta;

class EmojiFilterTest : public EngineTest {
protected:
    ~EmojiFilterTest() override { ConfigDataManager::deleteInstance(); }
};

TEST_F(EmojiFilterTest, KeepsWhatCanBeShown) {
    EXPECT_EQ(fixedEmojiStr("大侠 a1\U0001F600\u2764!"), "大侠 a1!");
    EXPECT_EQ(fixedEmojiStr("\U0001F600"), "");
    EXPECT_EQ(fixedEmojiStr("broken \xE5"), "broken \xE5");
    ConfigDataManager::getInstance()->m_commonFormulaParam.addParamByKey("fixedEmojiStr", 0);
    EXPECT_EQ(fixedEmojiStr("\U0001F600"), "\U0001F600");
}

TEST_F(EmojiFilterTest, CleansAFieldWhileThePlayerTypes) {
    Scene* scene = runScene();
    auto* field = TextField::create();
    appendFixedEmojiListener(field);
    scene->addChild(field);
    field->attach();
    type("a\U0001F600b");
    EXPECT_EQ(field->getString(), "ab");
}
