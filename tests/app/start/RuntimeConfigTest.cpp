#include "app/start/RuntimeConfig.h"

#include "support/FilesTest.h"

using Orvanta::RuntimeConfig;

namespace {

class RuntimeConfigTest : public FilesTest {
protected:
    void TearDown() override {
        RuntimeConfig::destroy();
        FilesTest::TearDown();
    }
};

TEST_F(RuntimeConfigTest, KnowsTheWordsBeforeTheEnd) {
    EXPECT_FALSE(RuntimeConfig::getInstance()->hasKey("debug"));
    put("runtimeConfig", "debug En\ntest Endless later");
    RuntimeConfig::destroy();
    for (const auto& [word, isKnown] : std::vector<std::pair<const char*, bool>>{
             {"debug", true}, {"En", true}, {"test", true}, {"Endless", false}, {"later", false}})
        EXPECT_EQ(RuntimeConfig::getInstance()->hasKey(word), isKnown) << word;
}

}  // namespace
