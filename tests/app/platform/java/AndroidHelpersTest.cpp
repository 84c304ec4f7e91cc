#include "app/platform/java/AndroidHelpers.h"

#include "app/platform/PhoneTest.h"
#include "app/platform/java/AppActivity.h"
#include "app/platform/java/AppFiles.h"
#include "app/platform/java/DeviceFacts.h"
#include "app/platform/payment/InAppStore.h"

using namespace Orvanta;

namespace {

constexpr const char* kGameHelper = "org/quarrytop/cpp/GameHelper";
constexpr const char* kGameLogic = "org/quarrytop/cpp/GameLogicJNI";

class Buyer : public IInAppStoreDelegate {
public:
    explicit Buyer(std::vector<std::string>& bought) : m_bought(bought) {}
    void onBuyItemSucess(const std::string& productId) override { m_bought.push_back(productId); }
    void onBuyItemFail(const std::string&) override {}

private:
    std::vector<std::string>& m_bought;
};

class AndroidHelpersTest : public PhoneTest {};

TEST_F(AndroidHelpersTest, APhoneWithoutTheMethodsGivesTheDefaults) {
    EXPECT_EQ(getExternalStorageDirectory(), "./");
    EXPECT_EQ(getDeviceId(), "NULLAndroidDevice");
    EXPECT_EQ(getDeviceMemorySize(), 1025);
    EXPECT_EQ(getPaySourceId(), 1);
    EXPECT_NE(getNetworkType(), 0);
    EXPECT_TRUE(isShowExitNotice());
    EXPECT_FALSE(restartAppWithCommand("logout"));
}

TEST_F(AndroidHelpersTest, AnUnbelievablySmallMemoryIsUnknown) {
    for (const auto& [reported, expected] :
         std::vector<std::pair<int, int>>{{256, 1025}, {257, 257}, {800, 800}}) {
        bridge.setFunction(kGameLogic, "getDeviceMemorySize", "()I",
                           [reported = reported](auto&) { return reported; });
        EXPECT_EQ(getDeviceMemorySize(), expected);
    }
}

TEST_F(AndroidHelpersTest, TextsReachThePhone) {
    std::vector<std::string> sent;
    const auto remember = [&](const engine::JavaArguments& arguments) {
        for (const auto& argument : arguments) sent.push_back(std::get<std::string>(argument));
        return engine::JavaResult();
    };
    const std::string text = "Ljava/lang/String;";
    bridge.setFunction(kGameHelper, "sendMail", "(" + text + text + text + text + ")V", remember);
    bridge.setFunction("org/orvanta/mopelrun/AppActivity", "restartAppWithCommand", "(" + text + ")V",
                       remember);
    sendEMail("subject", "to", "body", "file");
    EXPECT_TRUE(restartAppWithCommand("logout"));
    EXPECT_EQ(sent, (std::vector<std::string>{"subject", "to", "body", "file", "logout"}));
}

TEST_F(AndroidHelpersTest, APaidProductReachesTheStoreInTheNextTurn) {
    std::vector<std::string> bought;
    getMyID("early");  // no store yet: nobody to tell
    step();
    InAppStore::create(std::make_unique<Buyer>(bought));
    getMyID("gold60");
    EXPECT_TRUE(bought.empty());
    step();
    EXPECT_EQ(bought, std::vector<std::string>{"gold60"});
    InAppStore::destroy();
}

TEST_F(AndroidHelpersTest, TheActivitysCommandWaitsForTheLogin) {
    nativeOnRestartAppCommand("logout");
    EXPECT_EQ(getRestartAppCommand(), "");
    step();
    EXPECT_EQ(getRestartAppCommand(), "logout");
    getRestartAppCommand().clear();
}

TEST_F(AndroidHelpersTest, FilesAndScreen) {
    EXPECT_EQ(getAppFileName("a.txt"), "./a.txt");
    EXPECT_EQ(getUserDocFileName("a.txt"), writablePath() + "a.txt");
    EXPECT_EQ(getPlatformString(), "");
    put("platform.txt", "  phone  other");
    EXPECT_EQ(getPlatformString(), "phone");
    EXPECT_EQ(deleteFile("platform.txt"), 0);
    EXPECT_EQ(getPlatformString(), "phone");

    director().setWinSize({1024, 768});
    EXPECT_FALSE(isWideScreen());
    director().setWinSize({1136, 640});
    EXPECT_TRUE(isWideScreen());
}

}  // namespace
