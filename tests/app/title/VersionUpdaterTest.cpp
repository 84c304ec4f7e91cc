#include "app/title/VersionUpdater.h"

#include <rapidjson/document.h>

#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/platform/JavaBridge.h"
#include "support/ServerTest.h"

namespace Orvanta {
namespace {

class VersionUpdaterTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        JavaBridge::instance().setFunction("org/quarrytop/cpp/GameHelper", "openURL", "(Ljava/lang/String;)V",
                                           [this](const JavaArguments& arguments) {
                                               opened += std::get<std::string>(arguments[0]) + " ";
                                               return JavaResult();
                                           });
    }
    void TearDown() override {
        load(R"({"needUpdate": 0, "forceUpdate": 0})");
        JavaBridge::instance().clearFunctions();
        ServerTest::TearDown();
    }
    static void load(const char* reply) {
        JsonDocument document;
        document.Parse(reply);
        VersionUpdater::getInstance()->load(document);
    }
    static ConfirmNoticeLayer* notice() {
        const auto& windows = ModuleUI::s_waitingStack;
        return windows.empty() ? nullptr : dynamic_cast<ConfirmNoticeLayer*>(windows.back().get());
    }

    std::string opened;
};

}  // namespace

TEST_F(VersionUpdaterTest, OnlyAForcedUpdateCantBePutOff) {
    EXPECT_FALSE(VersionUpdater::getInstance()->persentUpdateViewIfNeed());
    EXPECT_EQ(notice(), nullptr);
    load(R"({"needUpdate": 1, "updateURL": "http://game/new", "updateNoticeText": "new!"})");
    for (const bool isForced : {false, true}) {
        if (isForced) load(R"({"forceUpdate": 1})");
        EXPECT_TRUE(VersionUpdater::getInstance()->persentUpdateViewIfNeed());
        run(kAnimation);
        ASSERT_TRUE(notice());
        EXPECT_EQ(notice()->m_closeBtn->isVisible(), !isForced);
        tapOn(notice()->m_confirmBtn->getButton());
        run(kAnimation);
        EXPECT_TRUE(notice()) << "the player may come back without the new version";
        ModuleUI::popWindow(false, false, true);
    }
    EXPECT_EQ(opened, "http://game/new http://game/new ");
}

}  // namespace Orvanta
