#include "app/platform/channels/ThirdPlugin.h"

#include "app/platform/PhoneTest.h"
#include "app/platform/channels/PluginFactory.h"
#include "app/platform/channels/ThirdPluginTovix.h"
#include "app/platform/channels/ThirdPluginYSDK.h"
#include "app/platform/channels/ThirdPluginZULK.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "engine/base/Clock.h"

using namespace Orvanta;
using Lines = std::vector<std::string>;

namespace {

class ThirdPluginTest : public PhoneTest {
protected:
    void TearDown() override {
        ThirdPlugin::setInstance(nullptr);
        TovixSDKApi::deleteInstance();
        PhoneTest::TearDown();
    }

    ThirdPluginTovix tovix;
    Lines told;
    ThirdPlugin::TextHandler tell = [this](const std::string& text) { told.push_back(text); };
};

TEST_F(ThirdPluginTest, TheChannelsNumberChoosesThePlugin) {
    EXPECT_EQ(ThirdPlugin::getPluginType(), PluginType::tovix);
    for (const auto& [number, kind] :
         std::vector<std::pair<int, const std::type_info*>>{{0, &typeid(ThirdPlugin)},
                                                            {1, &typeid(ThirdPluginTovix)},
                                                            {2, &typeid(ThirdPluginTovix)},
                                                            {3, &typeid(ThirdPluginTovix)},
                                                            {4, &typeid(ThirdPluginZULK)},
                                                            {5, &typeid(ThirdPluginYSDK)},
                                                            {6, &typeid(ThirdPlugin)}}) {
        const auto plugin = PluginFactory::createPluginByType(static_cast<PluginType>(number));
        const ThirdPlugin& made = *plugin;
        EXPECT_EQ(typeid(made), *kind) << number;
    }
}

TEST_F(ThirdPluginTest, AFailedLoginMayStillSucceed) {
    tovix.login(tell, tell, false);
    const auto report = TovixSDKApi::getInstance()->m_loginHandler;
    report(false, "cancelled");
    report(true, "account");
    report(true, "account again");
    EXPECT_EQ(told, (Lines{"cancelled", "account"}));
}

TEST_F(ThirdPluginTest, WithoutAChannelAnUpdateIsAnsweredInTheNextTurn) {
    ThirdPlugin plugin;
    EXPECT_TRUE(plugin.checkUpdate(
        [this](bool, const std::string&, const std::string& directory) { told.push_back(directory); }));
    EXPECT_TRUE(told.empty());
    step();
    EXPECT_EQ(told, Lines{writablePath()});
}

TEST_F(ThirdPluginTest, AnOrderNeedsItsIdAndExtension) {
    answerHttp([](const HttpRequest&, const HttpClient::Answer& answer) {
        answer(200, "", R"(1000{"result": {"orderId": "A1"}})");
    });
    tovix.pay({{"ItemId", "gold60"}}, nullptr, tell);
    step(5);
    EXPECT_EQ(told, Lines{"get order id failed"});
}

TEST_F(ThirdPluginTest, TwoHastyBacksOpenOneExitDialog) {
    int dialogs = 0;
    bridge.setFunction("org/orvanta/mopelrun/TovixSDKApi", "TovIxExit", "()V", [&](const JavaArguments&) {
        ++dialogs;
        return JavaResult();
    });
    clock_control::advance(1);
    EXPECT_TRUE(tovix.exitApp());
    clock_control::advance(0.5);
    EXPECT_FALSE(tovix.exitApp());
    clock_control::advance(0.9);
    EXPECT_TRUE(tovix.exitApp());
    EXPECT_EQ(dialogs, 2);
}

}  // namespace
